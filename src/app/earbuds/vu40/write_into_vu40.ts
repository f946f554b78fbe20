import { plumageQualcomm } from '../../../plugins/plumage_qualcomm/plumage_qualcomm';
import { writeIntoEarbuds } from '../links/write_into_earbuds';
import type { TwsNrEarphoneModel } from './tws_nr_earphone_model';

export function writeFirmware(
  model: TwsNrEarphoneModel,
  address: string,
  path: string,
  onProgress: (percent: number) => void,
) {
  let highest = 0;
  return writeIntoEarbuds(model, address, plumageQualcomm.ota(address, path), (percent) => {
    highest = Math.max(highest, Math.round(percent * 100) / 100);
    onProgress(highest);
  });
}
