import { skip } from 'rxjs';
import type { SystemMethods } from '../../src/plugins/phone/system';
import type { SimulatedPhone } from './simulated_phone';
import webPage from './web_page.htm?url&no-inline';

/** Addresses that may leave the app; others could run code or read the user's files. */
const OPENED = ['http:', 'https:'];
const WIRELESS_ASSISTANT = 'varnelkite://wireless';

/** What a browser can show for an address: no browser knows those of the simulated services. */
const pageAt = (address: string) =>
  new URL(address).hostname.endsWith('.example')
    ? `${webPage}#${encodeURIComponent(address)}`
    : address;

/** Opens the browser's share sheet; a browser that has none, or may not, saves the file. */
async function share(file: File, title: string) {
  const browser = globalThis.navigator;
  const shared = { files: [file], title };
  try {
    if (browser.canShare?.(shared)) return await browser.share(shared);
  } catch (error) {
    if ((error as Error).name === 'AbortError') return; // the user has thought better of it
  }
  const link = document.createElement('a');
  link.href = URL.createObjectURL(file);
  link.download = file.name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
}

/** The phone as a whole. What the browser can do of it is done for real. */
export function serveSystem(phone: SimulatedPhone) {
  const browser = globalThis.navigator;
  const tellLanguages = () => phone.emit('phone/languages', phone.languages);
  phone.watch('language').pipe(skip(1)).subscribe(tellLanguages);
  globalThis.addEventListener?.('languagechange', tellLanguages);
  globalThis.document?.addEventListener('visibilitychange', () =>
    phone.emit('phone/lifecycle', document.hidden || phone.scene.value.game ? 'paused' : 'resumed'),
  );

  const canOpen = (address: string) => {
    const { wirelessAssistant, mailApp } = phone.settings.value;
    if (address === WIRELESS_ASSISTANT) return wirelessAssistant;
    const protocol = URL.canParse(address) ? new URL(address).protocol : '';
    return protocol === 'mailto:' ? mailApp : OPENED.includes(protocol);
  };

  phone.serve<SystemMethods>('phone/system', {
    exit: () => phone.exit(),
    setOrientations: ([first]) =>
      phone.front.turn(first === 'portraitUp' ? 'portrait' : 'landscape'),
    setSystemBars: (style) => phone.front.hideBars(style === 'hidden'),
    mediumImpact: () => void browser?.vibrate?.(20),
    openSettings: (page) => phone.front.openSettings(page),
    canOpen,
    open(address) {
      if (!canOpen(address)) return false;
      if (address === WIRELESS_ASSISTANT) phone.front.openSettings('assistant');
      else window.open(pageAt(address), '_blank', 'noopener');
      return true;
    },
    copyText: (text) => browser.clipboard.writeText(text),
    async shareFile({ path, subject }) {
      const bytes = await phone.disk.read(path);
      if (!bytes) throw new Error(`No such file: ${path}`);
      await share(new File([bytes.slice()], path.slice(path.lastIndexOf('/') + 1)), subject);
    },
    languages: () => phone.languages,
  });
}
