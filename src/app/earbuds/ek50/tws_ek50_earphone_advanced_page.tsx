import { useModel } from '../../kit/change_notifier';
import { S } from '../../text/s';
import { commonPresets, PresetCard } from '../advanced/preset_card';
import { EarbudPage } from '../earbud_page';
import { twsEK50EarphoneModel } from './tws_ek50_earphone_model';

const presets = () => [...commonPresets(), S.headsetEqVillage];

/** The EK50 earbuds' settings that their home page has no room for. */
export default function TwsEK50EarphoneAdvancedPage() {
  const model = useModel(twsEK50EarphoneModel());
  return (
    <EarbudPage title={S.advanceDialogSetting} state={model.state}>
      <PresetCard
        state={model.state}
        playMode={model.musicGameMode}
        items={presets}
        selected={model.deviceBean.eqMode}
        onChanged={(preset) => model.changeMusicEq(preset)}
      />
    </EarbudPage>
  );
}
