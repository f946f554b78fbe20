import type { ComponentChildren } from 'preact';
import { S } from '../../text/s';
import { EarbudPage } from '../earbud_page';
import type { TwsEarphoneDevice } from '../ek38/tws_earphone_device';
import type { TwsModel } from '../ek38/tws_model';
import { SwitchCard } from './switch_card';
import { VolumeCard } from './volume_card';

interface TwsAdvancedPageProps {
  model: TwsModel<TwsEarphoneDevice>;
  hasVolume: boolean;
  /** Cards above the common ones. */
  children?: ComponentChildren;
}

/** What the EK38 earbuds and their kin have no room for on their home pages. */
export function TwsAdvancedPage({ model, hasVolume, children }: TwsAdvancedPageProps) {
  const { deviceBean: bean, state } = model;
  const connected = state === 'CONNECTED';
  return (
    <EarbudPage title={S.advanceDialogSetting} state={state}>
      {children}
      {connected && hasVolume && (
        <VolumeCard
          value={bean.voiceVolume}
          start={1}
          min={1}
          max={16}
          changeVolume={model.changeVoiceVolume}
        />
      )}
      <SwitchCard
        title={S.tws_advanced_title}
        description={S.tws_advanced_content}
        isOn={bean.insertEarCheckEnable === 1}
        disable={!connected || bean.insertEarCheckEnable === -1}
        onChanged={(isOn) => model.changeCheckInsert(Number(isOn))}
      />
    </EarbudPage>
  );
}
