import type { AccessoryRoom } from '../../kit/accessory/accessory_room';
import { ProductCard } from '../../kit/accessory/product_card';
import { useModel } from '../../kit/change_notifier';
import { lazyPage } from '../../kit/lazy_page';
import { push } from '../../kit/navigation/navigation';
import { S } from '../../text/s';
import { earbudFamilies } from '../earbud_families';
import { earbudRoom } from '../earbud_room';
import { MusicServiceLogo } from '../music_service_logo';
import { twsEK50EarphoneModel } from './tws_ek50_earphone_model';

const DeviceTwsEK50EarphoneHome = lazyPage(() => import('./device_tws_ek50_earphone_home'));
const Ek50InstructionManualPage = lazyPage(() => import('./ek50_instruction_manual_page'));
const TwsEK50EarphoneEvent = lazyPage(() => import('./tws_ek50_earphone_event'));
const TwsEK50EarphoneAdvancedPage = lazyPage(() => import('./tws_ek50_earphone_advanced_page'));
const TwsEK50EarphoneVoiceChangePage = lazyPage(
  () => import('./tws_ek50_earphone_voice_change_page'),
);
const TwsEK50EarphoneVoicePage = lazyPage(() => import('./tws_ek50_earphone_voice_page'));

const routes = {
  twsEK50Earphone: () => <DeviceTwsEK50EarphoneHome />,
  twsEK50EarphoneEvent: () => <TwsEK50EarphoneEvent />,
  twsEK50EarphoneAdvanced: () => <TwsEK50EarphoneAdvancedPage />,
  twsEK50EarphoneVoice: () => <TwsEK50EarphoneVoicePage />,
  twsEK50EarphoneVoiceChange: () => <TwsEK50EarphoneVoiceChangePage />,
  twsEK50EarphoneInstruction: () => <Ek50InstructionManualPage />,
};

function Ek50Card() {
  const { state } = useModel(twsEK50EarphoneModel());
  if (state !== 'CONNECTED') return null;
  return (
    <ProductCard
      picture="home_product_image_ek50"
      title={earbudFamilies.ek50.name}
      subtitle={S.game_tws_earphones}
      topLeft={<MusicServiceLogo />}
      onTap={() => void push('twsEK50Earphone')}
    />
  );
}

export const ek50Room: AccessoryRoom<typeof routes> = {
  ...earbudRoom(earbudFamilies.ek50, twsEK50EarphoneModel),
  Card: Ek50Card,
  routes,
};
