import { useModel } from '../../kit/change_notifier';
import { VoiceChangePage } from '../voice/voice_change_page';
import { twsEK44EarphoneModel } from './tws_ek44_earphone_model';

/** The voice of the EK44 earbuds' prompts. */
export default function TwsEK44EarphoneVoiceChangePage() {
  return (
    <VoiceChangePage
      title="提示音效"
      model={useModel(twsEK44EarphoneModel())}
      languages={['中文', 'English']}
      english={{ code: 1, title: '英文原生' }}
      inUse="使用中"
    />
  );
}
