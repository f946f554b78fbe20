import { useEffect, useState } from 'preact/hooks';
import { interval } from 'rxjs';
import { showToast } from '../kit/dialogs/toast';
import { ImageUtil } from '../kit/image_util';
import { showSheet, useClose } from '../kit/navigation/navigation';
import { S } from '../text/s';
import styles from './calibration_dialog_weight.module.css';
import { linkOf } from './gamepad_link';
import { gamepadModel } from './gamepad_model';

const SECONDS = 30;

/** Lets the gamepad calibrate its stick while the user follows. */
export const showCalibration = () => void showSheet(<CalibrationDialogWeight />);

function CalibrationDialogWeight() {
  const close = useClose();
  const [seconds, setSeconds] = useState(SECONDS);
  useEffect(() => {
    const end = (message: string) => {
      close();
      showToast(message);
    };
    const countdown = interval(1000).subscribe((past) => {
      if (past < SECONDS) setSeconds(SECONDS - 1 - past);
      else end(S.gamepadCalibrationTimeout);
    });
    const calibration = linkOf(gamepadModel()).readCalibration();
    countdown.add(calibration.subscribe(() => end(S.gamepadCalibrationFinish)));
    return () => countdown.unsubscribe();
  }, [close]);

  return (
    <section className={styles.panel}>
      <h2>{S.gamepadCalibrationTitle}</h2>
      <p>
        {seconds} {S.calibrationDialogContent1}
        <br />
        <em>{S.calibrationDialogContent2}</em>
        <br />
        {S.calibrationDialogContent3}
      </p>
      <small>{S.calibrationDialogContent4}</small>
      <img src={ImageUtil.loadGif('gamepad_calibrate_v3')} alt="" />
    </section>
  );
}
