import { MethodChannel } from '../channel';

export type GearAppMethods = {
  getAppFlavor(): string;
};

const channel = new MethodChannel<GearAppMethods>('com.varnelkiet.plumage_gearhold/channel');

/** What the app's package knows of itself. */
export const gearApp = {
  /** The edition that was built: "oversea" or the home one. */
  getAppFlavor: () => channel.invoke('getAppFlavor'),
};
