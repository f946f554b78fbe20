import type { AccessoryRoom } from '../kit/accessory/accessory_room';
import { DeviceCard } from '../kit/accessory/device_card';
import { useModel } from '../kit/change_notifier';
import { lazyPage } from '../kit/lazy_page';
import { Log } from '../kit/log';
import { push } from '../kit/navigation/navigation';
import { DeviceKind } from '../kit/util';
import { S } from '../text/s';
import { keyboardModel } from './keyboard_model';

const KeyboardDetailsPage = lazyPage(() => import('./keyboard_details_page'));
const KeyboardLightSetting = lazyPage(() => import('./keyboard_light_setting'));

const routes = {
  keyboardDetail: () => <KeyboardDetailsPage />,
  keyboardLightSetting: () => <KeyboardLightSetting />,
};

const openKeyboard = () => void push('deviceHome', 'KEYBOARD');

function connect() {
  Log.i('DeviceConnectPage', 'KEYBOARD');
  // A connected keyboard can't be found again.
  if (keyboardModel().isConnected) openKeyboard();
  else void keyboardModel().startScan();
}

function KeyboardCard() {
  const model = useModel(keyboardModel());
  if (!model.isConnected) return null;
  return (
    <DeviceCard
      height={144}
      picture="device_manager_keyboard"
      kind={S.homeKeyboardTitle}
      name={S.keyboardTitle}
      battery={model.battery}
      onTap={openKeyboard}
    />
  );
}

export const keyboardRoom: AccessoryRoom<typeof routes> = {
  model: keyboardModel,
  isConnected: () => keyboardModel().isConnected,
  Card: KeyboardCard,
  routes,
  group: 'keyboards',
  products: () => [
    {
      name: S.keyboardTitle,
      picture: 'device_manager_keyboard',
      type: DeviceKind.keyboard,
      connect,
    },
  ],
};
