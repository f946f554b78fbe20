import type { Observable } from 'rxjs';
import { endsOf } from '../../update/ends_of';
import { Refusal } from '../../update/installation';
import type { BondedEarbudsModel } from '../bonded_earbuds_model';
import type { BaseDeviceBean } from '../earbuds_model';

interface TransferEvent {
  state: string | null;
  progress?: number | null;
}

/** Both makers of chips tell a transfer in these words. */
function read({ state, progress }: TransferEvent) {
  switch (state?.toLowerCase()) {
    case 'fota':
    case 'rofs':
    case 'updating':
      return progress ?? 0;
    case 'success':
      return true;
    case 'error':
      return false;
  }
  return undefined;
}

/** Answers whether the earbuds have taken everything. Until then their link is left alone. */
export function writeIntoEarbuds(
  model: BondedEarbudsModel<BaseDeviceBean>,
  start: (address: string) => Observable<TransferEvent>,
  onProgress: (percent: number) => void,
) {
  const { connectedDevice } = model;
  if (!connectedDevice) throw new Refusal('notConnected');
  model.setOtaState('UPDATING');
  return new Promise<boolean>((resolve) => {
    endsOf(start(connectedDevice.address), read, onProgress).subscribe((isTaken) => {
      model.setOtaState(isTaken ? 'SUCCESS' : 'ERROR');
      resolve(isTaken);
    });
  });
}
