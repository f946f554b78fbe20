/*
 * Turns the phone's settings and actions into rows for the bench and for the phone's own settings
 * pages. `phoneRows` answers functions that build their rows from the present settings at each
 * call, so a drawer that calls them again sees every change. Setters pass a partial change to the
 * phone, and buttons call it directly. Two things live in the closure of one `phoneRows` call: the
 * settings at that moment and the tab message being edited.
 */
import type { Permission } from '../../src/plugins/phone/permissions';
import { signIn } from '../phone/account_service';
import type { PermissionSetting, PhoneSettings } from '../phone/phone_settings';
import { eraseApp } from '../phone/preferences';
import type { PhonePage, SimulatedPhone } from '../phone/simulated_phone';
import type { BenchRow, Options } from './bench_row';

const languages = {
  '': 'Automatic',
  en: 'English',
  'zh-CN': 'Chinese, simplified',
  'zh-TW': 'Chinese, traditional',
  de: 'German',
  es: 'Spanish',
  fr: 'French',
  it: 'Italian',
  ja: 'Japanese',
  ko: 'Korean',
  ru: 'Russian',
  nl: 'Dutch',
  ar: 'Arabic',
};
const networks = {
  browser: 'Automatic',
  wifi: 'Wi-Fi',
  mobile: 'Mobile',
  vpn: 'VPN',
  none: 'None',
};
const radios = { simulated: 'Simulated', real: 'Of this device' };
const permissions: Record<Permission, string> = {
  locationWhenInUse: 'Location',
  bluetoothScan: 'Find devices',
  bluetoothConnect: 'Connect',
  bluetoothAdvertise: 'Be found',
  bluetooth: 'Bluetooth',
  storage: 'Storage',
};
const answers: Record<PermissionSetting, string> = {
  ask: 'Ask',
  askAgain: 'Ask again',
  granted: 'Granted',
  denied: 'Denied',
  permanentlyDenied: 'Denied for good',
  restricted: 'Restricted',
  limited: 'Limited',
};

/** Read by the app only while it starts. */
const readAtStart = [
  'flavor',
  'appVersion',
  'manufacturer',
  'model',
  'release',
  'deviceId',
  'refreshRates',
] as const;
/**
 * Start of the channel names for the overlays; `call` adds an underscore and the window, as in
 * "_keyboard".
 */
const overlay = 'com.varnelkite.gearhold/floating_window';

