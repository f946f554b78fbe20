import type { AccessoryRoom } from '../kit/accessory/accessory_room';
import { DeviceCard } from '../kit/accessory/device_card';
import { useModel } from '../kit/change_notifier';
import { lazyPage } from '../kit/lazy_page';
import { push } from '../kit/navigation/navigation';
import { DeviceKind } from '../kit/util';
import { S } from '../text/s';
import { gamepadModel } from './gamepad_model';

const GamePadDetailPage = lazyPage(() => import('./gamepad_detail_page'));
const ActivatorGuidePage = lazyPage(() => import('./activation/activator_guide_page'));
const WirelessActivatorPage = lazyPage(() => import('./activation/wireless_activator_page'));

const routes = {
  gamepadDetail: () => <GamePadDetailPage />,
  activatorGuidePage: () => <ActivatorGuidePage />,
  wirelessActivatorPage: () => <WirelessActivatorPage />,
};

function GamepadCard() {
  const model = useModel(gamepadModel());
  if (!model.isConnected) return null;
  return (
    <DeviceCard
      height={144}
      picture="device_manager_left_gamepad_v3"
      kind={S.vkGamepadName}
      name={S.gamingGamePad3l}
      battery={model.battery}
      onTap={() => void push('deviceHome', 'GAME_PAD')}
    />
  );
}

export const gamepadRoom: AccessoryRoom<typeof routes> = {
  model: gamepadModel,
  isConnected: () => gamepadModel().isConnected,
  Card: GamepadCard,
  routes,
  group: 'gamepads',
  products: () => [
    {
      name: S.gamingGamePad3l,
      picture: 'device_manager_left_gamepad_v3',
      type: DeviceKind.gamepadLeftUnit,
      connect: async () => (await import('./connect_gamepad')).connectGamepad(),
    },
  ],
};
