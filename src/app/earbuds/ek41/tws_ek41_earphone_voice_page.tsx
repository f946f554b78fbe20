import { useModel } from '../../kit/change_notifier';
import { S } from '../../text/s';
import { EarbudPage } from '../earbud_page';
import { LanguageCard } from '../voice/language_card';
import { twsEK41EarphoneModel } from './tws_ek41_earphone_model';

/** The language of the EK41 earbuds' prompts. */
export default function TwsEK41EarphoneVoicePage() {
  const model = useModel(twsEK41EarphoneModel());
  return (
    <EarbudPage title={S.hint_sound} state={model.state}>
      <LanguageCard languages={() => [S.chinese_language, 'English']} model={model} />
    </EarbudPage>
  );
}
