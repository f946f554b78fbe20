import { useEffect, useState } from 'preact/hooks';
import { ImageUtil } from '../../app/kit/image_util';
import { S } from '../../app/text/partner_s';
import { PadPage } from '../kit/pad_page';
import { ThemeButton } from '../kit/theme_button';
import styles from './calibration.module.css';
import { stickCalibration } from './calibrations';
import { useCalibration } from './use_calibration';

const STARTS_AFTER = 200;

/** Calibrates the sticks and the triggers, from the moment when it opens. */
export function StickCalibration() {
  const { start, stop } = useCalibration(stickCalibration);
  const [isCalibrating, setCalibrating] = useState(false);
  useEffect(() => {
    const starting = setTimeout(() => {
      start();
      setCalibrating(true);
    }, STARTS_AFTER);
    return () => clearTimeout(starting);
  }, []);
  return (
    <PadPage title={S.stick_calibration}>
      <div className={styles.steps}>
        <p>{S.stick_calibration_tip1}</p>
        <strong>
          {S.stick_calibration_tip2} <em>{S.stick_calibration_tip3}</em>
        </strong>
        <img src={ImageUtil.loadGif('gif_yaogan')} alt="" />
        <strong>
          {S.stick_calibration_tip4} <em>{S.stick_calibration_tip5}</em>
        </strong>
        <img src={ImageUtil.loadGif('gif_banji')} alt="" />
        <p>{S.stick_calibration_tip6}</p>
        <ThemeButton disable={!isCalibrating} onTap={stop}>
          {S.stop_calibration}
        </ThemeButton>
      </div>
    </PadPage>
  );
}
