import { MethodChannel } from '../channel';

export type DeviceIdMethods = {
  getDeviceID(): string | null;
};

const channel = new MethodChannel<DeviceIdMethods>('device_id_plugin');

export const DeviceIdPlugin = {
  /** The phone's own id, or nothing when the phone keeps it to itself. */
  getDeviceID: () => channel.invoke('getDeviceID'),
};
