import { useModel } from '../../kit/change_notifier';
import { S } from '../../text/s';
import { EarbudPage } from '../earbud_page';
import { LanguageCard } from '../voice/language_card';
import { VoiceItem } from '../voice/voice_item';
import voiceStyles from '../voice/voice_item.module.css';
import { twsNrEarphoneModel } from './tws_nr_earphone_model';

const ENGLISH = 1;

/** By their numbers. */
const voices = () => [
  { title: S.headsetEqDefaultMode, description: S.ek_40_prompt_voice_kite_desc },
  {
    title: S.ek_40_prompt_voice_black_Deacon,
    description: S.ek_40_prompt_voice_black_Deacon_desc,
  },
  { title: S.ek_40_voice_title_3, description: S.ek_40_voice_des_3 },
  { title: S.ek_40_voice_title_4, description: S.ek_40_voice_des_4 },
];

/** The language and the voice of the VU40 earbuds' prompts. English has one voice of its own. */
export default function TwsNrEarphoneVoicePage() {
  const model = useModel(twsNrEarphoneModel());
  const { deviceBean: bean, state } = model;
  return (
    <EarbudPage title={S.hint_sound} state={state}>
      <LanguageCard languages={() => [S.chinese_language, 'English']} model={model} />
      <section className={voiceStyles.voices}>
        {bean.voiceMode === ENGLISH ? (
          <VoiceItem title="English" description="Game mode on, ready to fight" isUsed />
        ) : (
          voices().map((voice, index) => (
            <VoiceItem
              key={index}
              {...voice}
              isUsed={index === bean.voiceIndex}
              disable={state !== 'CONNECTED' || bean.voiceMode === -1}
              onUse={() => void model.changeVoiceIndex(index)}
            />
          ))
        )}
      </section>
    </EarbudPage>
  );
}
