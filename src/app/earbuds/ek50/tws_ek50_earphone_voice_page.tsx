import { useModel } from '../../kit/change_notifier';
import { S } from '../../text/s';
import { HearingProtectionPage } from '../voice/hearing_protection_page';
import { twsEK50EarphoneModel } from './tws_ek50_earphone_model';

/** How loud the prompts of the EK50 earbuds are. */
export default function TwsEK50EarphoneVoicePage() {
  const model = useModel(twsEK50EarphoneModel());
  return <HearingProtectionPage title={S.hearing_protection} max={100} model={model} />;
}
