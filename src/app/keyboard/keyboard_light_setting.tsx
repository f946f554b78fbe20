import { ImageUtil } from '../kit/image_util';
import { WhiteAppBar } from '../kit/lists/white_app_bar';
import { S } from '../text/s';
import styles from './keyboard_light_setting.module.css';

/** Tells with which keys the keyboard changes its lights by itself. */
export default function KeyboardLightSetting() {
  return (
    <main className={styles.page}>
      <WhiteAppBar title={S.keyboardLightEffectSetting} />
      <header className={styles.header}>
        <h2>{S.keyboardLightEffectTitle}</h2>
        <p>{S.keyboardLightEffectSubTitle}</p>
      </header>
      <Tip
        title={S.keyboardLightTipModeTitle}
        summary={S.keyboardLightTipModeSummary}
        picture="keyboard_light_tip_mode"
      />
      <Tip
        title={S.keyboardLightTipColorTitle}
        summary={S.keyboardLightTipColorSummary}
        picture="keyboard_light_tip_color"
      />
    </main>
  );
}

const Tip = ({ title, summary, picture }: Record<'title' | 'summary' | 'picture', string>) => (
  <section className={styles.tip}>
    <h2>{title}</h2>
    <p>{summary}</p>
    <img src={ImageUtil.loadGif(picture)} alt="" />
  </section>
);
