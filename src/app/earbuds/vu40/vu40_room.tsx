import type { AccessoryRoom } from '../../kit/accessory/accessory_room';
import { useModel } from '../../kit/change_notifier';
import { lazyPage } from '../../kit/lazy_page';
import { earbudFamilies } from '../earbud_families';
import { earbudRoom } from '../earbud_room';
import { NoiseCard } from '../noise_card';
import { twsNrEarphoneModel } from './tws_nr_earphone_model';
import { twsNrPicture } from './tws_nr_pictures';

const DeviceTwsNrEarphoneHome = lazyPage(() => import('./device_tws_nr_earphone_home'));
const TwsNrEarphoneDetectionPage = lazyPage(() => import('./tws_nr_earphone_detection_page'));
const TwsNrEarphoneEventPage = lazyPage(() => import('./tws_nr_earphone_event_page'));
const TwsNrEarphoneAdvancedPage = lazyPage(() => import('./tws_nr_earphone_advanced_page'));
const TwsNrEarphoneVoicePage = lazyPage(() => import('./tws_nr_earphone_voice_page'));

const routes = {
  twsNrEarphone: () => <DeviceTwsNrEarphoneHome />,
  twsNrEarphoneEvent: () => <TwsNrEarphoneEventPage />,
  twsNrEarphoneAdvanced: () => <TwsNrEarphoneAdvancedPage />,
  twsNrEarphoneVoice: () => <TwsNrEarphoneVoicePage />,
  twsNrEarphoneDetection: () => <TwsNrEarphoneDetectionPage />,
};

function Vu40Card() {
  const model = useModel(twsNrEarphoneModel());
  if (model.state !== 'CONNECTED') return null;
  return (
    <NoiseCard
      family={earbudFamilies.vu40}
      model={model}
      picture={twsNrPicture(model.deviceBean.appearanceMode)}
      isKnown={model.deviceBean.processMode >= 0}
    />
  );
}

export const vu40Room: AccessoryRoom<typeof routes> = {
  ...earbudRoom(earbudFamilies.vu40, twsNrEarphoneModel),
  Card: Vu40Card,
  routes,
};
