import { firstValueFrom } from 'rxjs';
import { bluetoothLe } from '../../plugins/bluetooth_le/bluetooth_le';
import { permissions } from '../../plugins/phone/permissions';
import { system } from '../../plugins/phone/system';
import { ask } from '../kit/dialogs/ask';
import { ConnectDialogUtil } from '../kit/dialogs/connect_dialog_util';
import { replace } from '../kit/navigation/navigation';
import type { MessageKey } from '../text/s';
import { BluetoothConnectWidget } from './bluetooth_connect_widget';
import type { BluetoothModel } from './bluetooth_model';
import { BluetoothStateUtils } from './bluetooth_state_utils';
import { BluetoothTimeoutWidget } from './bluetooth_timeout_widget';

/** Tells the user what keeps the phone from finding accessories. Answers whether nothing does. */
export async function mayScan() {
  const problem = await findProblem();
  if (problem) void explain(problem);
  return !problem;
}

async function findProblem() {
  if ((await firstValueFrom(bluetoothLe.adapterState)) !== 'on') return 'dialogGpsState';
  const location = 'locationWhenInUse';
  if (
    (await permissions.status(location)) === 'denied' &&
    !(await permissions.shouldShowRationale(location))
  )
    return 'grantLocationPermission';
  return BluetoothStateUtils.bleEnable ? undefined : 'dialogBluetoothState';
}

async function explain(problem: MessageKey) {
  const isRead = await ask({ content: problem });
  if (isRead && problem === 'grantLocationPermission') await system.openSettings('app');
}

/** Follows the model in the connect sheet, and leads to the accessory's page at the end. */
export async function showConnect(model: BluetoothModel) {
  const end = await ConnectDialogUtil.showConnectBottomDialog(
    <BluetoothConnectWidget model={model} />,
    <BluetoothTimeoutWidget />,
  );
  if (end === 'true') model.cardConfig.openPage(replace);
}
