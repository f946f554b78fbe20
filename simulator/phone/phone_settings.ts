import type { DeviceInfoMethods } from '../../src/plugins/phone/device_info';
import type { Permission, PermissionStatus } from '../../src/plugins/phone/permissions';

/** `ask` and, after a first refusal, `askAgain` put the question to the user. */
export type PermissionSetting = PermissionStatus | 'ask' | 'askAgain';
export type Connectivity = ReturnType<DeviceInfoMethods['connectivity']>;

/** What the user, or a tester, can set on the phone. */
export interface PhoneSettings {
  /** The first language of the list; the browser's own languages when empty. */
  language: string;
  /** `browser` follows the connection that the browser really has. */
  network: Connectivity | 'browser';
  bluetooth: boolean;
  /** Whom the phone's Bluetooth Low Energy reaches: `real` stands for the browser's own radio. */
  radio: 'simulated' | 'real';
  /** Without it a scan finds nothing. */
  location: boolean;
  permissions: Record<Permission, PermissionSetting>;

  /** Whether the app may draw over other apps. */
  overlayPermission: boolean;
  /** Whether the app may open others while it isn't in front itself. */
  backgroundStart: boolean;
  usbDebugging: boolean;
  /** Runs once the app has started it with USB debugging on. */
  switchAppService: boolean;
  /** Whether the phone has the app that starts the service without an adapter. */
  wirelessAssistant: boolean;
  mailApp: boolean;
  /** Whose packages the phone installs for the app. */
  knownSigners: string;

  flavor: 'home' | 'oversea';
  appVersion: string;
  deviceId: string;
  manufacturer: string;
  model: string;
  release: string;
  codename: string;
  display: string;
  /** Hertz, in the order in which the phone lists its display modes. */
  refreshRates: string;
  /** The id of the display mode that the app has chosen; 0 leaves it to the phone. */
  displayMode: number;
}

export const defaultSettings: PhoneSettings = {
  language: '',
  network: 'browser',
  bluetooth: true,
  radio: 'simulated',
  location: true,
  permissions: {
    storage: 'granted',
    locationWhenInUse: 'ask',
    bluetooth: 'granted',
    bluetoothScan: 'ask',
    bluetoothConnect: 'ask',
    bluetoothAdvertise: 'ask',
  },
  overlayPermission: false,
  backgroundStart: false,
  usbDebugging: false,
  switchAppService: false,
  wirelessAssistant: false,
  mailApp: true,
  knownSigners: 'Varnel Kite',
  flavor: 'home',
  appVersion: '1.0.0',
  deviceId: '5f0c2e9a71d84b36',
  manufacturer: 'Simulated',
  model: 'Bench One',
  release: '14',
  codename: 'REL',
  display: 'BENCH.14.0617',
  refreshRates: '60, 120',
  displayMode: 0,
};
