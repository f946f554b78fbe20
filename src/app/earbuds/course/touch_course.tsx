import { useState } from 'preact/hooks';
import { ImageUtil } from '../../kit/image_util';
import { S } from '../../text/s';
import { ChoiceRow } from '../choice_row';
import styles from './touch_course.module.css';

const gestures = [
  'event_one_click',
  'event_double_click',
  'event_three_click',
  'event_long_click',
] as const;

/** Names the gestures to practise on an earbud, of which it shows a picture. */
export function TouchCourse({ earbud }: { earbud: string }) {
  const [gesture, setGesture] = useState(0);
  return (
    <div className={styles.scene}>
      <img className={styles.guide} src={ImageUtil.loadPng('tws_course_yyj')} alt="" />
      <img className={styles.earbud} src={ImageUtil.loadPng(earbud)} alt="" />
      <div className={styles.task}>
        <p>{S.course_touch_des}</p>
        <ChoiceRow
          title={S.course_touch_gesture}
          items={() => gestures.map((name) => S[name])}
          selected={gesture}
          onChanged={setGesture}
        />
      </div>
    </div>
  );
}
