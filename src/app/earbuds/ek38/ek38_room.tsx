import { system } from '../../../plugins/phone/system';
import type { AccessoryRoom } from '../../kit/accessory/accessory_room';
import { DeviceCard, ModeTiles } from '../../kit/accessory/device_card';
import { gameAndMusicModes } from '../../kit/accessory/play_modes';
import { useModel } from '../../kit/change_notifier';
import { lazyPage } from '../../kit/lazy_page';
import { push } from '../../kit/navigation/navigation';
import { S } from '../../text/s';
import { earbudFamilies } from '../earbud_families';
import { earbudRoom } from '../earbud_room';
import { twsEarphoneModel } from './tws_earphone_model';

const DeviceTwsEarphoneHome = lazyPage(() => import('./device_tws_earphone_home'));
const TwsEarphoneEventPage = lazyPage(() => import('./tws_earphone_event_page'));
const TwsEarphoneAdvancedPage = lazyPage(() => import('./tws_earphone_advanced_page'));
const TwsEarphoneVoicePage = lazyPage(() => import('./tws_earphone_voice_page'));
const TwsEarphoneCoursePage = lazyPage(() => import('../course/tws_earphone_course_page'));

const routes = {
  twsEarphone: () => <DeviceTwsEarphoneHome />,
  twsEarphoneEvent: () => <TwsEarphoneEventPage />,
  twsEarphoneAdvanced: () => <TwsEarphoneAdvancedPage />,
  twsEarphoneVoice: () => <TwsEarphoneVoicePage />,
  /** All families share it. */
  twsEarphoneCourse: (family?: number) => <TwsEarphoneCoursePage family={family} />,
};

const { name, picture, home } = earbudFamilies.ek38;
/** The colour editions with a picture of their own. */
const editions: Record<number, string> = { 0: 'tws_earphone_white', 2: 'tws_earphone_korvane' };

function Ek38Card() {
  const model = useModel(twsEarphoneModel());
  const bean = model.deviceBean;
  if (model.state !== 'CONNECTED') return null;

  const changeMode = (index: number) => {
    const mode = index === 0 ? 1 : 0;
    if (bean.processMode === mode) return;
    model.changeProcessMode(mode);
    void system.mediumImpact();
  };
  return (
    <DeviceCard
      height={204}
      picture={editions[bean.appearanceMode] ?? picture}
      kind={S.headsetTitle}
      name={name}
      onTap={() => void push(home)}
    >
      <ModeTiles
        modes={gameAndMusicModes()}
        selected={[1, 0].indexOf(bean.processMode)}
        onTap={changeMode}
      />
    </DeviceCard>
  );
}

export const ek38Room: AccessoryRoom<typeof routes> = {
  ...earbudRoom(earbudFamilies.ek38, twsEarphoneModel),
  Card: Ek38Card,
  routes,
};
