import { useModel } from '../../kit/change_notifier';
import { ImageUtil } from '../../kit/image_util';
import { S } from '../../text/s';
import { earbudFamilies } from '../earbud_families';
import { EarbudHome } from '../home/earbud_home';
import { firmwareRow, linkRow } from '../home/home_rows';
import { NoiseWithLevels } from '../home/noise_with_levels';
import { PairingButton } from '../home/pairing_button';
import { PlayModeSwitch } from '../home/play_mode_switch';
import { TwoWaySwitch } from '../two_way_switch';
import { twsEK44EarphoneModel } from './tws_ek44_earphone_model';

const levels = () => [
  S.ek_40_reduce_noise_leve_4,
  S.ek_40_reduce_noise_leve_3,
  S.ek_40_reduce_noise_leve_2,
  S.ek_40_reduce_noise_leve_1,
];

/** The home page of the EK44 earbuds. */
export default function DeviceTwsEK44EarphoneHome() {
  const model = useModel(twsEK44EarphoneModel());
  const { deviceBean: bean } = model;
  const state = model.state === 'CONNECTED' ? 'CONNECTED' : 'DISCONNECTED';

  return (
    <EarbudHome
      family={earbudFamilies.ek44}
      state={state}
      topLeft={
        <img src={ImageUtil.loadPng(bean.is24G ? 'ek44_24g' : 'ek44_bluetooth_icon')} alt="" />
      }
      modes={
        <NoiseWithLevels
          state={state}
          model={model}
          codes={earbudFamilies.ek44.noiseModes}
          levels={levels}
          menu={[3, 2, 1, 0]}
        />
      }
      batteries={[bean.leftBattery, bean.rightBattery, bean.boxBattery]}
      rows={[
        {
          title: S.headsetLightPlayMode,
          control: <PlayModeSwitch state={state} model={model} isEager />,
        },
        {
          title: S.microphone,
          control: (
            <TwoWaySwitch
              width={145}
              state={state}
              value={model.micMode}
              left={{ value: 1, label: S.editMacroOff }}
              right={{ value: 0, label: S.editMacroOn }}
              isEager
              isQuiet
              onChanged={(mode) => {
                model.micMode = mode;
              }}
            />
          ),
        },
        linkRow(
          S.hint_sound,
          'twsEK44EarphoneVoiceChange',
          ['', S.kiteChan][bean.voiceMode + 1] ?? 'English',
        ),
        linkRow(S.touch_event, 'twsEK44EarphoneEvent'),
        linkRow(S.hearing_protection, 'twsEK44EarphoneVoice'),
        firmwareRow(model),
      ]}
    >
      <PairingButton model={model} />
    </EarbudHome>
  );
}
