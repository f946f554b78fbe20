import { FloatingWindow } from '../../plugins/floating_window/floating_window';
import { ask } from '../kit/dialogs/ask';
import { showToast } from '../kit/dialogs/toast';
import { Log } from '../kit/log';
import { StorageManager } from '../kit/storage_manager';
import { S } from '../text/s';
import { gamepadModel } from './gamepad_model';

export function connectGamepad() {
  if (StorageManager.manufacturer === 'varnelkite') return void offerBuiltInApp();
  Log.i('DeviceConnectPage', 'GAMEPAD');
  if (gamepadModel().isConnected) showToast(S.gamepadConnected);
  else void gamepadModel().startScan();
}

/** The brand's own phones come with an app that the gamepad must be connected in. */
async function offerBuiltInApp() {
  const isWanted = await ask({
    title: 'inlayGearholdTitle',
    content: 'inlayGearholdContent',
    no: 'buttonCancel',
    yes: 'inlayGearholdFinish',
    height: 247,
  });
  if (isWanted) await FloatingWindow.startApp('com.varnelkite.vkperipheral');
}
