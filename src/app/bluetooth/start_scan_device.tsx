import { FloatingWindow } from '../../plugins/floating_window/floating_window';
import { connectEarbuds } from '../earbuds/connect/connect_earbuds';
import { earbudFamilies } from '../earbuds/earbud_families';
import { BasicDialogWidget, DialogButtons } from '../kit/dialogs/basic_dialog_widget';
import { showToast } from '../kit/dialogs/toast';
import { Log } from '../kit/log';
import { DeviceKind } from '../kit/util';
import { LaterPage } from '../shell/later_page';
import { openPage, push, showSheet, useClose } from '../shell/navigation';
import { ProviderManager } from '../shell/provider_manager';
import { StorageManager } from '../shell/start_up/storage_manager';
import { S } from '../text/s';
import type { PreConnectDevice } from './pre_connect_devices';

type Connect = (device: PreConnectDevice) => void;

/** For the products whose connection comes with a later version. */
const comesLater: Connect = ({ deviceName }) => void openPage(<LaterPage name={deviceName} />);

/** How each product is connected, by its code. */
const roads: Record<number, Connect> = {
  [DeviceKind.gamepadLeftUnit]: connectGamepad,
  [DeviceKind.chillvanePro]: connectCooler,
  [DeviceKind.chillvane2Pro]: connectCooler,
  [DeviceKind.chillvane3Pro]: connectCooler,
  [DeviceKind.gripfrost3Pro]: connectCooler,
  [DeviceKind.chillvane4Pro]: connectCooler,
  [DeviceKind.gripfrost4Pro]: connectCooler,
  [DeviceKind.tonelet]: () => connectEarbuds(earbudFamilies.ek38, ProviderManager.twsEarphoneModel),
};

export function startScanDevice(device: PreConnectDevice) {
  Log.i('DeviceConnectPage', `startScanDevice: ${device.deviceType}`);
  const connect = roads[device.deviceType] ?? comesLater;
  connect(device);
}

function connectGamepad(device: PreConnectDevice) {
  if (StorageManager.manufacturer === 'varnelkite') showSheet(<VarnelKiteDialog />);
  else if (ProviderManager.gamepadModel.isConnected) showToast(S.gamepadConnected);
  else comesLater(device);
}

function connectCooler({ deviceType }: PreConnectDevice) {
  const { coolerModel } = ProviderManager;
  // A connected cooler can't be found again.
  if (coolerModel.isConnected && coolerModel.getVKDeviceType() === deviceType)
    void push('coolerPage');
  else void coolerModel.startScanCooler(deviceType);
}

/** The brand's own phones come with an app that the gamepad must be connected in. */
function VarnelKiteDialog() {
  const close = useClose();
  const openBuiltInApp = () => {
    close();
    void FloatingWindow.startApp('com.varnelkite.vkperipheral');
  };
  return (
    <BasicDialogWidget
      height={247}
      title={S.inlayGearholdTitle}
      content={S.inlayGearholdContent}
      buttons={
        <DialogButtons
          cancel={{ label: S.buttonCancel, onTap: () => close() }}
          confirm={{ label: S.inlayGearholdFinish, onTap: openBuiltInApp }}
        />
      }
    />
  );
}
