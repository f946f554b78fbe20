import { MethodChannel } from '../channel';

export type FloatingWindowMethods = {
  setProductFlavor(args: { flavor: string }): void;
  checkFloatWindowPermission(): boolean;
  /** The screen's sides in physical pixels, the long one first. */
  getScreenRealSize(): [long: number, short: number];
  /** Answers whether the phone has the app. */
  startApp(args: { package_name: string }): boolean;
};

const channel = new MethodChannel<FloatingWindowMethods>('com.varnelkite.gearhold/floating_window');

/** The windows that the app's native side draws over other apps. */
export const FloatingWindow = {
  setProductFlavor: (flavor: string) => channel.invoke('setProductFlavor', { flavor }),
  checkFloatWindowPermission: () => channel.invoke('checkFloatWindowPermission'),
  getScreenRealSize: () => channel.invoke('getScreenRealSize'),
  startApp: (packageName: string) => channel.invoke('startApp', { package_name: packageName }),
};
