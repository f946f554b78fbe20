import { SvgImage } from '../kit/image_util';
import { useClose } from '../kit/navigation/navigation';
import { S } from '../text/s';
import styles from './bluetooth_timeout_widget.module.css';

/** What to try when an accessory can't be connected. */
export function BluetoothTimeoutWidget() {
  const close = useClose();
  return (
    <section className={styles.card}>
      <button type="button" aria-label={S.closeSheet} onClick={() => close()}>
        <SvgImage name="close" size={20} />
      </button>
      <h2>{S.timeoutConnectError}</h2>
      <p>
        <b>{S.timeoutConnectErrorTitle1}</b>
        {S.timeoutConnectErrorContent1}
        <b>{S.timeoutConnectErrorTitle2}</b>
        {S.timeoutConnectErrorContent2}
        <b>{S.timeoutConnectErrorTitle3}</b>
        {S.timeoutConnectErrorContent3}
      </p>
    </section>
  );
}
