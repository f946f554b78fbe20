import { SvgImage } from '../../kit/image_util';
import { S } from '../../text/s';
import { push } from '../navigation';
import { CoolerCard } from './cooler_card';
import styles from './device_manager_page.module.css';
import { Ek38Card, Ek41Card, Ek44Card, Ek50Card, Vu40Card } from './earbud_cards';
import { GamepadCard, HeadsetCard, KeyboardCard, PartnerPadCard } from './gear_cards';

/** A card for every connected accessory. */
export function DeviceManagerPage() {
  return (
    <main className={styles.page}>
      <div className={styles.list}>
        <PartnerPadCard />
        <GamepadCard />
        <Ek41Card />
        <Ek44Card />
        <Ek50Card />
        <Ek38Card />
        <Vu40Card />
        <KeyboardCard />
        <CoolerCard />
        <HeadsetCard />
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
