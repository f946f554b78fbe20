import type { VNode } from 'preact';
import { useModel } from '../../kit/change_notifier';
import { TabPages } from '../../kit/lists/tab_pages';
import { type MessageKey, S } from '../../text/s';
import { twsEK41EarphoneModel } from '../ek41/tws_ek41_earphone_model';
import { singleEarbud } from '../vu40/single_earbud';
import { twsNrEarphoneModel } from '../vu40/tws_nr_earphone_model';
import { BoxCourse, ModeCourse, NoiseCourse } from './lessons';
import { TouchCourse } from './touch_course';

interface Course {
  Touch: () => VNode;
  /** The picture of the charging case. */
  box: string;
  /** The beginning of the lesson about noise, for earbuds that reduce it. */
  noise?: MessageKey;
}

const ek38: Course = {
  Touch: () => <TouchCourse earbud="tws_course_single_earphone" />,
  box: 'nr_tws_box_course_img',
};

/** The courses by the numbers of their earbuds. */
const courses: Course[] = [
  ek38,
  { Touch: NrTouchCourse, box: 'nr_tws_box_course_img', noise: 'ek_40_reduce_noise_guide_1' },
  { Touch: Ek41TouchCourse, box: 'ek41_tws_box_course_img', noise: 'ek_41_reduce_noise_guide_1' },
];

function NrTouchCourse() {
  const { deviceBean, touchEventUpload } = useModel(twsNrEarphoneModel());
  return <TouchCourse earbud={singleEarbud(deviceBean, 'right')} reported={touchEventUpload} />;
}

function Ek41TouchCourse() {
  const { touchEventUpload } = twsEK41EarphoneModel();
  return <TouchCourse earbud="tws_ek41_course_single_earphone" reported={touchEventUpload} />;
}

/** The tutorial of a pair of earbuds: lessons side by side, one shown at a time. */
export default function TwsEarphoneCoursePage({ family = 0 }: { family?: number }) {
  const { Touch, box, noise } = courses[family] ?? ek38;
  const lessons: [string, VNode][] = [
    [S.course_touch_instruction, <Touch />],
    [S.headsetLightPlayMode, <ModeCourse />],
    [S.course_touch_box, <BoxCourse picture={box} />],
  ];
  if (noise) lessons.push([S.noiseTutorial, <NoiseCourse opening={noise} />]);
  return <TabPages title={S.operation_instruction} pages={lessons} />;
}
