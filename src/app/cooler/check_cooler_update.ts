import { showToast } from '../kit/dialogs/toast';
import { bus } from '../kit/event_bus';
import { Log } from '../kit/log';
import { StorageManager } from '../kit/storage_manager';
import { S } from '../text/s';
import { NewUpgradeRepository } from '../web/new_upgrade_repository';
import { UpgradeRepository } from '../web/upgrade_repository';
import type { CoolerModel } from './cooler_model';
import { editionOf } from './cooler_types';

/** Looks for a firmware beyond this version. A quiet check speaks only of what it has found. */
export async function checkCoolerUpdate(model: CoolerModel, version: string, quiet: boolean) {
  const connection = model.link?.connection;
  const tell = (text: string) => quiet || showToast(text);
  try {
    const { updateTarget, hasOldUpdates } = editionOf(model.coolerType, version);
    const update = await (hasOldUpdates
      ? UpgradeRepository.checkCoolerVersion(version, StorageManager.deviceId, updateTarget)
      : NewUpgradeRepository.checkVersion(version, updateTarget));
    if (model.link?.connection !== connection) return; // the answer is for a cooler that has gone

    const { FileUrl = '', FileSize = 0 } = update ?? {};
    model.updateData = update;
    model.hasNewFirmware = FileUrl !== '' && FileSize > 0;
    if (model.hasNewFirmware) {
      model.firmwareUrl = FileUrl;
      model.firmwareSize = FileSize;
      bus.emit('checkFirmware', [model]);
    } else tell(S.currentVersion);
    model.notifyListeners();
  } catch (error) {
    Log.i('CoolerModel', error);
    if (model.link?.connection === connection) tell(S.networkClickRetry);
  }
}
