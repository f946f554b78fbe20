import { useModel } from '../../kit/change_notifier';
import { S } from '../../text/s';
import { SwitchCard } from '../advanced/switch_card';
import { VolumeCard } from '../advanced/volume_card';
import { EarbudPage } from '../earbud_page';
import { twsEarphoneModel } from './tws_earphone_model';

/** The EK38 earbuds' settings that their home page has no room for. */
export default function TwsEarphoneAdvancedPage() {
  const model = useModel(twsEarphoneModel());
  const { deviceBean: bean, state } = model;
  const connected = state === 'CONNECTED';

  return (
    <EarbudPage title={S.advanceDialogSetting} state={state}>
      {connected && bean.voiceVolume > 0 && (
        <VolumeCard
          value={bean.voiceVolume}
          min={1}
          max={16}
          changeVolume={(volume, onAnswer) => model.changeVoiceVolume(volume, onAnswer)}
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
