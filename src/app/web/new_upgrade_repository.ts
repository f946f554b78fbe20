import { DeviceIdPlugin } from '../../plugins/device_id_plugin/device_id_plugin';
import { StorageManager } from '../kit/storage_manager';
import { settings } from '../settings';
import { requestTime } from './base_http';
import { readUpdateData } from './check_firmware_update_data';
import { newUpgradeApi } from './clients';

const APP_ID = '2000005070';

/** The signed configuration service. */
export const NewUpgradeRepository = {
  /** What the service has for the target beyond this version, or nothing. */
  async checkVersion(version: string, target: string) {
    const { EncryptUtil } = await import('./encrypt_util');
    const deviceId = (await DeviceIdPlugin.getDeviceID()) ?? '';
    const body = {
      Version: version,
      Channel: '00',
      Target: target,
      DeviceId: EncryptUtil.getVkEncryptString(deviceId, APP_ID),
    };
    const time = requestTime();
    const signed = `AppID${APP_ID}AppKey${settings.applicationKey}Body${JSON.stringify(body)}Timestamp${time}`;
    const headers = {
      AppID: APP_ID,
      Timestamp: time,
      Sign: EncryptUtil.getSHA1(signed),
      Connection: 'close',
      Model: StorageManager.sentModel,
    };
    return readUpdateData(await newUpgradeApi.post(`/upgrade_check/${APP_ID}`, body, { headers }));
  },
};
