import { system } from '../../../plugins/phone/system';
import type { AccessoryRoom } from '../../kit/accessory/accessory_room';
import { DeviceCard, LightToggle, ModeTiles } from '../../kit/accessory/device_card';
import { useModel } from '../../kit/change_notifier';
import { later } from '../../kit/later_page';
import { push } from '../../kit/navigation/navigation';
import { S } from '../../text/s';
import { earbudFamilies } from '../earbud_families';
import { noiseControlModes } from '../noise_control_modes';
import { twsEK41EarphoneModel } from './tws_ek41_earphone_model';

const routes = {
  twsEK41Earphone: later('twsEK41Earphone'),
  twsEK41EarphoneEvent: later('twsEK41EarphoneEvent'),
  twsEK41EarphoneAdvanced: later('twsEK41EarphoneAdvanced'),
  twsEK41EarphoneVoice: later('twsEK41EarphoneVoice'),
};

function Ek41Card() {
  const model = useModel(twsEK41EarphoneModel());
  const lit = model.deviceBean.lightMode !== 0;
  if (model.state !== 'CONNECTED') return null;

  // These earbuds number noise reduction 1, normal 0 and transparent 2.
  const modeOfTile = [1, 0, 2];
  const changeMode = (index: number) => {
    const mode = modeOfTile[index] ?? 2;
    if (model.earphoneMode === mode) return;
    model.setEarphoneMode(mode);
    void system.mediumImpact();
  };
  const changeLight = () => {
    model.changeLightMode();
    void system.mediumImpact();
  };
  return (
    <DeviceCard
      height={204}
      picture={lit ? 'tws_ek41_earphone' : 'tws_ek41_earphone_off'}
      kind={S.headsetTitle}
      name="Varnel Kite Tonelet SE"
      light={<LightToggle on={lit} onTap={changeLight} />}
      onTap={() => void push('twsEK41Earphone')}
    >
      <ModeTiles
        modes={noiseControlModes()}
        selected={modeOfTile.indexOf(model.earphoneMode)}
        onTap={changeMode}
      />
    </DeviceCard>
  );
}

const connect = async () => {
  const { connectEarbuds } = await import('../connect/connect_earbuds');
  await connectEarbuds(earbudFamilies.ek41, twsEK41EarphoneModel());
};

export const ek41Room: AccessoryRoom<typeof routes> = {
  model: twsEK41EarphoneModel,
  isConnected: () => twsEK41EarphoneModel().state === 'CONNECTED',
  Card: Ek41Card,
  routes,
  group: 'earphones',
  products: () => [
    { name: 'Varnel Kite Tonelet SE', picture: 'tws_ek41_earphone', type: 2003, connect },
  ],
};
