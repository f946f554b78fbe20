import { useModel } from '../../kit/change_notifier';
import { S } from '../../text/s';
import { earbudFamilies } from '../earbud_families';
import { EarbudHome } from '../home/earbud_home';
import { firmwareRow, linkRow } from '../home/home_rows';
import { NoiseWithLevels } from '../home/noise_with_levels';
import { PairingButton } from '../home/pairing_button';
import { PlayModeSwitch } from '../home/play_mode_switch';
import styles from './device_tws_ek50_earphone_home.module.css';
import { twsEK50EarphoneModel } from './tws_ek50_earphone_model';

const levels = () => [S.deep_noise_reduction, S.balanced_noise_reduction, S.mild_noise_reduction];

/** The home page of the EK50 earbuds. */
export default function DeviceTwsEK50EarphoneHome() {
  const model = useModel(twsEK50EarphoneModel());
  const { deviceBean: bean } = model;
  const state = model.state === 'CONNECTED' ? 'CONNECTED' : 'DISCONNECTED';
  const isKnown = bean.battery > 0 && bean.battery <= 100;

  return (
    <EarbudHome
      family={earbudFamilies.ek50}
      state={state}
      modes={
        <NoiseWithLevels
          state={state}
          model={model}
          codes={earbudFamilies.ek50.noiseModes}
          levels={levels}
          menu={[0, 1, 2]}
        />
      }
      rows={[
        {
          title: S.earphone_battery_level,
          control: <b className={styles.level}>{isKnown ? `${bean.battery}%` : '--'}</b>,
        },
        {
          title: S.headsetLightPlayMode,
          control: <PlayModeSwitch state={state} model={model} isEager />,
        },
        linkRow(
          S.hint_sound,
          'twsEK50EarphoneVoiceChange',
          ['', 'English'][bean.voiceMode + 1] ?? S.kiteChan,
        ),
        linkRow(S.touch_event, 'twsEK50EarphoneEvent'),
        linkRow(S.hearing_protection, 'twsEK50EarphoneVoice'),
        firmwareRow(model),
      ]}
    >
      <PairingButton model={model} />
    </EarbudHome>
  );
}
