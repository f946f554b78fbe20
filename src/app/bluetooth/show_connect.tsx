import { firstValueFrom } from 'rxjs';
import { bluetoothLe } from '../../plugins/bluetooth_le/bluetooth_le';
import { permissions } from '../../plugins/phone/permissions';
import { system } from '../../plugins/phone/system';
import { BasicDialogWidget, DialogButtons } from '../kit/dialogs/basic_dialog_widget';
import { ConnectDialogUtil } from '../kit/dialogs/connect_dialog_util';
import { replace, showSheet, useClose } from '../kit/navigation/navigation';
import { type MessageKey, S } from '../text/s';
import { BluetoothConnectWidget } from './bluetooth_connect_widget';
import type { BluetoothModel } from './bluetooth_model';
import { BluetoothStateUtils } from './bluetooth_state_utils';
import { BluetoothTimeoutWidget } from './bluetooth_timeout_widget';

/** Tells the user what keeps the phone from finding accessories. Answers whether nothing does. */
export async function mayScan() {
  const problem = await findProblem();
  if (problem) showSheet(<Alert {...problem} />);
  return !problem;
}

interface Problem {
  content: MessageKey;
  onOk?: () => void;
}

async function findProblem(): Promise<Problem | undefined> {
  if ((await firstValueFrom(bluetoothLe.adapterState)) !== 'on')
    return { content: 'dialogGpsState' };
  const location = 'locationWhenInUse';
  if (
    (await permissions.status(location)) === 'denied' &&
    !(await permissions.shouldShowRationale(location))
  )
    return { content: 'grantLocationPermission', onOk: () => void system.openSettings('app') };
  if (!BluetoothStateUtils.bleEnable) return { content: 'dialogBluetoothState' };
  return undefined;
}

function Alert({ content, onOk }: Problem) {
  const close = useClose();
  const confirm = () => {
    close();
    onOk?.();
  };
  return (
    <BasicDialogWidget
      content={S[content]}
      buttons={<DialogButtons confirm={{ label: S.dialogOk, onTap: confirm }} />}
    />
  );
}

/** Follows the model in the connect sheet, and leads to the accessory's page at the end. */
export async function showConnect(model: BluetoothModel) {
  const end = await ConnectDialogUtil.showConnectBottomDialog(
    <BluetoothConnectWidget model={model} />,
    <BluetoothTimeoutWidget />,
  );
  if (end === 'true') model.cardConfig.openPage(replace);
}
