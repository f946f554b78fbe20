/*
 * Shows the phone's own screens over the app: permission and update dialogs, settings pages and
 * the notice that the app is closed. All of them go through `cover`, which adds an element to the
 * frame's covers, makes the app's screen inert and returns a promise for the answer. The dialogs
 * turn that answer into a truth value, while a settings page just waits for its end. Covers can
 * lie on one another, and the screen wakes when the last is gone.
 */
import { ArrowLeft, Bluetooth, Folder, type LucideIcon, MapPin, PackageCheck } from 'lucide-preact';
import type { ComponentChildren } from 'preact';
import { render } from 'preact';
import { useEffect, useRef } from 'preact/hooks';
import type { Permission } from '../../src/plugins/phone/permissions';
import type { PhonePage, SimulatedPhone } from '../phone/simulated_phone';
import styles from './covers.module.css';
import type { Frame } from './frame';
import { phoneRows } from './phone_rows';
import { Rows } from './rows';

const english = {
  location: 'Allow Kite Hangar to access this device’s location?',
  nearby: 'Allow Kite Hangar to find, connect to and determine the position of nearby devices?',
  storage: 'Allow Kite Hangar to access photos, media and files on this device?',
  allow: 'Allow',
  deny: 'Don’t allow',
  update: 'Do you want to update this app?',
  install: 'Update',
  cancel: 'Cancel',
  closed: 'Kite Hangar is closed',
  start: 'Start again',
};
const chinese: typeof english = {
  location: '允许“Kite Hangar”获取此设备的位置信息吗？',
  nearby: '允许“Kite Hangar”查找、连接附近的设备并确定其相对位置吗？',
  storage: '允许“Kite Hangar”访问此设备上的照片、媒体内容和文件吗？',
  allow: '允许',
  deny: '不允许',
  update: '要更新此应用吗？',
  install: '更新',
  cancel: '取消',
  closed: '“Kite Hangar”已关闭',
  start: '重新打开',
};
/**
 * The first language alone decides. 'zh-CN' and 'zh-TW' both get the Chinese texts; another
 * language, or an empty list, gets the English ones.
 */
const textsOf = (phone: SimulatedPhone) =>
  phone.languages[0]?.startsWith('zh') ? chinese : english;

/**
 * The Bluetooth permissions share one question, as they differ for the app but not in what the
 * user is asked.
 */
const questions: Record<Permission, [Text, LucideIcon]> = {
  locationWhenInUse: ['location', MapPin],
  storage: ['storage', Folder],
  bluetooth: ['nearby', Bluetooth],
  bluetoothScan: ['nearby', Bluetooth],
  bluetoothConnect: ['nearby', Bluetooth],
  bluetoothAdvertise: ['nearby', Bluetooth],
};

/** Shows something of the phone's own over the app, until it is answered or the back key ends it. */
export function cover<Answer>(
  phone: SimulatedPhone,
  { screen, covers }: Frame,
  view: (close: (answer?: Answer) => void) => ComponentChildren,
) {
  return new Promise<Answer | undefined>((resolve) => {
    const place = covers.appendChild(document.createElement('div'));
    // Registered among the phone's closers in place of `close`, so that whatever a caller passes
    // can't become an answer. The same function object is needed again to delete it.
    const end = () => close();
    // The place must be gone before `inert` is set: with two covers, closing one leaves a child
    // and the screen stays inert; closing the other leaves none and frees it. A call without an
    // answer resolves to undefined.
    const close = (answer?: Answer) => {
      phone.closers.delete(end);
      render(null, place);
      place.remove();
      screen.inert = covers.hasChildNodes();
      resolve(answer);
    };
    phone.closers.add(end);
    screen.inert = true;
    render(view(close), place);
  });
}

type Text = keyof typeof english;

export function askPermission(phone: SimulatedPhone, frame: Frame, permission: Permission) {
  const [question, Icon] = questions[permission];
  return ask(phone, frame, Icon, [question, 'allow', 'deny']);
}

export const askForUpdate = (phone: SimulatedPhone, frame: Frame) =>
  ask(phone, frame, PackageCheck, ['update', 'install', 'cancel']);

async function ask(
  phone: SimulatedPhone,
  frame: Frame,
  Icon: LucideIcon,
  [question, yes, no]: [Text, Text, Text],
) {
  // Chosen once, when the dialog opens; a change of language doesn't alter a dialog that already
  // stands.
  const texts = textsOf(phone);
  const answer = await cover<boolean>(phone, frame, (close) => (
    <Dialog label={texts[question]}>
      <Icon size={28} />
      <p>{texts[question]}</p>
      <button type="button" onClick={() => close(true)}>
        {texts[yes]}
      </button>
      <button type="button" onClick={() => close(false)}>
        {texts[no]}
      </button>
    </Dialog>
  ));
  // Ending the dialog without a button gives undefined, which counts as a refusal.
  return answer ?? false;
}

function Dialog({ label, children }: { label: string; children: ComponentChildren }) {
  const dialog = useRef<HTMLDivElement>(null);
  // Takes the focus once, after the first draw, since the inert screen can't hold it. The
  // `tabIndex` of -1 lets a script focus the element without making it a tab stop.
  useEffect(() => dialog.current?.focus(), []);
  return (
    <div className={styles.veil}>
      <div
        ref={dialog}
        className={styles.dialog}
        role="alertdialog"
        aria-modal
        aria-label={label}
        tabIndex={-1}
      >
        {children}
      </div>
    </div>
  );
}

/** A page of the phone's settings. The app rests until the user comes back from it. */
export async function openSettings(phone: SimulatedPhone, frame: Frame, page: PhonePage) {
  const { title, rows } = phoneRows(phone).pages[page];
  // The app hears that it is paused before the page covers it, and that it is resumed only after
  // the page has closed. Settings changed on the page therefore change while the app rests.
  phone.emit('phone/lifecycle', 'paused');
  await cover(phone, frame, (close) => (
    <div className={styles.settings}>
      <header>
        <button type="button" aria-label="Back to the app" onClick={() => close()}>
          <ArrowLeft size={24} />
        </button>
        <h1>{title}</h1>
      </header>
      <Rows read={rows} />
    </div>
  ));
  phone.emit('phone/lifecycle', 'resumed');
}

export function showClosed(phone: SimulatedPhone, frame: Frame) {
  const texts = textsOf(phone);
  // The view leaves `close` unused: its button reloads the whole simulator page, which starts the
  // app again. Nothing waits for the promise.
  void cover(phone, frame, () => (
    <div className={styles.closed}>
      <img src="./favicon.svg" alt="" />
      <p>{texts.closed}</p>
      <button type="button" onClick={() => window.location.reload()}>
        {texts.start}
      </button>
    </div>
  ));
}
