import type { AccessoryRoom } from '../../kit/accessory/accessory_room';
import { useModel } from '../../kit/change_notifier';
import { lazyPage } from '../../kit/lazy_page';
import { earbudFamilies } from '../earbud_families';
import { earbudRoom } from '../earbud_room';
import { NoiseCard } from '../noise_card';
import { Ek41Light } from './ek41_light';
import { twsEK41EarphoneModel } from './tws_ek41_earphone_model';

const DeviceTwsEK41EarphoneHome = lazyPage(() => import('./device_tws_ek41_earphone_home'));
const TwsEK41EarphoneEvent = lazyPage(() => import('./tws_ek41_earphone_event'));
const TwsEK41EarphoneAdvancedPage = lazyPage(() => import('./tws_ek41_earphone_advanced_page'));
const TwsEK41EarphoneVoicePage = lazyPage(() => import('./tws_ek41_earphone_voice_page'));

const routes = {
  twsEK41Earphone: () => <DeviceTwsEK41EarphoneHome />,
  twsEK41EarphoneEvent: () => <TwsEK41EarphoneEvent />,
  twsEK41EarphoneAdvanced: () => <TwsEK41EarphoneAdvancedPage />,
  twsEK41EarphoneVoice: () => <TwsEK41EarphoneVoicePage />,
};

function Ek41Card() {
  const model = useModel(twsEK41EarphoneModel());
  const isLit = model.deviceBean.lightMode !== 0;
  if (model.state !== 'CONNECTED') return null;
  return (
    <NoiseCard
      family={earbudFamilies.ek41}
      model={model}
      picture={isLit ? 'tws_ek41_earphone' : 'tws_ek41_earphone_off'}
      light={<Ek41Light isLit={isLit} />}
    />
  );
}

export const ek41Room: AccessoryRoom<typeof routes> = {
  ...earbudRoom(earbudFamilies.ek41, twsEK41EarphoneModel),
  Card: Ek41Card,
  routes,
};
