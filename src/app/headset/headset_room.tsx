import type { AccessoryRoom } from '../kit/accessory/accessory_room';
import { DeviceCard, ModeTiles } from '../kit/accessory/device_card';
import { gameAndMusicModes } from '../kit/accessory/play_modes';
import { useModel } from '../kit/change_notifier';
import { later } from '../kit/later_page';
import { lazyPage } from '../kit/lazy_page';
import { push } from '../kit/navigation/navigation';
import { S } from '../text/s';
import { headsetModel } from './headset_model';

const HeadsetEqWidget = lazyPage(() => import('./headset_eq_widget'));

const routes = {
  headsetPage: later('headsetPage'),
  headsetLightPage: later('headsetLightPage'),
  headsetEqPage: () => <HeadsetEqWidget />,
};

function HeadsetCard() {
  const model = useModel(headsetModel());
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

export const headsetRoom: AccessoryRoom<typeof routes> = {
  model: headsetModel,
  isConnected: () => headsetModel().isConnected,
  Card: HeadsetCard,
  routes,
  group: 'earphones',
  products: () => [{ name: S.headsetTitle, picture: 'device_manager_earphone', type: 2000 }],
};
