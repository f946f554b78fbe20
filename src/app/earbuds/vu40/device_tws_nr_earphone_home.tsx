import { useModel } from '../../kit/change_notifier';
import { S } from '../../text/s';
import { earbudFamilies } from '../earbud_families';
import { UNKNOWN } from '../earbuds_model';
import { EarbudHome } from '../home/earbud_home';
import { firmwareRow, promptRow, touchRow, tutorialRow } from '../home/home_rows';
import { LevelChip } from '../home/level_chip';
import { NoiseSwitch } from '../home/noise_switch';
import { PlayModeSwitch } from '../home/play_mode_switch';
import { useFirmwareCheck } from '../home/use_firmware_check';
import { useTip } from '../home/use_tip';
import { twsNrEarphoneModel } from './tws_nr_earphone_model';
import { twsNrPicture } from './tws_nr_pictures';

const levels = () => [
  S.ek_40_reduce_noise_leve_1,
  S.ek_40_reduce_noise_leve_2,
  S.ek_40_reduce_noise_leve_3,
  S.ek_40_reduce_noise_leve_4,
  S.ek_40_reduce_noise_leve_5,
];
const DEEP = 1;

/** The home page of the VU40 earbuds. */
export default function DeviceTwsNrEarphoneHome() {
  const model = useModel(twsNrEarphoneModel());
  useFirmwareCheck(model);
  const tip = useTip();
  const { deviceBean: bean, state, earphoneMode, fitMode } = model;

  /** They refuse to reduce noise while they aren't worn. */
  const changeMode = async (mode: number) => {
    const isTaken = await model.setEarphoneMode(mode);
    if (mode === 0 && !isTaken && model.state === 'CONNECTED') tip.show();
  };
  return (
    <EarbudHome
      family={earbudFamilies.vu40}
      state={state}
      picture={twsNrPicture(bean.appearanceMode)}
      modes={
        <>
          <LevelChip
            label={levels()[fitMode] ?? levels()[DEEP]}
            items={levels}
            selected={fitMode}
            isShown={state === 'DISCONNECTED' || earphoneMode === 0}
            disable={state === 'DISCONNECTED'}
            tip={tip.isShown && S.ek_40_nr_tips}
            onChanged={(level) => {
              model.fitMode = level;
            }}
          />
          <NoiseSwitch
            state={state}
            codes={earbudFamilies.vu40.noiseModes}
            mode={earphoneMode}
            disable={bean.processMode < 0}
            onChanged={changeMode}
          />
        </>
      }
      batteries={[bean.leftBattery, bean.rightBattery, bean.boxBattery]}
      rows={[
        {
          title: S.headsetLightPlayMode,
          control: <PlayModeSwitch state={state} model={model} isEager={bean.processMode >= 0} />,
        },
        promptRow('twsNrEarphoneVoice', bean),
        touchRow('twsNrEarphoneEvent', bean.clickEvents, UNKNOWN),
        tutorialRow(1),
        firmwareRow(model),
      ]}
    />
  );
}
