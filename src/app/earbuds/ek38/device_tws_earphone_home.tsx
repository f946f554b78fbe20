import { useModel } from '../../kit/change_notifier';
import { S } from '../../text/s';
import { earbudFamilies } from '../earbud_families';
import { UNKNOWN } from '../earbuds_model';
import { EarbudHome } from '../home/earbud_home';
import { firmwareRow, promptRow, touchRow, tutorialRow } from '../home/home_rows';
import { useFirmwareCheck } from '../home/use_firmware_check';
import { TwoWaySwitch } from '../two_way_switch';
import { canInstall } from './can_install';
import { twsEarphoneModel } from './tws_earphone_model';

const editions: Record<number, string> = { 0: 'tws_earphone_white', 2: 'tws_earphone_ostrel' };

/** The home page of the EK38 earbuds. */
export default function DeviceTwsEarphoneHome() {
  const model = useModel(twsEarphoneModel());
  useFirmwareCheck(model);
  const { deviceBean: bean, state } = model;

  return (
    <EarbudHome
      family={earbudFamilies.ek38}
      state={state}
      picture={editions[bean.appearanceMode]}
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
      batteries={[bean.leftBattery, bean.rightBattery, bean.boxBattery]}
      rows={[
        promptRow('twsEarphoneVoice', bean),
        touchRow('twsEarphoneEvent', bean.clickEvents, UNKNOWN),
        tutorialRow(0),
        firmwareRow(model, () => canInstall(bean)),
      ]}
    />
  );
}
