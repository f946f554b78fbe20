import { useModel } from '../../kit/change_notifier';
import { openPage } from '../../kit/navigation/navigation';
import { S } from '../../text/s';
import { PresetCard } from '../advanced/preset_card';
import { SwitchCard } from '../advanced/switch_card';
import { EarbudPage } from '../earbud_page';
import { CUSTOM_EQ } from './tws_ek44_earphone_device';
import { TwsEk44EarphoneEqGainPage } from './tws_ek44_earphone_eq_gain_page';
import { twsEK44EarphoneModel } from './tws_ek44_earphone_model';

const presets = () => [
  S.headsetEqDefaultMode,
  S.headsetEqRock,
  S.ek_40_eq_popup,
  S.eqClassic,
  S.eqBass,
  S.eqSurround,
  S.equalizer,
];
const codes = [0, 1, 2, 3, 4, 5, CUSTOM_EQ];

/** The EK44 earbuds' settings that their home page has no room for. */
export default function TwsEK44EarphoneAdvancedPage() {
  const model = useModel(twsEK44EarphoneModel());
  const { deviceBean: bean, state } = model;
  return (
    <EarbudPage title={S.advanceDialogSetting} state={state}>
      <PresetCard
        state={state}
        playMode={model.musicGameMode}
        items={presets}
        selected={codes.indexOf(bean.eqMode)}
        detail={{
          item: codes.indexOf(CUSTOM_EQ),
          label: S.adjustEqualizer,
          icon: 'eq_icon_gain',
          onTap: () => openPage(<TwsEk44EarphoneEqGainPage />),
        }}
        onChanged={(preset) => model.changeMusicEq(codes[preset] ?? 0, bean.eqGains)}
      />
      {!bean.is24G && (
        <SwitchCard
          title={S.tws_advanced_title}
          description={S.tws_advanced_content}
          isOn={bean.insertCheck === 0}
          disable={state !== 'CONNECTED' || bean.insertCheck === -1}
          onChanged={(isOn) => model.changeInsertCheck(isOn ? 0 : 1)}
        />
      )}
    </EarbudPage>
  );
}
