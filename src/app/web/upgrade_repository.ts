import { Log } from '../kit/log';
import { StorageManager } from '../kit/storage_manager';
import { settings } from '../settings';
import { readUpdateData } from './check_firmware_update_data';
import { upgradeApi } from './clients';

async function check(keywords: string, target: string, imei: string, appId = '2000005054') {
  const body = { keywords, cmpmethod: 1, version: target, imei };
  const headers = { AppID: appId };
  return readUpdateData(await upgradeApi.post(`/api/checkcfg/${appId}`, body, { headers }));
}

/** The image for the other one of the keyboard's two banks. */
const otherBank = new Map([
  ['A', 'keyboard_b'],
  ['B', 'keyboard_a'],
]);

/** The older configuration service. Each check answers nothing when there is nothing new. */
export const UpgradeRepository = {
  checkHeadsetVersion: (keyword: string, imei: string, isOs: boolean) =>
    check(keyword, isOs ? 'os_headset' : 'headset', imei),

  checkCoolerVersion: (keyword: string, imei: string, target: string) =>
    check(keyword, target, imei),

  async checkKeyboardVersion(keyword: string, bank: string) {
    const target = otherBank.get(bank);
    if (!target) throw new Error('ab version is wrong');
    return check(keyword, target, StorageManager.deviceId);
  },

  /** The phone models with gamepad support of their own, in `Description`. */
  checkSupportModels: (imei: string) => check('support_model0', 'support_model', imei),

  checkAppVersion: () => check('1.0.0', 'ios_version_info', settings.appTestIdentifier),

  async checkGamepadVersion() {
    const { gamepadTestIdentifier } = settings;
    const update = await check('HQ19200401V0', 'VK_IOS_HQ19', gamepadTestIdentifier, '2000004950');
    if (!update) Log.i('UpgradeRepository', '无最新版本');
    return update;
  },
};
