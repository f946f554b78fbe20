import { deviceInfo } from '../../../plugins/phone/device_info';
import type { KeyValueStore } from './key_value_store';

let localStorage: KeyValueStore | undefined;
let deviceId = '';

export const DeviceUtil = {
  keepIn(store: KeyValueStore) {
    localStorage = store;
  },
  setDeviceIdLocal(id: string) {
    deviceId = id;
    void localStorage?.set('DEVICE_ID', id);
    void localStorage?.set('DEVICE_OAID', '');
  },
  getDeviceIdLocal() {
    deviceId ||= localStorage?.get('DEVICE_ID') ?? '';
    return deviceId;
  },
  isNetworkConnect: async () => (await deviceInfo.connectivity()) !== 'none',
};
