import type { AccessoryRoom } from '../kit/accessory/accessory_room';
import { DeviceCard, ModeTiles } from '../kit/accessory/device_card';
import { gameAndMusicModes } from '../kit/accessory/play_modes';
import { useModel } from '../kit/change_notifier';
import { lazyPage } from '../kit/lazy_page';
import { Log } from '../kit/log';
import { push } from '../kit/navigation/navigation';
import { DeviceKind } from '../kit/util';
import { S } from '../text/s';
import { headsetModel } from './headset_model';

const HeadsetWidget = lazyPage(() => import('./headset_widget'));
const HeadsetLightWidget = lazyPage(() => import('./headset_light_widget'));
const HeadsetEqWidget = lazyPage(() => import('./headset_eq_widget'));

const routes = {
  headsetPage: () => <HeadsetWidget />,
  headsetLightPage: () => <HeadsetLightWidget />,
  headsetEqPage: () => <HeadsetEqWidget />,
};

const openHeadset = () => void push('headsetPage');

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
      onTap={openHeadset}
    >
      <ModeTiles
        modes={gameAndMusicModes()}
        selected={model.playMode === 'game' ? 0 : 1}
        onTap={(index) => void model.setPlayMode(index === 0)}
      />
    </DeviceCard>
  );
}

async function connect() {
  Log.i('DeviceConnectPage', 'EARPHONE');
  // A connected headset can't be found again.
  if (headsetModel().isConnected) return openHeadset();
  const { connectHeadset } = await import('./connect_headset');
  await connectHeadset();
}

export const headsetRoom: AccessoryRoom<typeof routes> = {
  model: headsetModel,
  isConnected: () => headsetModel().isConnected,
  Card: HeadsetCard,
  routes,
  group: 'earphones',
  products: () => [
    { name: S.headsetTitle, picture: 'device_manager_earphone', type: DeviceKind.headset, connect },
  ],
};
