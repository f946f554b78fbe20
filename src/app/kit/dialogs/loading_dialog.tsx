import { useEffect } from 'preact/hooks';
import { Spinner } from '../buttons/spinner';
import { showPopup, useClose } from '../navigation/navigation';
import styles from './loading_dialog.module.css';

/** A spinner over the screen. It goes by itself after 40 s when its owner does not close it. */
export const showLoadingDialog = () => showPopup<void>(<LoadingDialog />);

function LoadingDialog() {
  const close = useClose();
  useEffect(() => {
    const timer = setTimeout(close, 40_000);
    return () => clearTimeout(timer);
  }, [close]);
  return (
    <div className={styles.card} role="status">
      <Spinner size={32} />
    </div>
  );
}
