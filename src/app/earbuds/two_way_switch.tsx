import { system } from '../../plugins/phone/system';
import { SvgImage } from '../kit/image_util';
import type { PeripheralState } from './peripheral_state';
import styles from './two_way_switch.module.css';

interface Half {
  value: number;
  label: string;
  icon?: string;
}

interface TwoWaySwitchProps {
  /** Names the pictures of its ground and of its chosen halves. */
  picture: string;
  state: PeripheralState;
  /** What the earbuds hold; -1 while it is not known. */
  value: number;
  left: Half;
  right: Half;
  onChanged: (value: number) => void;
}

/** Switches earbuds between two values. Neither is marked while they are away. */
export function TwoWaySwitch({ picture, state, value, left, right, onChanged }: TwoWaySwitchProps) {
  const change = (chosen: number) => {
    onChanged(chosen);
    void system.mediumImpact();
  };
  const half = (side: string, half: Half) => {
    const isChosen = value === half.value;
    const isShown = isChosen && state === 'CONNECTED';
    return (
      <button
        type="button"
        aria-pressed={isShown}
        disabled={isChosen || value === -1 || state === 'DISCONNECTED'}
        onClick={() => change(half.value)}
      >
        {isShown && <SvgImage name={`${picture}_${side}`} className={styles.ground} />}
        {half.icon && <SvgImage name={half.icon} color="currentColor" size={24} />}
        <span>{half.label}</span>
      </button>
    );
  };
  return (
    <div className={styles.switch}>
      <SvgImage name={`${picture}_bg`} />
      {half('left', left)}
      {half('right', right)}
    </div>
  );
}
