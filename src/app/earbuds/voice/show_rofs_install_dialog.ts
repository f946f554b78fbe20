import { showInstallation } from '../../update/download_install_dialog';
import type { InstallationKind } from '../../update/installation';
import type { SoundBean } from '../../web/tws_repository';
import type { TwsEarphoneModel } from '../ek38/tws_earphone_model';
import { writeVoice } from '../ek38/write_into_ek38';

const voicePack: InstallationKind = {
  titles: ['downloading', 'firmware_transfer'],
  texts: {
    install: 'firmware_transfer_content',
    succeed: 'updateSuccessed',
    fail: 'firmware_transfer_failed',
  },
  percentOf: (progress) => `${progress} %`,
  startsAfter: 1000,
  closesAfter: 1000,
  keepsFile: true,
};

/** Installs a voice pack. Answers whether the earbuds have taken it. */
export function showRofsInstallDialog(pack: SoundBean, model: TwsEarphoneModel) {
  const { address = '' } = model;
  return showInstallation(model, {
    kind: voicePack,
    file: pack,
    install: (path, onProgress) => writeVoice(model, address, path, onProgress),
  });
}
