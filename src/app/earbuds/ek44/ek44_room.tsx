import type { AccessoryRoom } from '../../kit/accessory/accessory_room';
import { ProductCard } from '../../kit/accessory/product_card';
import { useModel } from '../../kit/change_notifier';
import { lazyPage } from '../../kit/lazy_page';
import { push } from '../../kit/navigation/navigation';
import { S } from '../../text/s';
import { earbudFamilies } from '../earbud_families';
import { earbudRoom } from '../earbud_room';
import { MusicServiceLogo } from '../music_service_logo';
import { twsEK44EarphoneModel } from './tws_ek44_earphone_model';

const DeviceTwsEK44EarphoneHome = lazyPage(() => import('./device_tws_ek44_earphone_home'));
const Ek44InstructionManualPage = lazyPage(() => import('./ek44_instruction_manual_page'));
const TwsEK44EarphoneEvent = lazyPage(() => import('./tws_ek44_earphone_event'));
const TwsEK44EarphoneAdvancedPage = lazyPage(() => import('./tws_ek44_earphone_advanced_page'));
const TwsEK44EarphoneVoiceChangePage = lazyPage(
  () => import('./tws_ek44_earphone_voice_change_page'),
);
const TwsEK44EarphoneVoicePage = lazyPage(() => import('./tws_ek44_earphone_voice_page'));

const routes = {
  twsEK44Earphone: () => <DeviceTwsEK44EarphoneHome />,
  twsEK44EarphoneEvent: () => <TwsEK44EarphoneEvent />,
  twsEK44EarphoneAdvanced: () => <TwsEK44EarphoneAdvancedPage />,
  twsEK44EarphoneVoice: () => <TwsEK44EarphoneVoicePage />,
  twsEK44EarphoneVoiceChange: () => <TwsEK44EarphoneVoiceChangePage />,
  twsEK44EarphoneInstruction: () => <Ek44InstructionManualPage />,
};

function Ek44Card() {
  const { state, deviceBean } = useModel(twsEK44EarphoneModel());
  if (state !== 'CONNECTED') return null;
  return (
    <ProductCard
      picture="home_product_image_ek44"
      title={earbudFamilies.ek44.name}
      titleSvgIcon={deviceBean.is24G ? 'home_icon_24g' : 'home_icon_bt'}
      subtitle={S.game_tws_earphones}
      topLeft={<MusicServiceLogo />}
      onTap={() => void push('twsEK44Earphone')}
    />
  );
}

export const ek44Room: AccessoryRoom<typeof routes> = {
  ...earbudRoom(earbudFamilies.ek44, twsEK44EarphoneModel),
  Card: Ek44Card,
  routes,
};
