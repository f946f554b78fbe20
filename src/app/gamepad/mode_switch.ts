import { ask } from '../kit/dialogs/ask';
import { Log } from '../kit/log';
import { StorageManager } from '../kit/storage_manager';
import type { GamepadModel } from './gamepad_model';

/** For phones that know the gamepad by themselves. */
const KNOWN = 0;
/** For phones on which a service of the app's own touches the screen. */
const ACTIVATED = 2;

/** Firmware that can't work with that service. */
const withoutActivator = ['HQ19200403V0', 'HQ19200310V0', 'HQ19200224V0'];

/** The gamepad needs a moment to leave. */
const EXPLAINED_AFTER = 1000;

/** The mode that suits the phone. A gamepad that doesn't tell its version stays as it is. */
export function wantedMode({ rawFirmwareVersion: version, padMode }: GamepadModel) {
  if (!version) return padMode;
  const isKnown = StorageManager.manufacturer === 'varnelkite' || StorageManager.supportVkGamePad;
  return isKnown || withoutActivator.some((old) => version.includes(old)) ? KNOWN : ACTIVATED;
}

/** Tells the user that the gamepad leaves, to be connected anew in another mode. */
export function explainSwitch(model: GamepadModel) {
  if (model.modeSwitching) return;
  model.modeSwitching = true;
  model.notifyListeners();
  setTimeout(async () => {
    await ask({ title: 'modelSwitch', content: 'switchModelContent', height: 200 });
    model.modeSwitching = false;
    model.notifyListeners();
    Log.d('BluetoothModel', 'after _showModelDialog: false');
  }, EXPLAINED_AFTER);
}
