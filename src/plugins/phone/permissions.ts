import { MethodChannel } from '../channel';

/** For one that it doesn't have, a phone answers `granted`. */
export type Permission =
  | 'storage'
  | 'locationWhenInUse'
  | 'bluetooth'
  | 'bluetoothScan'
  | 'bluetoothConnect'
  | 'bluetoothAdvertise';

export type PermissionStatus =
  'granted' | 'denied' | 'permanentlyDenied' | 'restricted' | 'limited';

export type PermissionMethods = {
  /** Asks the user, unless the answer is already settled. */
  request(permission: Permission): PermissionStatus | Promise<PermissionStatus>;
  status(permission: Permission): PermissionStatus;
  /** Whether the user refused once and may be told why the app asks. */
  shouldShowRationale(permission: Permission): boolean;
};

const channel = new MethodChannel<PermissionMethods>('phone/permissions');

export const permissions = {
  request: (permission: Permission) => channel.invoke('request', permission),
  status: (permission: Permission) => channel.invoke('status', permission),
  shouldShowRationale: (permission: Permission) =>
    channel.invoke('shouldShowRationale', permission),
};
