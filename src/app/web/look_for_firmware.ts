import type { ChangeNotifier } from '../kit/change_notifier';
import { whileLoading } from '../kit/dialogs/loading_dialog';
import { showErrorToast, showToast } from '../kit/dialogs/toast';
import { bus } from '../kit/event_bus';
import { Log } from '../kit/log';
import { S } from '../text/s';
import type { CheckFirmwareUpdateData } from './check_firmware_update_data';

interface Updatable extends ChangeNotifier {
  hasNewFirmware: boolean;
  updateData?: CheckFirmwareUpdateData;
}

export interface FirmwareCheck {
  ask(): Promise<CheckFirmwareUpdateData | undefined>;
  /** Whether the accessory is still the one that the answer is for. */
  isCurrent(): boolean;
  /** Nobody waits for it, so it speaks only of what it has found. */
  quiet: boolean;
  /** False where the caller itself shows what has been found. */
  reminds?: boolean;
}

/** Keeps in an accessory's model what the services have for it, and offers it to the user. */
export async function lookForFirmware(
  model: Updatable,
  { ask, isCurrent, quiet, reminds = true }: FirmwareCheck,
) {
  try {
    const update = await (quiet ? ask() : whileLoading(ask()));
    if (!isCurrent()) return;
    const { FileUrl = '', FileSize = 0 } = update ?? {};
    model.updateData = update;
    model.hasNewFirmware = FileUrl !== '' && FileSize > 0;
    if (model.hasNewFirmware && reminds) bus.emit('checkFirmware', [model]);
    if (!model.hasNewFirmware && !quiet) showToast(S.currentVersion);
    model.notifyListeners();
  } catch (error) {
    Log.i('lookForFirmware', error);
    if (isCurrent() && !quiet) showErrorToast(S.networkClickRetry);
  }
}
