import { SvgImage } from '../../kit/image_util';
import { push } from '../../kit/navigation/navigation';
import { S } from '../../text/s';
import { rooms } from '../rooms';
import styles from './device_manager_page.module.css';
import { useGamesAhead } from './use_games_ahead';

/** A card for every connected accessory. */
export function DeviceManagerPage() {
  useGamesAhead();
  return (
    <main className={styles.page}>
      <div className={styles.list}>
        {rooms.map(({ Card }) => (
          <Card key={Card.name} />
        ))}
      </div>
      <button
        type="button"
        className={styles.add}
        aria-label={S.add_equipment}
        onClick={() => void push('deviceConnectPage')}
      >
        <SvgImage name="add_device_icon" size="calc(20 * var(--w))" />
      </button>
    </main>
  );
}
