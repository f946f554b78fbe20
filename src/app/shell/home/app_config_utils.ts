import { FloatingWindowGamePad } from '../../../plugins/floating_window/floating_window_game_pad';
import { files } from '../../../plugins/phone/files';
import { secureStore } from '../../../plugins/phone/secure_store';
import { Log } from '../../kit/log';
import { SpUtil } from '../../kit/sp_util';
import { StorageManager } from '../../kit/storage_manager';
import { settings } from '../../settings';
import { NewUpgradeRepository } from '../../web/new_upgrade_repository';

const TAG = 'AppConfigUtils';

/** What the brand's services configure from outside. */
export const AppConfigUtils = {
  /** Leaves the account service's settings where it reads them; the secret in the secure store. */
  async initAccountConfig() {
    void SpUtil.putString('vk_account_app_id', settings.accountAppId);
    void SpUtil.putString('vk_account_redirect_uri', settings.accountRedirectUri);
    if (settings.accountAppSecret)
      await secureStore.write('vk_account_app_secret', settings.accountAppSecret);
  },

  /** Finds out whether this phone model works with the gamepad by itself. */
  async getSupportedVarnelKiteGamePadModels() {
    const { UpgradeRepository } = await import('../../web/upgrade_repository');
    const answer = await UpgradeRepository.checkSupportModels(StorageManager.deviceId);
    if (!answer) {
      Log.i(TAG, 'getSupportedVarnelKiteGamePadModels _entity is null');
      return;
    }
    const support = answer.Description?.split(',').includes(StorageManager.model) ?? false;
    StorageManager.supportVkGamePad = support;
    await FloatingWindowGamePad.setSupportVkGamePad(support);
  },

  /** The text of the help document; nothing when the service has none or the download fails. */
  async getFrequentlyAskedQuestion() {
    const { VkUpgrade } = await import('../../../plugins/vkupgrade/vk_upgrade');
    const answer = await NewUpgradeRepository.checkVersion('f&q0', 'f&q');
    if (!answer) {
      Log.i(TAG, 'getFrequentlyAskedQuestion _entity is null');
      return undefined;
    }
    const address = answer.FileUrl ?? '';
    const name = address.slice(address.lastIndexOf('/') + 1);
    const path = `${await files.temporaryDirectory()}/F&Q/${name}`;
    return (await VkUpgrade.download(address, path)) ? files.readText(path) : undefined;
  },
};
