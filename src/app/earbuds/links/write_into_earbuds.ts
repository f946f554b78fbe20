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

/**
 * Answers whether the earbuds with this address have taken everything. Until then their link is left
 * alone.
 */
export function writeIntoEarbuds(
  model: BondedEarbudsModel<BaseDeviceBean>,
  address: string,
  transfer: Observable<TransferEvent>,
  onProgress: (percent: number) => void,
) {
  // Another pair may have come meanwhile, with less charge or another firmware.
  if (model.connectedDevice?.address !== address) throw new Refusal('notConnected');
  model.setOtaState('UPDATING');
  return new Promise<boolean>((resolve) => {
    endsOf(transfer, read, onProgress).subscribe((isTaken) => {
      model.setOtaState(isTaken ? 'SUCCESS' : 'ERROR');
      resolve(isTaken);
    });
  });
}
