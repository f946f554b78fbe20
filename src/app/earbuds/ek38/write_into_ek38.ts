import { plumageAiroha } from '../../../plugins/plumage_airoha/plumage_airoha';
import { unpack } from '../../update/unpack';
import { writeIntoEarbuds } from '../links/write_into_earbuds';
import type { TwsEarphoneModel } from './tws_earphone_model';

type Write = (
  model: TwsEarphoneModel,
  address: string,
  archive: string,
  onProgress: (percent: number) => void,
) => Promise<boolean>;

const images = ['left', 'right', 'voice'] as const;

/** Firmware comes as an archive with an image for each earbud and one of the voice. */
export const writeFirmware: Write = async (model, address, archive, onProgress) => {
  const { left, right, voice } = await unpack(archive, [...images], (name) =>
    images.find((image) => name.includes(image)),
  );
  const transfer = plumageAiroha.fota(address, left, right, voice);
  return writeIntoEarbuds(model, address, transfer, onProgress);
};

/** A voice pack holds the voice and its companion, beside images that are for single earbuds. */
export const writeVoice: Write = async (model, address, archive, onProgress) => {
  const { voice, companion } = await unpack(archive, ['voice', 'companion'], (name) => {
    if (/left|right/.test(name)) return undefined;
    if (/ek38_(default_)?voice\.bin/.test(name)) return 'voice';
    return name.includes('ek38_voice.nvr') ? 'companion' : undefined;
  });
  const transfer = plumageAiroha.rofs(address, voice, companion);
  return writeIntoEarbuds(model, address, transfer, onProgress);
};
