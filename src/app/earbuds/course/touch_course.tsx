import { useEffect, useState } from 'react';
import { NEVER, type Observable } from 'rxjs';
import { ImageUtil, SvgImage } from '../../kit/image_util';
import { S } from '../../text/s';
import { ChoiceRow } from '../choice_row';
import { successes } from './successes';
import styles from './touch_course.module.css';

interface TouchCourseProps {
  /** The picture of one earbud. */
  earbud: string;
  /** The gestures that the earbuds report, for those that do. */
  reported?: Observable<number>;
}

/** Practises the gestures; earbuds that report them praise the user. */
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
      {isPraised && <SvgImage name="tws_touch_course_img" alt="✓" className={styles.praise} />}
      <div className={styles.task}>
        <p>{S.course_touch_des}</p>
        <ChoiceRow
          title={S.course_touch_gesture}
          items={[S.event_one_click, S.event_double_click, S.event_three_click, S.event_long_click]}
          selected={practice.gesture}
          onChanged={(gesture) => setPractice({ gesture })}
        />
      </div>
    </div>
  );
}
