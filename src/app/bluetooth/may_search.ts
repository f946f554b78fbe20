import { filter, firstValueFrom, timeout } from 'rxjs';
import { bluetoothLe } from '../../plugins/bluetooth_le/bluetooth_le';
import { PermissionsDialog } from '../kit/dialogs/permissions_dialog';
import { showToast } from '../kit/dialogs/toast';
import { Log } from '../kit/log';
import { S } from '../text/s';

/** Milliseconds in which a phone tells whether its Bluetooth is on. */
const PATIENCE = 2000;

/** Tells the user when Bluetooth is off. Answers whether accessories can be searched. */
export async function maySearch() {
  const known = bluetoothLe.adapterState.pipe(filter((state) => state !== 'unknown'));
  try {
    const isOn = (await firstValueFrom(known.pipe(timeout(PATIENCE)))) === 'on';
    if (!isOn) void PermissionsDialog.setting('BLUETOOTH');
    return isOn;
  } catch (error) {
    Log.i('maySearch', error);
    showToast(S.timeoutConnectError);
    return false;
  }
}
