import { MethodChannel } from '../channel';

export interface PackageInfo {
  version: string;
  buildNumber: string;
}

export interface AndroidDeviceInfo {
  manufacturer: string;
  model: string;
  /** The system's version as people say it, such as "14". */
  release: string;
  codename: string;
  /** The system's build, as the phone's settings show it. */
  display: string;
}

export interface DisplayMode {
  id: number;
  width: number;
  height: number;
  refreshRate: number;
}

export type DeviceInfoMethods = {
  packageInfo(): PackageInfo;
  androidDeviceInfo(): AndroidDeviceInfo;
  /** The automatic mode (id 0) first, then the phone's own order. */
  displayModes(): DisplayMode[];
  setPreferredDisplayMode(id: number): void;
  connectivity(): 'none' | 'wifi' | 'mobile' | 'ethernet' | 'bluetooth' | 'vpn' | 'other';
};

const channel = new MethodChannel<DeviceInfoMethods>('phone/device_info');

export const deviceInfo = {
  packageInfo: () => channel.invoke('packageInfo'),
  androidDeviceInfo: () => channel.invoke('androidDeviceInfo'),
  displayModes: () => channel.invoke('displayModes'),
  setPreferredDisplayMode: (id: number) => channel.invoke('setPreferredDisplayMode', id),
  connectivity: () => channel.invoke('connectivity'),
};
