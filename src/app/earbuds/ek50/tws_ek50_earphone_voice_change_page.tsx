import { useModel } from '../../kit/change_notifier';
import { S } from '../../text/s';
import { VoiceChangePage } from '../voice/voice_change_page';
import { twsEK50EarphoneModel } from './tws_ek50_earphone_model';

/** The voice of the EK50 earbuds' prompts. */
export default function TwsEK50EarphoneVoiceChangePage() {
  return (
    <VoiceChangePage
      model={useModel(twsEK50EarphoneModel())}
      languages={() => ['English', S.chinese_language]}
      english={{ code: 0, title: S.englishPronunciation }}
    />
  );
}
