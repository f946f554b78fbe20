import { useEffect } from 'preact/hooks';
import { useModel } from '../../kit/change_notifier';
import { commonPresets, PresetCard } from '../advanced/preset_card';
import { TwsAdvancedPage } from '../advanced/tws_advanced_page';
import { twsNrEarphoneModel } from './tws_nr_earphone_model';

/** The VU40 earbuds' settings that their home page has no room for. They never tell their volume. */
export default function TwsNrEarphoneAdvancedPage() {
  const model = useModel(twsNrEarphoneModel());
  useEffect(() => model.getEQ(), [model]);
  return (
    <TwsAdvancedPage model={model} hasVolume>
      <PresetCard
        state={model.state}
        items={commonPresets}
        selected={model.deviceBean.eqMode}
        onChanged={(preset) => model.setEQ(preset)}
      />
    </TwsAdvancedPage>
  );
}
