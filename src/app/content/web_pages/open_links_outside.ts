import { system } from '../../../plugins/phone/system';

/**
 * Takes the taps on a text that came from outside: its links open in the phone's browser, those to
 * its own parts lead there.
 */
export function openLinksOutside(event: Event) {
  const link = (event.target as Element).closest<HTMLAnchorElement | HTMLAreaElement>(
    'a[href], area[href]',
  );
  if (!link) return;
  event.preventDefault();
  const address = link.getAttribute('href') ?? '';
  if (!address.startsWith('#')) void system.open(link.href);
  else link.ownerDocument.getElementById(address.slice(1))?.scrollIntoView();
}
