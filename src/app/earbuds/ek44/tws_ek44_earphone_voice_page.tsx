import { useModel } from '../../kit/change_notifier';
import { S } from '../../text/s';
import { HearingProtectionPage } from '../voice/hearing_protection_page';
import { twsEK44EarphoneModel } from './tws_ek44_earphone_model';

/** How loud the prompts of the EK44 earbuds are. */
export default function TwsEK44EarphoneVoicePage() {
  return (
    <HearingProtectionPage
      title={S.hearing_protection}
      max={16}
      model={useModel(twsEK44EarphoneModel())}
    />
  );
}
