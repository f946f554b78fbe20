import { system } from '../../../plugins/phone/system';

/** Takes the taps on a text that came from outside: its links open in the phone's browser. */
export function openLinksOutside(event: Event) {
  const link = (event.target as Element).closest<HTMLAnchorElement>('a[href]');
  if (!link) return;
  event.preventDefault();
  void system.open(link.href);
}
