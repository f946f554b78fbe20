import { MethodChannel } from '../channel';

export interface InstalledGame {
  packageName: string;
  name: string;
  /** A PNG in Base64. */
  icon: string;
}

export type FloatingWindowMethods = {
  setProductFlavor(args: { flavor: string }): void;
  checkFloatWindowPermission(): boolean;
  checkBackgroundStartPermission(): boolean;
  requestFloatWindowPermission(): void;
  requestBackgroundStartPermission(): void;
  gotoAppDetailSettings(): void;
  /** The screen's sides in physical pixels, the long one first. */
  getScreenRealSize(): [long: number, short: number];
  installedGames(): InstalledGame[];
  /** Answers whether the phone has the app. */
  startApp(args: { package_name: string }): boolean;
};

const channel = new MethodChannel<FloatingWindowMethods>('com.varnelkite.gearhold/floating_window');

/** The windows that the app's native side draws over other apps. */
export const FloatingWindow = {
  setProductFlavor: (flavor: string) => channel.invoke('setProductFlavor', { flavor }),
  /** Whether the app may draw over other apps. */
  checkFloatWindowPermission: () => channel.invoke('checkFloatWindowPermission'),
  /** Whether the app may open others while it isn't in front itself. */
  checkBackgroundStartPermission: () => channel.invoke('checkBackgroundStartPermission'),
  /** Leads the user to where the permission is given. */
  requestFloatWindowPermission: () => channel.invoke('requestFloatWindowPermission'),
  requestBackgroundStartPermission: () => channel.invoke('requestBackgroundStartPermission'),
  gotoAppDetailSettings: () => channel.invoke('gotoAppDetailSettings'),
  getScreenRealSize: () => channel.invoke('getScreenRealSize'),
  installedGames: () => channel.invoke('installedGames'),
  async startApp(packageName: string) {
    if (!packageName) throw new Error('The package name can not be empty');
    return channel.invoke('startApp', { package_name: packageName });
  },
};
