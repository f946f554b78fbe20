import { files } from '../../plugins/phone/files';
import { VkUpgrade } from '../../plugins/vkupgrade/vk_upgrade';
import type { CheckFirmwareUpdateData } from '../web/check_firmware_update_data';
import { showInstallation } from './download_install_dialog';
import type { InstallationKind } from './installation';

const kind: InstallationKind = {
  texts: {
    prepare: 'preparing',
    download: 'downloading',
    miss: 'otaDownloadFail',
    start: 'preparing',
    succeed: 'updateSuccessed',
    fail: 'otaInstallFail',
  },
  // The phone's installer takes over.
  closesAfter: 0,
  closesAfterFailure: 2000,
  keepsFile: true,
};

/** The phone that takes the package is always there. */
const phone = { isConnected: true };

/** Brings the app's new package to the phone's installer, which takes it only from known signers. */
export async function installApp({ FileUrl }: CheckFirmwareUpdateData) {
  const folder = `${await files.temporaryDirectory()}/app_upgrade`;
  const install = (path: string) => VkUpgrade.installApk(path).then(() => true);
  return showInstallation(phone, { kind, file: { FileUrl }, folder, install });
}
