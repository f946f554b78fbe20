import { FloatingWindowGamePad } from '../../../plugins/floating_window/floating_window_game_pad';
import { secureStore } from '../../../plugins/phone/secure_store';
import { Log } from '../../kit/log';
import { SpUtil } from '../../kit/sp_util';
import { StorageManager } from '../../kit/storage_manager';
import { settings } from '../../settings';

const TAG = 'AppConfigUtils';
const SUPPORT = 'support_vk_gamepad';

async function tellSupport(support: boolean) {
  StorageManager.supportVkGamePad = support;
  await FloatingWindowGamePad.setSupportVkGamePad(support).catch((error) => Log.i(TAG, error));
}

/** What the brand's services configure from outside. */
export const AppConfigUtils = {
  /** Leaves the account service's settings where it reads them; the secret in the secure store. */
  async initAccountConfig() {
    void SpUtil.putString('vk_account_app_id', settings.accountAppId);
    void SpUtil.putString('vk_account_redirect_uri', settings.accountRedirectUri);
    // Earlier versions left it among the preferences, in the clear.
    const secret = settings.accountAppSecret || SpUtil.getString('vk_account_app_secret');
    if (secret) await secureStore.write('vk_account_app_secret', secret);
    await SpUtil.remove('vk_account_app_secret');
  },

  /** Finds out whether this phone model works with the gamepad by itself. Until then, the last answer counts. */
  async getSupportedVarnelKiteGamePadModels() {
    await tellSupport(SpUtil.getBool(SUPPORT));
    const { UpgradeRepository } = await import('../../web/upgrade_repository');
    const answer = await UpgradeRepository.checkSupportModels(StorageManager.deviceId);
    if (answer?.Description === undefined) {
      Log.i(TAG, 'getSupportedVarnelKiteGamePadModels _entity is null');
      return;
    }
    const support = answer.Description.split(',').includes(StorageManager.model);
    void SpUtil.putBool(SUPPORT, support);
    await tellSupport(support);
  },
};
