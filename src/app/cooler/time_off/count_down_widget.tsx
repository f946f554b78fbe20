import { useEffect } from 'preact/hooks';
import { Log } from '../../kit/log';
import { S } from '../../text/s';
import type { CoolerModel } from '../cooler_model';
import styles from './count_down_widget.module.css';

/** What is left until the cooler switches itself off, such as "12m 5s". */
export function CountDownWidget({ model }: { model: CoolerModel }) {
  useEffect(() => {
    const log = (isShown: boolean) => Log.i('CoolerMode', `setCountDown: ${isShown}`);
    log(true);
    return () => log(false);
  }, []);
  const { timeOffMinutes: minutes, timeOffSeconds: seconds, isConnected } = model;
  if (!isConnected || (minutes <= 0 && seconds <= 0)) return null;
  return (
    <span className={styles.left} role="timer">
      {minutes}
      {S.cooler_time_off_minute} {seconds}
      {S.cooler_time_off_second}
    </span>
  );
}
