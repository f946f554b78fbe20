import { useEffect } from 'preact/hooks';
import { type Words, wordsOf } from '../../text/s';
import { Spinner } from '../buttons/spinner';
import { showPopup, useClose } from '../navigation/navigation';
import styles from './loading_dialog.module.css';

type End = 'timeout';

interface LoadingOptions {
  dismissible?: boolean;
  /** Says under the spinner what it waits for. */
  words?: Words;
}

/** A spinner over the screen. It goes by itself after 40 s when its owner does not close it. */
export const showLoadingDialog = ({ words, ...options }: LoadingOptions = {}) =>
  showPopup<End>(<LoadingDialog words={words} />, options);

/** Shows the spinner until the work ends. Work that takes longer than the spinner lasts has failed. */
export async function whileLoading<Result>(work: Promise<Result>, options?: LoadingOptions) {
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

function LoadingDialog({ words }: LoadingOptions) {
  const close = useClose<End>();
  useEffect(() => {
    const timer = setTimeout(() => close('timeout'), 40_000);
    return () => clearTimeout(timer);
  }, [close]);
  return (
    <div className={styles.card} role="status">
      <Spinner size={32} />
      {words && wordsOf(words)}
    </div>
  );
}
