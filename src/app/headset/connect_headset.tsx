import { BluetoothTimeoutWidget } from '../bluetooth/bluetooth_timeout_widget';
import { ConnectSteps } from '../bluetooth/connect_steps';
import { maySearch } from '../bluetooth/may_search';
import { useModel } from '../kit/change_notifier';
import { ConnectDialogUtil } from '../kit/dialogs/connect_dialog_util';
import { replace } from '../kit/navigation/navigation';
import { S } from '../text/s';
import { headsetModel } from './headset_model';

/** Lets the user find and connect a headset, and leads to its page at the end. */
export async function connectHeadset() {
  if (!(await maySearch())) return;
  const model = headsetModel();
  model.startDiscovery();
  const end = await ConnectDialogUtil.showConnectBottomDialog(
    <HeadsetConnectAndroidWidget />,
    <BluetoothTimeoutWidget />,
  );
  model.cancelDiscovery();
  if (end === 'true') void replace('headsetPage');
}

function HeadsetConnectAndroidWidget() {
  const model = useModel(headsetModel());
  const { device, isScanning, connectionState, showConnectedPrompt } = model;
  return (
    <ConnectSteps
      title={device?.name ?? S.headsetTitle}
      picture="home_headset"
      scanning={isScanning}
      justConnected={showConnectedPrompt}
      connectionState={connectionState}
      onConnect={device && !isScanning ? () => void model.bondDevice() : undefined}
    />
  );
}
