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

interface Check {
  ask(): Promise<CheckFirmwareUpdateData | undefined>;
  /** Whether the accessory is still the one that the answer is for. */
  isCurrent(): boolean;
  /** Nobody waits for it, so it speaks only of what it has found. */
  quiet: boolean;
}

/** Keeps in an accessory's model what the services have for it, and offers it to the user. */
export async function lookForFirmware(model: Updatable, { ask, isCurrent, quiet }: Check) {
  try {
    const update = await (quiet ? ask() : whileLoading(ask()));
    if (!isCurrent()) return;
    const { FileUrl = '', FileSize = 0 } = update ?? {};
    model.updateData = update;
    model.hasNewFirmware = FileUrl !== '' && FileSize > 0;
    if (model.hasNewFirmware) bus.emit('checkFirmware', [model]);
    else if (!quiet) showToast(S.currentVersion);
    model.notifyListeners();
  } catch (error) {
    Log.i('lookForFirmware', error);
    if (isCurrent() && !quiet) showErrorToast(S.networkClickRetry);
  }
}
