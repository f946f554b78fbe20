import type { AccessoryRoom } from '../kit/accessory/accessory_room';
import { DeviceCard } from '../kit/accessory/device_card';
import { useModel } from '../kit/change_notifier';
import { later } from '../kit/later_page';
import { push } from '../kit/navigation/navigation';
import { S } from '../text/s';
import { keyboardModel } from './keyboard_model';

const routes = {
  keyboardDetail: later('keyboardDetail'),
  keyboardLightSetting: later('keyboardLightSetting'),
};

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
      onTap={() => void push('deviceHome', 'KEYBOARD')}
    />
  );
}

export const keyboardRoom: AccessoryRoom<typeof routes> = {
  model: keyboardModel,
  isConnected: () => keyboardModel().isConnected,
  Card: KeyboardCard,
  routes,
  group: 'keyboards',
  products: () => [{ name: S.keyboardTitle, picture: 'device_manager_keyboard', type: 3000 }],
};
