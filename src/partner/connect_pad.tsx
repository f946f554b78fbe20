import { useEffect } from 'preact/hooks';
import { BluetoothStateUtils } from '../app/bluetooth/bluetooth_state_utils';
import { ConnectSteps } from '../app/bluetooth/connect_steps';
import { mayScan } from '../app/bluetooth/show_connect';
import { useModel } from '../app/kit/change_notifier';
import { ConnectDialogUtil } from '../app/kit/dialogs/connect_dialog_util';
import { push, replace } from '../app/kit/navigation/navigation';
import { S } from '../app/text/partner_s';
import { gamepadBleModel } from './gamepad_ble_model';
import { deviceImageName, deviceNameTitle } from './pad/definitions';
import type { KnownDevice } from './pad/devices';
import { DeviceBuildDataUtil } from './server/device_build_data_util';
import { showServerError, userLogin } from './server/profile_server';

/** Lets the user find and connect a pad, and leads to its page. */
export async function connectPad(device: KnownDevice) {
  const model = gamepadBleModel();
  if (model.connected) return push('prismoScreen');
  if (!(await mayScan())) return;
  model.lookFor(device);
  const end = await ConnectDialogUtil.showConnectBottomDialog(<PadConnectSheet device={device} />);
  model.endSearch();
  if (end === 'true') void replace('prismoScreen');
}

function PadConnectSheet({ device }: { device: KnownDevice }) {
  const model = useModel(gamepadBleModel());
  const { scanDevice, scanning, cannotSearch, justConnected, connectionState } = model;
  const isIdle = connectionState === 'disconnected' && !scanning && !scanDevice;
  const mustSearch = isIdle && !cannotSearch && BluetoothStateUtils.bleEnable;
  // The pad has gone again, or Bluetooth was off. The sheet is still there while it leaves.
  useEffect(() => {
    if (mustSearch) model.lookOn();
  }, [mustSearch, model]);
  const connect = () => {
    void login();
    if (scanDevice) void model.connect(scanDevice);
  };
  return (
    <ConnectSteps
      title={deviceNameTitle(device)}
      picture={deviceImageName(device)}
      {...{ scanning, connectionState, justConnected }}
      searching={S.scaning}
      finish={S.complete}
      onConnect={scanDevice && connect}
      onSearch={() => model.lookFor(device)}
    />
  );
}

let isKnown = false;

/** Makes the phone known to the profile server, once, if it tells what it is. */
async function login() {
  const { phoneModel, phoneVersion, phoneUuid } = DeviceBuildDataUtil;
  if (isKnown || !phoneModel || !phoneVersion || !phoneUuid) return;
  isKnown = true;
  const { code } = await userLogin();
  isKnown = code === 0;
  showServerError(code);
}
