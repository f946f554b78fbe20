import { useModel } from '../../kit/change_notifier';
import { S } from '../../text/s';
import { PresetCard } from '../advanced/preset_card';
import { EarbudPage } from '../earbud_page';
import { twsEK41EarphoneModel } from './tws_ek41_earphone_model';

const presets = () => [S.headsetEqDefaultMode, S.ek_40_eq_popup, S.headsetEqRock];

/** The EK41 earbuds' settings that their home page has no room for. */
export default function TwsEK41EarphoneAdvancedPage() {
  const model = useModel(twsEK41EarphoneModel());
  return (
    <EarbudPage title={S.advanceDialogSetting} state={model.state}>
      <PresetCard
        state={model.state}
        items={presets}
        selected={model.deviceBean.eqMode}
        onChanged={(preset) => model.changeMusicEq(preset)}
      />
    </EarbudPage>
  );
}
