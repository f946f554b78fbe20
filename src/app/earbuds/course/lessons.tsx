import { ImageUtil, SvgImage } from '../../kit/image_util';
import { type MessageKey, S } from '../../text/s';
import styles from './lessons.module.css';

/** What the two modes of the earbuds are good for. */
export const ModeCourse = () => (
  <article className={styles.lesson}>
    <p className={styles.opening}>{S.course_mode_content1}</p>
    <ModeCard kind="game" label={S.headsetPlayGamingMode} />
    <h2>{S.headsetPlayGamingMode}</h2>
    <p>{S.course_mode_content2}</p>
    <ModeCard kind="music" label={S.headsetPlayMusicMode} />
    <h2>{S.headsetPlayMusicMode}</h2>
    <p>{S.course_mode_content3}</p>
    <h2>{S.modelSwitch}</h2>
    <p>{S.course_mode_content4}</p>
  </article>
);

const ModeCard = ({ kind, label }: { kind: 'game' | 'music'; label: string }) => (
  <div className={`${styles.mode} ${styles[kind]}`}>
    <SvgImage name={`icon_${kind}_mode`} size={30} />
    <div>
      <strong>{label}</strong>
      <SvgImage name={`icon_${kind}_mode_text`} />
    </div>
  </div>
);

/** What the button of the charging case does. */
export const BoxCourse = ({ picture }: { picture: string }) => (
  <article className={styles.lesson}>
    <img className={styles.picture} src={ImageUtil.loadPng(picture)} alt="" />
    <h2>{S.course_box_content1}</h2>
    <p>{S.course_box_content2}</p>
    <h2>{S.course_box_content3}</h2>
    <p>{S.course_box_content4}</p>
  </article>
);

/** How earbuds keep noise away. */
export const NoiseCourse = ({ opening }: { opening: MessageKey }) => (
  <article className={styles.lesson}>
    <p className={styles.opening}>{S[opening]}</p>
    <h2>{S.ek_40_reduce_noise_guide_2}</h2>
    <p>{S.ek_40_reduce_noise_guide_3}</p>
    <h2>{S.ek_40_reduce_noise_guide_4}</h2>
    <p>{S.ek_40_reduce_noise_guide_5}</p>
  </article>
);
