import { StorageManager } from '../kit/storage_manager';
import { lookForFirmware } from '../web/look_for_firmware';
import { NewUpgradeRepository } from '../web/new_upgrade_repository';
import { UpgradeRepository } from '../web/upgrade_repository';
import type { CoolerModel } from './cooler_model';
import { editionOf } from './cooler_types';

/** Looks for a firmware beyond this version. A quiet check speaks only of what it has found. */
export function checkCoolerUpdate(model: CoolerModel, version: string, quiet: boolean) {
  const connection = model.link?.connection;
  const { updateTarget, hasOldUpdates } = editionOf(model.coolerType, version);
  return lookForFirmware(model, {
    ask: () =>
      hasOldUpdates
        ? UpgradeRepository.checkCoolerVersion(version, StorageManager.deviceId, updateTarget)
        : NewUpgradeRepository.checkVersion(version, updateTarget),
    isCurrent: () => model.link?.connection === connection,
    quiet,
  });
}
