import { TriangleAlert } from 'lucide-preact';
import { S } from '../../text/s';
import styles from './try_again.module.css';

/** Stands where something could not be loaded, and offers another attempt. */
export const TryAgain = ({ onRetry }: { onRetry: () => void }) => (
  <div className={styles.notice} role="alert">
    <TriangleAlert size={40} />
    <p>{S.networkClickRetry}</p>
    <button type="button" onClick={() => onRetry()}>
      {S.retry}
    </button>
  </div>
);
