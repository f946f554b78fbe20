import { firstValueFrom } from 'rxjs';
import { bluetoothLe } from '../../../plugins/bluetooth_le/bluetooth_le';
import { PermissionsDialog } from '../../kit/dialogs/permissions_dialog';

/** Tells the user when Bluetooth is off. Answers whether earbuds can be searched. */
export async function maySearch() {
  const isOn = (await firstValueFrom(bluetoothLe.adapterState)) === 'on';
  if (!isOn) void PermissionsDialog.setting('LOCATION');
  return isOn;
}
