import { useEffect } from 'preact/hooks';
import { Spinner } from '../buttons/spinner';
import { showPopup, useClose } from '../navigation/navigation';
import styles from './loading_dialog.module.css';

type End = 'timeout';

/** A spinner over the screen. It goes by itself after 40 s when its owner does not close it. */
export const showLoadingDialog = (options?: { dismissible?: boolean }) =>
  showPopup<End>(<LoadingDialog />, options);

/** Shows the spinner until the work ends. Work that takes longer than the spinner lasts has failed. */
export async function whileLoading<Result>(
  work: Promise<Result>,
  options?: { dismissible?: boolean },
) {
  const loading = showLoadingDialog(options);
  const silence = loading.closed.then((end) => {
    if (end) throw new Error('No answer came in time');
    return work;
  });
  try {
    return await Promise.race([work, silence]);
  } finally {
    loading.close();
  }
}

function LoadingDialog() {
  const close = useClose<End>();
  useEffect(() => {
    const timer = setTimeout(() => close('timeout'), 40_000);
    return () => clearTimeout(timer);
  }, [close]);
  return (
    <div className={styles.card} role="status">
      <Spinner size={32} />
    </div>
  );
}
