import { X } from 'lucide-preact';
import { SvgImage } from '../kit/image_util';
import { S } from '../text/s';
import styles from './keyboard_input.module.css';
import type { KeyboardInputModel } from './keyboard_input_model';

/** Waits for a key. */
export const KeySlot = () => (
  <div className={styles.slot}>
    <i className={styles.cursor} />
  </div>
);

/** The keys that were pressed, and room for the next one. */
export const KeyboardInputWidget = ({ model }: { model: KeyboardInputModel }) => (
  <div className={styles.slots}>
    {model.keyboardKeys.map((key) => (
      <div key={key.sName} className={styles.slot}>
        <SvgImage name={key.sInnermovebg ?? ''} size="100%" alt={key.sName} />
        <button
          type="button"
          aria-label={`${S.gameListItemDelete} ${key.sName}`}
          onClick={() => model.deleteKey(key)}
        >
          <X size={14} />
        </button>
      </div>
    ))}
    {!model.isFull && !model.hasRepeatKey && <KeySlot />}
  </div>
);
