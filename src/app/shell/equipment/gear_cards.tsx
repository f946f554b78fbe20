import { useModel } from '../../kit/change_notifier';
import { S } from '../../text/s';
import { LaterPage } from '../later_page';
import { openPage, push } from '../navigation';
import { ProviderManager } from '../provider_manager';
import { DeviceCard, ModeTiles } from './device_card';
import { ProductCard } from './product_card';

export const gameAndMusicModes = () => [
  { modeName: S.headsetPlayGamingMode, modeIcon: 'device_manager_earphone_game_mode' },
  { modeName: S.headsetPlayMusicMode, modeIcon: 'device_manager_earphone_music_mode' },
];

export function PartnerPadCard() {
  const { connectionState } = useModel(ProviderManager.gamepadBleModel);
  if (connectionState !== 'connected') return null;
  return (
    <ProductCard
      picture="home_product_image_gp72"
      title={S.gamepad_gp72}
      subtitle={S.vkGamepadName}
      onTap={() => void openPage(<LaterPage name="PrismoScreen" />)}
    />
  );
}

export function GamepadCard() {
  const model = useModel(ProviderManager.gamepadModel);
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

export function KeyboardCard() {
  const model = useModel(ProviderManager.keyboardModel);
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

export function HeadsetCard() {
  const model = useModel(ProviderManager.headsetModel);
  if (!model.isConnected) return null;
  return (
    <DeviceCard
      height={204}
      picture="device_manager_earphone"
      kind={S.headsetTitleCard}
      name={S.headsetTitle}
      battery={model.battery}
      onTap={() => void push('headsetPage')}
    >
      <ModeTiles
        modes={gameAndMusicModes()}
        selected={model.playMode === 'game' ? 0 : 1}
        onTap={(index) => model.setPlayMode(index === 0)}
      />
    </DeviceCard>
  );
}
