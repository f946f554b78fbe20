import { useState } from 'preact/hooks';
import { ImageUtil } from '../../app/kit/image_util';
import { S } from '../../app/text/partner_s';
import { PadPage } from '../kit/pad_page';
import { ThemeButton } from '../kit/theme_button';
import styles from './calibration.module.css';
import { motionCalibration } from './calibrations';
import { useCalibration } from './use_calibration';

/** Calibrates the motion sensor while the pad lies still. */
export function MotionCalibration() {
  const { start, leave } = useCalibration(motionCalibration);
  const [isCalibrating, setCalibrating] = useState(false);
  const begin = () => {
    setCalibrating(true);
    start();
  };
  return (
    <PadPage title={S.motion_calibration}>
      <div className={styles.steps}>
        <strong>
          {S.motion_calibration_tip1} <em>{S.motion_calibration_tip2}</em>
        </strong>
        <img className={styles.level} src={ImageUtil.loadGif('gif_tuoluoyi')} alt="" />
        {isCalibrating ? (
          <p role="status">
            {S.calibrating} <img src={ImageUtil.loadGif('gif_san_dian')} alt="" />
          </p>
        ) : (
          <strong>
            {S.motion_calibration_tip3} <em>{S.motion_calibration_tip4}</em>
          </strong>
        )}
        <ThemeButton onTap={isCalibrating ? leave : begin}>
          {isCalibrating ? S.cancel_calibration : S.start_calibration}
        </ThemeButton>
      </div>
    </PadPage>
  );
}
