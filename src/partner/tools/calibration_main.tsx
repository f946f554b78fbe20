import { ImageUtil } from '../../app/kit/image_util';
import { openPage } from '../../app/kit/navigation/navigation';
import { S } from '../../app/text/partner_s';
import { ConfigBackground, PadPage } from '../kit/pad_page';
import { ThemeButton } from '../kit/theme_button';
import { usePad } from '../pad/use_pad';
import styles from './calibration.module.css';
import { MotionCalibration } from './motion_calibration';
import { StickCalibration } from './stick_calibration';

const entries = [
  { picture: 'yaogan', title: () => S.stick_calibration, Page: StickCalibration },
  { picture: 'tuoluoyi', title: () => S.motion_calibration, Page: MotionCalibration },
];

/** What of the pad can be calibrated. */
export default function CalibrationMain() {
  usePad();
  return (
    <PadPage title={S.prismo_calibration}>
      {entries.map(({ picture, title, Page }) => (
        <ConfigBackground key={picture} className={styles.entry}>
          <img src={ImageUtil.loadPng(picture)} alt="" />
          <h2>{title()}</h2>
          <ThemeButton onTap={() => openPage(<Page />)}>{S.start_calibration}</ThemeButton>
        </ConfigBackground>
      ))}
    </PadPage>
  );
}
