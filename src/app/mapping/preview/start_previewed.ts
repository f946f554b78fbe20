import { system } from '../../../plugins/phone/system';
import { wheneverItComes } from '../../bluetooth/whenever_it_comes';
import { gamepadModel } from '../../gamepad/gamepad_model';
import { keyboardModel } from '../../keyboard/keyboard_model';
import { ask, type Question } from '../../kit/dialogs/ask';
import { showErrorToast } from '../../kit/dialogs/toast';
import { Log } from '../../kit/log';
import { keysInUse } from '../../stored_games/keys_in_use';
import type { GameListBean, MappedDevice } from '../../stored_games/rows';
import { S } from '../../text/s';
import { SendUtil } from '../send_util';

const log = (error: unknown) => Log.i('device_preview', error);

const notInstalled: Question = {
  title: 'dialogTitleUninstallGame',
  content: 'dialogContentUninstallGame',
  no: 'buttonCancel',
  yes: 'dialogTitleInstall',
  backgroundColor: '#222224',
  color: 'white',
};

/** Gives the accessory a game's keys, and opens the game, also where the phone shows no overlay. */
export async function startPreviewed(
  { bundleName, lunchUrl }: GameListBean,
  deviceType: MappedDevice,
) {
  const play = () => SendUtil.sendKeyMapping(bundleName, deviceType).catch(log);
  try {
    if (!(await system.canOpen(lunchUrl))) return void ask(notInstalled);
    await keysInUse(bundleName, deviceType); // rejects if there are none
    await play();
    const accessory = deviceType === 'gamepad' ? gamepadModel() : keyboardModel();
    accessory.game = bundleName;
    wheneverItComes(accessory, play);
    await system.open(lunchUrl);
  } catch (error) {
    log(error);
    showErrorToast(S.retry);
  }
}
