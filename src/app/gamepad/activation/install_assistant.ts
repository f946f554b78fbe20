import { files } from '../../../plugins/phone/files';
import { VkUpgrade } from '../../../plugins/vkupgrade/vk_upgrade';
import { NewUpgradeRepository } from '../../web/new_upgrade_repository';

/** Fetches the assistant that activates the gamepad, and has the phone install it. Throws if that fails. */
export async function installAssistant(onProgress: (percent: number) => void) {
  const answer = await NewUpgradeRepository.checkVersion('0.1', 'wireless_activate');
  const { FileUrl = '', FileSize = 0 } = answer ?? {};
  const name = FileUrl.slice(FileUrl.lastIndexOf('/') + 1);
  if (['', '.', '..'].includes(name) || FileSize <= 0) throw new Error('No assistant is on offer');
  const path = `${await files.temporaryDirectory()}/app_upgrade/${name}`;
  const isThere = (await files.exists(path)) && (await files.length(path)) === FileSize;
  const report = (received: number, total: number) =>
    onProgress(Math.trunc((100 * received) / (total > 0 ? total : FileSize)));
  if (isThere)
    try {
      return await VkUpgrade.installApk(path);
    } catch {
      // It may have come damaged.
    }
  if (!(await VkUpgrade.download(FileUrl, path, report)))
    throw new Error('The assistant has not come');
  await VkUpgrade.installApk(path);
}
