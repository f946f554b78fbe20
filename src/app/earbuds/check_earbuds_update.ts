import { type FirmwareCheck, lookForFirmware } from '../web/look_for_firmware';
import { NewUpgradeRepository } from '../web/new_upgrade_repository';
import type { BaseDeviceBean, EarbudsModel } from './earbuds_model';

/** Looks for a newer firmware, if the update service knows these earbuds. */
export async function checkEarbudsUpdate(
  model: EarbudsModel<BaseDeviceBean>,
  manner: Pick<FirmwareCheck, 'quiet' | 'reminds'>,
) {
  const { connectedDevice, updateTarget, updateVersion } = model;
  if (!updateTarget) return;
  await lookForFirmware(model, {
    ...manner,
    ask: () => NewUpgradeRepository.checkVersion(updateVersion, updateTarget),
    isCurrent: () => model.connectedDevice === connectedDevice,
  });
}
