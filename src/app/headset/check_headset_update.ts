import { withoutPadding } from '../bluetooth/without_padding';
import { StorageManager } from '../kit/storage_manager';
import { lookForFirmware } from '../web/look_for_firmware';
import { UpgradeRepository } from '../web/upgrade_repository';
import type { HeadsetModel } from './headset_model';

/** The version as the headset's box and the services write it: "1.0.5" is "EK360100V5". */
export function getGenerateVersion(version: string) {
  if (!version) return '';
  const parts = withoutPadding(version).split('.');
  const last = parts.pop();
  const digits = parts.map((part) => {
    if (part.length === 3) return part.slice(1);
    return part.length === 1 ? `0${part}` : part;
  });
  return `EK36${digits.join('')}V${last}`;
}

/** Looks for a firmware beyond this version. A quiet check speaks only of what it has found. */
export function checkHeadsetUpdate(model: HeadsetModel, version: string, quiet: boolean) {
  const address = model.device?.address;
  const keyword = getGenerateVersion(version);
  const isOs = version.startsWith('220');
  return lookForFirmware(model, {
    ask: () => UpgradeRepository.checkHeadsetVersion(keyword, StorageManager.deviceId, isOs),
    isCurrent: () => model.isConnected && model.device?.address === address,
    quiet,
  });
}
