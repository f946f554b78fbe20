import { permissions } from '../../plugins/phone/permissions';
import { system } from '../../plugins/phone/system';
import { ask } from '../kit/dialogs/ask';
import { ConnectDialogUtil } from '../kit/dialogs/connect_dialog_util';
import { replace } from '../kit/navigation/navigation';
import { BluetoothConnectWidget } from './bluetooth_connect_widget';
import type { BluetoothModel } from './bluetooth_model';
import { BluetoothTimeoutWidget } from './bluetooth_timeout_widget';
import { maySearch } from './may_search';

/** Tells the user what keeps the phone from finding low-energy accessories. Answers whether nothing does. */
export async function mayScan() {
  if (!(await maySearch())) return false;
  const location = 'locationWhenInUse';
  const isRefused =
    (await permissions.status(location)) === 'denied' &&
    !(await permissions.shouldShowRationale(location));
  if (isRefused) void explainLocation();
  return !isRefused;
}

async function explainLocation() {
  if (await ask({ content: 'grantLocationPermission' })) await system.openSettings('app');
}

/** Follows the model in the connect sheet, and leads to the accessory's page at the end. */
export async function showConnect(model: BluetoothModel) {
  const end = await ConnectDialogUtil.showConnectBottomDialog(
    <BluetoothConnectWidget model={model} />,
    <BluetoothTimeoutWidget />,
  );
  if (end === 'true') model.cardConfig.openPage(replace);
}