/** The phone's settings as rows, by section. */
export function phoneRows(phone: SimulatedPhone) {
  // Makes a row for one setting, with its value as of this call. The type of the value decides the
  // control: a truth value becomes a switch, a text with `options` a choice. The cast stands in
  // for that pairing, which the compiler can't follow through a variable name.
  const setting = (name: keyof PhoneSettings, label: string, options?: Options) =>
    ({
      label,
      options,
      value: phone.settings.value[name],
      set: (value: unknown) => phone.change({ [name]: value }),
    }) as BenchRow;
  // All permissions lie in one nested object, so the setter copies the present ones and replaces a
  // single entry. Passing the entry alone would hand over an object without the others. The copy
  // is taken when the answer is set, not when the row is built.
  const permission = ([name, label]: [string, string]): BenchRow => ({
    label,
    options: answers,
    value: phone.settings.value.permissions[name as Permission],
    set: (answer: string) =>
      phone.change({ permissions: { ...phone.settings.value.permissions, [name]: answer } }),
  });

  const permissionRows = () => Object.entries(permissions).map(permission);
  const bluetooth = () => setting('bluetooth', 'Bluetooth');
  const location = () => setting('location', 'Location');
  const windows = () => [
    setting('overlayPermission', 'Draw over other apps'),
    setting('backgroundStart', 'Open apps from the background'),
  ];
  const debugging = () => setting('usbDebugging', 'USB debugging');
  const service = () => setting('switchAppService', 'Switch-app service');

  // Each connection is kept under its name with the function that ends it, and that function
  // becomes the button's action. Without connections there are no rows.
  const connections = () =>
    Array.from(phone.connections, ([name, press]) => ({ label: `Unpair ${name}`, press }));

  /** What stands on the pages of the phone's own settings. */
  const pages: Record<PhonePage, { title: string; rows: () => BenchRow[] }> = {
    bluetooth: { title: 'Bluetooth', rows: () => [bluetooth(), ...connections()] },
    location: { title: 'Location', rows: () => [location(), bluetooth()] },
    development: { title: 'Developer options', rows: () => [debugging()] },
    app: { title: 'Kite Hangar', rows: () => [...permissionRows(), ...windows()] },
    windows: { title: 'Other apps', rows: windows },
    assistant: { title: 'Wireless assistant', rows: () => [debugging(), service()] },
  };

  // The settings to compare with in `build`. The comparison works as long as a change puts a new
  // object in the place of this one; were this object altered itself, no difference would ever
  // show.
  const atStart = phone.settings.value;
  const restart = () => window.location.reload();
  // Kept here and not in the settings, so another call of `phoneRows` or a reload begins with this
  // text again.
  let tabMessage = '{"tab": "mine"}';
  const call = (window: string, method: string, message?: string) =>
    void phone.callApp(`${overlay}_${window}`, method, message);

  return {
    pages,
    permissions: permissionRows,
    // The choice of a radio appears just where the browser offers Web Bluetooth; elsewhere the row
    // is left out.
    connections: (): BenchRow[] => [
      setting('language', 'Language', languages),
      setting('network', 'Network', networks),
      bluetooth(),
      ...(navigator.bluetooth ? [setting('radio', 'Radio', radios)] : []),
      location(),
    ],
    // Erasing is waited for before the page reloads, since a reload at once could cut it off.
    app: (): BenchRow[] => [
      { label: 'Back', press: () => void phone.back() },
      { label: 'Pause', press: () => phone.emit('phone/lifecycle', 'paused') },
      { label: 'Resume', press: () => phone.emit('phone/lifecycle', 'resumed') },
      { label: 'Sign in', press: () => void signIn(phone) },
      { label: 'Restart', press: restart },
      { label: 'Erase its data', press: () => void eraseApp(phone).then(restart) },
    ],
    overlays: (): BenchRow[] => [
      ...windows(),
      debugging(),
      service(),
      setting('wirelessAssistant', 'Wireless assistant'),
      setting('mailApp', 'Mail app'),
      setting('knownSigners', 'Known signers'),
      {
        label: 'Tab message',
        value: tabMessage,
        // Changes the variable in the closure; "Go to tab" sends whatever it holds when pressed,
        // without checking that it is valid JSON.
        set(message) {
          tabMessage = message;
        },
      },
      { label: 'Go to tab', press: () => call('keyboard', 'gotoTabPage', tabMessage) },
      { label: 'Keyboard guide', press: () => call('keyboard', 'gotoKeyboardGuidePage') },
      { label: 'Gamepad guide', press: () => call('game_pad', 'gotoGamePadGuidePage') },
    ],
    build: (): BenchRow[] => {
      const settings = phone.settings.value;
      // `displayMode` counts from 1. With the rates '60, 120, 90', mode 2 reads index 1 and gives
      // 120. Mode 0 reads index -1, which gives undefined and shows as "Automatic", as does a mode
      // beyond the list. The rates must be parted by a comma and a space, or they stay one text.
      const rate = settings.refreshRates.split(', ')[settings.displayMode - 1];
      // Compares values, so setting a field back to what it was at the start takes the restart row
      // away again.
      const isStale = readAtStart.some((name) => settings[name] !== atStart[name]);
      return [
        setting('flavor', 'Edition', { home: 'Home', oversea: 'Overseas' }),
        setting('appVersion', 'Version'),
        setting('manufacturer', 'Maker'),
        setting('model', 'Model'),
        setting('release', 'Android'),
        setting('deviceId', 'Device id'),
        setting('refreshRates', 'Display rates', ['60', '60, 90', '60, 120', '60, 120, 90']),
        { label: 'Rate in use', value: rate ? `${rate} Hz` : 'Automatic' },
        ...(isStale ? [{ label: 'Restart the app to apply', press: restart }] : []),
      ];
    },
  };
}
