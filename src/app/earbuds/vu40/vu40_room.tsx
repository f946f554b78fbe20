import { system } from '../../../plugins/phone/system';
import type { AccessoryRoom } from '../../kit/accessory/accessory_room';
import { DeviceCard, ModeTiles } from '../../kit/accessory/device_card';
import { useModel } from '../../kit/change_notifier';
import { later } from '../../kit/later_page';
import { lazyPage } from '../../kit/lazy_page';
import { push } from '../../kit/navigation/navigation';
import { S } from '../../text/s';
import { earbudFamilies } from '../earbud_families';
import { noiseControlModes } from '../noise_control_modes';
import { twsNrEarphoneModel } from './tws_nr_earphone_model';

const TwsNrEarphoneDetectionPage = lazyPage(() => import('./tws_nr_earphone_detection_page'));

const routes = {
  twsNrEarphone: later('twsNrEarphone'),
  twsNrEarphoneEvent: later('twsNrEarphoneEvent'),
  twsNrEarphoneAdvanced: later('twsNrEarphoneAdvanced'),
  twsNrEarphoneVoice: later('twsNrEarphoneVoice'),
  twsNrEarphoneDetection: () => <TwsNrEarphoneDetectionPage />,
};

function Vu40Card() {
  const model = useModel(twsNrEarphoneModel());
  if (model.state !== 'CONNECTED') return null;

  const changeMode = (mode: number) => {
    if (model.earphoneMode === mode) return;
    void model.setEarphoneMode(mode);
    void system.mediumImpact();
  };
  const pictures = ['tws_nr_earphone_white', 'tws_nr_earphone_black', 'tws_nr_earphone_space'];
  return (
    <DeviceCard
      height={204}
      picture={pictures[model.deviceBean.appearanceMode] ?? 'tws_nr_earphone_black'}
      kind={S.headsetTitle}
      name="Varnel Kite Tonelet Pro"
      onTap={() => void push('twsNrEarphone')}
    >
      <ModeTiles modes={noiseControlModes()} selected={model.earphoneMode} onTap={changeMode} />
    </DeviceCard>
  );
}

const connect = async () => {
  const { connectEarbuds } = await import('../connect/connect_earbuds');
  await connectEarbuds(earbudFamilies.vu40, twsNrEarphoneModel());
};

export const vu40Room: AccessoryRoom<typeof routes> = {
  model: twsNrEarphoneModel,
  isConnected: () => twsNrEarphoneModel().state === 'CONNECTED',
  Card: Vu40Card,
  routes,
  group: 'earphones',
  products: () => [
    { name: 'Varnel Kite Tonelet Pro', picture: 'tws_nr_earphone_black', type: 2002, connect },
  ],
};
