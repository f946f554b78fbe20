import type { DeviceIdMethods } from '../../src/plugins/device_id_plugin/device_id_plugin';
import type { GearAppMethods } from '../../src/plugins/gear_app/gear_app';
import type { DeviceInfoMethods } from '../../src/plugins/phone/device_info';
import type { SimulatedPhone } from './simulated_phone';

/** What the phone and the app's package say of themselves. */
export function serveDeviceInfo(phone: SimulatedPhone) {
  const { settings } = phone;
  phone.serve<DeviceInfoMethods>('phone/device_info', {
    packageInfo: () => ({ version: settings.value.appVersion, buildNumber: '1' }),
    androidDeviceInfo() {
      const { manufacturer, model, release, codename, display } = settings.value;
      return { manufacturer, model, release, codename, display };
    },
    displayModes: () => [
      { id: 0, width: 0, height: 0, refreshRate: 0 },
      ...settings.value.refreshRates.split(', ').map((rate, index) => ({
        id: index + 1,
        width: 1080,
        height: 2340,
        refreshRate: Number(rate),
      })),
    ],
    setPreferredDisplayMode: (id) => phone.change({ displayMode: id }),
    connectivity() {
      const { network } = settings.value;
      if (network !== 'browser') return network;
      return globalThis.navigator?.onLine === false ? 'none' : 'wifi';
    },
  });
  phone.serve<DeviceIdMethods>('device_id_plugin', {
    getDeviceID: () => settings.value.deviceId,
  });
  phone.serve<GearAppMethods>('com.varnelkiet.plumage_gearhold/channel', {
    getAppFlavor: () => settings.value.flavor,
  });
}
