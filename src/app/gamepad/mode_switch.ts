import { ask } from '../kit/dialogs/ask';
import { Log } from '../kit/log';
import { StorageManager } from '../kit/storage_manager';
import { gamepadFrames } from './gamepad_frames';
import type { GamepadModel } from './gamepad_model';

/** For phones that know the gamepad by themselves. */
const KNOWN = 0;
/** For phones on which a service of the app's own touches the screen. */
const ACTIVATED = 2;

/** Firmware that can't work with that service. */
const withoutActivator = ['HQ19200403V0', 'HQ19200310V0', 'HQ19200224V0'];

/** The gamepad needs a moment to leave. */
const EXPLAINED_AFTER = 1000;

function modeFor(version: string) {
  const isKnown = StorageManager.manufacturer === 'varnelkite' || StorageManager.supportVkGamePad;
  return isKnown || withoutActivator.some((old) => version.includes(old)) ? KNOWN : ACTIVATED;
}

/**
 * Gives the gamepad the mode that suits the phone, in which it has to connect anew. Answers false
 * when that could not be sent.
 */
export async function switchMode(
  model: GamepadModel,
  write: (frame: number[]) => Promise<boolean>,
) {
  const { rawFirmwareVersion: version, padMode } = model;
  const mode = modeFor(version);
  if (!version || mode === padMode) return true;
  if (!(await write(gamepadFrames.mode(mode)))) return false;
  if (model.modeSwitching) return true;
  model.modeSwitching = true;
  model.notifyListeners();
  setTimeout(async () => {
    await ask({ title: 'modelSwitch', content: 'switchModelContent', height: 200 });
    model.modeSwitching = false;
    model.notifyListeners();
    Log.d('BluetoothModel', 'after _showModelDialog: false');
  }, EXPLAINED_AFTER);
  return true;
}
