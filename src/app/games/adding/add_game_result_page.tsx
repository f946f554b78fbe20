import { CircleCheckBig } from 'lucide-preact';
import { restart } from '../../kit/navigation/navigation';
import { S } from '../../text/s';
import styles from './adding.module.css';

export default function AddGameResultPage() {
  return (
    <main className={styles.result}>
      <CircleCheckBig size={96} strokeWidth={1.25} color="var(--accent)" />
      <h1>{S.promptGameAddSuccess}</h1>
      <button type="button" onClick={() => restart('toolHomePage')}>
        {S.buttonBackHomepage}
      </button>
    </main>
  );
}
