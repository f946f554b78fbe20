import { useEffect, useState } from 'preact/hooks';
import { NEVER, type Observable } from 'rxjs';
import { ImageUtil, SvgImage } from '../../kit/image_util';
import { S } from '../../text/s';
import { ChoiceRow } from '../choice_row';
import { successes } from './successes';
import styles from './touch_course.module.css';

const gestures = [
  'event_one_click',
  'event_double_click',
  'event_three_click',
  'event_long_click',
] as const;

interface TouchCourseProps {
  /** The picture of one earbud. */
  earbud: string;
  /** The gestures that the earbuds report, for those that do. */
  reported?: Observable<number>;
}

/** Names the gestures to practise; earbuds that report them praise the user. */
export function TouchCourse({ earbud, reported = NEVER }: TouchCourseProps) {
  const [practice, setPractice] = useState({ gesture: 0 });
  const [isPraised, setPraised] = useState(false);

  useEffect(() => {
    const praise = successes(practice.gesture, reported).subscribe(setPraised);
    return () => praise.unsubscribe();
  }, [practice, reported]);

  return (
    <div className={styles.scene}>
      <img className={styles.guide} src={ImageUtil.loadPng('tws_course_yyj')} alt="" />
      <img className={styles.earbud} src={ImageUtil.loadPng(earbud)} alt="" />
      <div className={styles.praise} role="status">
        {isPraised && <SvgImage name="tws_touch_course_img" alt="✓" size="100%" />}
      </div>
      <div className={styles.task}>
        <p>{S.course_touch_des}</p>
        <ChoiceRow
          title={S.course_touch_gesture}
          items={() => gestures.map((name) => S[name])}
          selected={practice.gesture}
          onChanged={(gesture) => setPractice({ gesture })}
        />
      </div>
    </div>
  );
}
