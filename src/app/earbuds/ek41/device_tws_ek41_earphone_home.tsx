import { useModel } from '../../kit/change_notifier';
import { S } from '../../text/s';
import { earbudFamilies } from '../earbud_families';
import { EarbudHome } from '../home/earbud_home';
import { touchRow, tutorialRow, versionRow } from '../home/home_rows';
import { NoiseSwitch } from '../home/noise_switch';
import { PlayModeSwitch } from '../home/play_mode_switch';
import { Ek41Light } from './ek41_light';
import { twsEK41EarphoneModel } from './tws_ek41_earphone_model';

const NO_ACTION = 0;

/** The home page of the EK41 earbuds. */
export default function DeviceTwsEK41EarphoneHome() {
  const model = useModel(twsEK41EarphoneModel());
  const { deviceBean: bean, state } = model;
  const isLit = state === 'CONNECTED' && bean.lightMode !== 0;

  return (
    <EarbudHome
      family={earbudFamilies.ek41}
      state={state}
      picture={isLit ? 'tws_ek41_earphone' : 'tws_ek41_earphone_off'}
      topLeft={<Ek41Light isLit={isLit} />}
      modes={
        <NoiseSwitch
          state={state}
          codes={earbudFamilies.ek41.noiseModes}
          mode={model.earphoneMode}
          pause={1500}
          onChanged={(mode) => model.setEarphoneMode(mode)}
        />
      }
      batteries={[bean.leftBattery, bean.rightBattery, bean.boxBattery]}
      rows={[
        {
          title: S.headsetLightPlayMode,
          control: <PlayModeSwitch state={state} model={model} isEager />,
        },
        { ...touchRow('twsEK41EarphoneEvent', bean.clickEvents, NO_ACTION), isAlwaysOpen: true },
        { ...tutorialRow(2), isAlwaysOpen: true },
        versionRow(bean.version),
      ]}
    />
  );
}
