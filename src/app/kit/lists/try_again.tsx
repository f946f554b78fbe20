import { TriangleAlert } from 'lucide-preact';
import { S } from '../../text/s';
import styles from './try_again.module.css';

interface TryAgainProps {
  onRetry: () => void;
  /** Whether the network can be why. */
  isNetwork?: boolean;
}

/** Stands where something could not be loaded, and offers another attempt. */
export const TryAgain = ({ onRetry, isNetwork = true }: TryAgainProps) => (
  <div className={styles.notice} role="alert">
    <TriangleAlert size={40} />
    {isNetwork && <p>{S.networkClickRetry}</p>}
    <button type="button" onClick={() => onRetry()}>
      {S.retry}
    </button>
  </div>
);
