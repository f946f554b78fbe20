import type { TargetedEvent, VNode } from 'preact';
import { useRef, useState } from 'preact/hooks';
import { WhiteAppBar } from '../../kit/lists/white_app_bar';
import { S } from '../../text/s';
import { BoxCourse, ModeCourse } from './lessons';
import { TouchCourse } from './touch_course';
import styles from './tws_earphone_course_page.module.css';

/** The pictures of one earbud and of the charging case. */
interface Course {
  earbud: string;
  box: string;
}

const ek38: Course = { earbud: 'tws_course_single_earphone', box: 'nr_tws_box_course_img' };

/** The courses by the numbers of their earbuds. */
const courses = [ek38];

/** The tutorial of a pair of earbuds: lessons side by side, one shown at a time. */
export default function TwsEarphoneCoursePage({ family = 0 }: { family?: number }) {
  const { earbud, box } = courses[family] ?? ek38;
  const [current, setCurrent] = useState(0);
  const shelf = useRef<HTMLDivElement>(null);

  const lessons: [string, VNode][] = [
    [S.course_touch_instruction, <TouchCourse earbud={earbud} />],
    [S.headsetLightPlayMode, <ModeCourse />],
    [S.course_touch_box, <BoxCourse picture={box} />],
  ];

  const follow = ({ currentTarget: { scrollLeft, clientWidth } }: TargetedEvent<HTMLElement>) =>
    setCurrent(Math.round(scrollLeft / clientWidth));
  const tabs = (
    <nav className={styles.tabs}>
      {lessons.map(([title], index) => (
        <button
          key={title}
          type="button"
          aria-current={index === current}
          onClick={() => shelf.current?.scrollTo(index * shelf.current.clientWidth, 0)}
        >
          {title}
        </button>
      ))}
    </nav>
  );
  return (
    <main className={styles.page}>
      <WhiteAppBar title={S.operation_instruction} bottom={tabs} />
      <div ref={shelf} className={styles.shelf} onScroll={follow}>
        {lessons.map(([title, lesson], index) => (
          <section key={title} aria-label={title} inert={index !== current}>
            {lesson}
          </section>
        ))}
      </div>
    </main>
  );
}
