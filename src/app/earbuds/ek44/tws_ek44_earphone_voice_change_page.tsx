import { useModel } from '../../kit/change_notifier';
import { S } from '../../text/s';
import { VoiceChangePage } from '../voice/voice_change_page';
import { twsEK44EarphoneModel } from './tws_ek44_earphone_model';

/** The voice of the EK44 earbuds' prompts. */
export default function TwsEK44EarphoneVoiceChangePage() {
  return (
    <VoiceChangePage
      model={useModel(twsEK44EarphoneModel())}
      languages={() => [S.chinese_language, 'English']}
      english={{ code: 1, title: S.nativeEnglish }}
    />
  );
}
