import { X } from 'lucide-preact';
import type { ComponentChildren } from 'preact';
import { SvgImage } from '../../kit/image_util';
import type { GameMapBt } from '../../stored_games/game_map_bt';
import { S } from '../../text/s';
import styles from './keyboard_input.module.css';
import type { KeyboardInputModel } from './keyboard_input_model';

/** Waits for a key. */
export const KeySlot = () => (
  <div className={styles.slot}>
    <i className={styles.cursor} />
  </div>
);

interface PressedKeyProps {
  button: GameMapBt;
  children?: ComponentChildren;
}

export const PressedKey = ({ button, children }: PressedKeyProps) => (
  <div className={styles.slot}>
    <SvgImage name={button.sInnermovebg ?? ''} size="100%" alt={button.sName} />
    {children}
  </div>
);

/** The keys that were pressed, and room for the next one. */
export const KeyboardInputWidget = ({ model }: { model: KeyboardInputModel }) => (
  <div className={styles.slots}>
    {model.keyboardKeys.map((key) => (
      <PressedKey key={key.sName} button={key}>
        <button
          type="button"
          aria-label={`${S.gameListItemDelete} ${key.sName}`}
          onClick={() => model.deleteKey(key)}
        >
          <X size={14} />
        </button>
      </PressedKey>
    ))}
    {!model.isFull && !model.hasRepeatKey && <KeySlot />}
  </div>
);
