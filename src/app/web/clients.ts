import { StorageManager } from '../kit/storage_manager';
import { settings } from '../settings';
import { BaseHttp, requestTime } from './base_http';
import { getLoginInfo } from './login_entity';

export const successCodes: readonly unknown[] = [0, 100];

const capitalised = { envelope: ['Code', 'Message', 'Data'], successCodes } as const;

export const appInfoApi = new BaseHttp({
  address: settings.appInfoAddress,
  headers: () => ({
    AppID: '2000005070',
    Timestamp: requestTime(),
    'Content-Type': 'application/json',
  }),
  envelope: ['code', 'message', 'data'],
  successCodes: [0, 1002],
  refuses: true,
});

export const gameApi = new BaseHttp({
  ...capitalised,
  address: settings.gameSearchAddress,
  headers: () => ({ AppID: '20001', Timestamp: requestTime() }),
  refuses: true,
});

/** Each of its requests brings headers of its own, signed with the body. */
export const newUpgradeApi = new BaseHttp({
  ...capitalised,
  address: settings.signedConfigurationAddress,
});

export const upgradeApi = new BaseHttp({
  ...capitalised,
  address: settings.configurationAddress,
  headers: () => ({
    AppID: '2000005054',
    Timestamp: requestTime(),
    Sign: '',
    Connection: 'close',
  }),
});

export const newsApi = new BaseHttp({
  ...capitalised,
  address: settings.contentAddress,
  async headers() {
    const account = getLoginInfo();
    const { EncryptUtil } = await import('./encrypt_util');
    return {
      IMEI: EncryptUtil.getVkEncryptString(StorageManager.deviceId, '2827337159'),
      Token: 'token',
      Model: StorageManager.sentModel,
      VersionCode: StorageManager.buildNumber,
      VkAppID: '2827337159',
      Timestamp: requestTime(),
      ...(account?.UnionId && { UnionId: account.UnionId }),
    };
  },
  async open(answer, headers) {
    const { EncryptUtil } = await import('./encrypt_util');
    // The text may come as it is or as JSON.
    const body = answer.startsWith('"') ? JSON.parse(answer) : answer;
    return EncryptUtil.getVkDecryptBody(body, headers.Timestamp ?? '');
  },
});

export const twsApi = new BaseHttp({
  ...capitalised,
  address: settings.soundListAddress,
  async headers() {
    const { EncryptUtil } = await import('./encrypt_util');
    return {
      Model: StorageManager.sentModel,
      AppVersion: StorageManager.appVersion,
      SysVersion: StorageManager.codename,
      DeviceId: EncryptUtil.getVkEncryptString(StorageManager.deviceId, '2000005070'),
      VkAppID: '2000005070',
    };
  },
});
