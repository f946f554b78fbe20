import { expect, test, vi } from 'vitest';
import { createPhone } from '../../../../simulator/phone/create_phone';
import { connectHost } from '../../../plugins/channel';
import { preferences } from '../../../plugins/phone/preferences';
import { secureStore } from '../../../plugins/phone/secure_store';
import { SpUtil } from '../../kit/sp_util';
import { StorageManager } from '../../kit/storage_manager';
import { UpgradeRepository } from '../../web/upgrade_repository';
import { AppConfigUtils } from './app_config_utils';

test('a phone that supports the gamepad by itself is known, also if it refuses to hear so', async () => {
  const phone = createPhone();
  const invoke = phone.invoke.bind(phone);
  vi.spyOn(phone, 'invoke').mockImplementation(async (channel, method, args) => {
    if (method === 'setSupportVkGamePad') throw new Error('Unheard of');
    return invoke(channel, method, args);
  });
  connectHost(phone);
  await SpUtil.getInstance();
  StorageManager.model = 'Kite 7';
  const check = vi.spyOn(UpgradeRepository, 'checkSupportModels');
  const isSupported = async (Description?: string) => {
    check.mockResolvedValue({ Description });
    await AppConfigUtils.getSupportedVarnelKiteGamePadModels();
    return StorageManager.supportVkGamePad;
  };
  expect(await isSupported('Kite 6,Kite 7')).toBe(true);
  expect(await isSupported()).toBe(true);
  expect(await isSupported('Kite 6')).toBe(false);
});

test("the account's secret, which earlier versions kept in the clear, leaves the preferences", async () => {
  connectHost(createPhone());
  await preferences.invoke('set', { key: 'vk_account_app_secret', value: 'old' });
  await SpUtil.refresh();
  await AppConfigUtils.initAccountConfig();
  expect(await preferences.invoke('getAll')).not.toHaveProperty('vk_account_app_secret');
  expect(await secureStore.read('vk_account_app_secret')).toBe('old');
});
