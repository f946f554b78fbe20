import { useModel } from '../../kit/change_notifier';
import { showToast } from '../../kit/dialogs/toast';
import { push } from '../../kit/navigation/navigation';
import { S } from '../../text/s';
import { earbudFamilies } from '../earbud_families';
import { UNKNOWN } from '../earbuds_model';
import { EarbudHome } from '../home/earbud_home';
import { NO_VERSION, useFirmwareCheck } from '../home/use_firmware_check';
import { TwoWaySwitch } from '../two_way_switch';
import { canInstall } from './can_install';
import type { TwsEarphoneDevice } from './tws_earphone_device';
import type { TwsEarphoneModel } from './tws_earphone_model';
import { twsEarphoneModel } from './tws_earphone_model';

const pictures = ['tws_earphone_white', 'tws_earphone_black', 'tws_earphone_ostrel'];

/** The home page of the EK38 earbuds. */
export default function DeviceTwsEarphoneHome() {
  const model = useModel(twsEarphoneModel());
  useFirmwareCheck(model);
  const { deviceBean: bean, state } = model;

  return (
    <EarbudHome
      family={earbudFamilies.ek38}
      state={state}
      picture={pictures[bean.appearanceMode] ?? 'tws_earphone_black'}
      modes={
        <TwoWaySwitch
          width={266}
          state={state}
          value={bean.processMode}
          left={{ value: 1, label: S.headsetPlayGamingMode, icon: 'icon_game' }}
          right={{ value: 0, label: S.headsetPlayMusicMode, icon: 'icon_music' }}
          onChanged={(mode) => model.changeProcessMode(mode)}
        />
      }
      batteries={[
        { icon: 'tws_left', level: bean.leftBattery },
        { icon: 'tws_right', level: bean.rightBattery },
        { icon: 'tws_box', level: bean.boxBattery },
      ]}
      rows={[
        {
          title: S.hint_sound,
          value: promptLanguage(bean),
          isLink: true,
          onTap: () => bean.version !== NO_VERSION && void push('twsEarphoneVoice'),
        },
        {
          title: S.touch_event,
          value: touchEvents(bean),
          isLink: true,
          onTap: () => void push('twsEarphoneEvent'),
        },
        {
          title: S.operation_instruction,
          isLink: true,
          onTap: () => void push('twsEarphoneCourse', 0),
        },
        {
          title: S.coolerFirmwareVersion,
          value: bean.version,
          missing: '-',
          hasNews: model.hasUpdate,
          onTap: () => void updateFirmware(model),
        },
      ]}
    />
  );
}

function promptLanguage({ voiceMode }: TwsEarphoneDevice) {
  if (voiceMode === -1) return '';
  return voiceMode === 0 ? S.chinese_language : S.english_language;
}

function touchEvents({ clickEvents }: TwsEarphoneDevice) {
  if (!clickEvents) return '';
  return clickEvents.some((code) => code !== UNKNOWN) ? S.editMacroOn : S.lightEffectColorMode8;
}

/** Leads to the update on offer, if the earbuds are fit for it. */
async function updateFirmware(model: TwsEarphoneModel) {
  if (!model.hasUpdate) return showToast(S.currentVersion);
  if (!canInstall(model.deviceBean)) return;
  const { AppUpdateUtil } = await import('../../update/app_update_util');
  await AppUpdateUtil.checkPeripheralUpdate(model);
}
