import type { ComponentProps } from 'preact';
import { ImageUtil } from '../../kit/image_util';
import { S } from '../../text/s';
import { EarbudPage } from '../earbud_page';
import { LanguageCard } from './language_card';
import styles from './voice_change_page.module.css';

interface VoiceChangePageProps extends ComponentProps<typeof LanguageCard> {
  english: { code: number; title: string };
}

/** The language of the prompts, each of which has one voice. */
export function VoiceChangePage({ english, ...language }: VoiceChangePageProps) {
  const { state, deviceBean } = language.model;
  const isEnglish = deviceBean.voiceMode === english.code;
  return (
    <EarbudPage title={S.hint_sound} state={state}>
      <LanguageCard {...language} />
      {deviceBean.voiceMode >= 0 && (
        <section className={styles.voice}>
          <img src={ImageUtil.loadPng('voice')} alt="" />
          <div>
            <strong>{isEnglish ? english.title : S.kiteChan}</strong>
            <p>{isEnglish ? 'Game mode on, ready to fight' : S.ek_40_prompt_voice_kite_desc}</p>
          </div>
          <span>{S.tws_using}</span>
        </section>
      )}
    </EarbudPage>
  );
}
