import type { ComponentProps } from 'preact';
import { ImageUtil } from '../../kit/image_util';
import { S } from '../../text/s';
import { EarbudPage } from '../earbud_page';
import { LanguageCard } from './language_card';
import styles from './voice_change_page.module.css';

interface VoiceChangePageProps extends ComponentProps<typeof LanguageCard> {
  title?: string;
  english: { code: number; title: string };
  /** Says that a voice is in use. */
  inUse?: string;
}

/** The language of the prompts, each of which has one voice. */
export function VoiceChangePage(props: VoiceChangePageProps) {
  const { title = S.hint_sound, english, inUse = S.tws_using, ...language } = props;
  const { state, deviceBean } = language.model;
  const isEnglish = deviceBean.voiceMode === english.code;
  return (
    <EarbudPage title={title} state={state}>
      <LanguageCard {...language} />
      {deviceBean.voiceMode >= 0 && (
        <section className={styles.voice}>
          <img src={ImageUtil.loadPng('voice')} alt="" />
          <div>
            <strong>{isEnglish ? english.title : '鸢鸢酱'}</strong>
            <p>{isEnglish ? 'Game mode on, ready to fight' : '指挥官你好！我是鸢鸢酱！'}</p>
          </div>
          <span>{inUse}</span>
        </section>
      )}
    </EarbudPage>
  );
}
