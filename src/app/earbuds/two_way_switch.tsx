import { type Segment, SegmentedSwitch } from '../kit/buttons/segmented_switch';
import type { PeripheralState } from './peripheral_state';
import styles from './two_way_switch.module.css';

interface TwoWaySwitchProps {
  width: number;
  state: PeripheralState;
  /** What the earbuds hold; -1 while it is not known. */
  value: number;
  left: Segment;
  right: Segment;
  /** Takes taps before the value is known. */
  isEager?: boolean;
  /** A tap is not felt. */
  isQuiet?: boolean;
  onChanged: (value: number) => void;
}

/** Switches earbuds between two values. Neither is marked while they are away. */
export const TwoWaySwitch = ({
  width,
  state,
  value,
  left,
  right,
  isEager,
  isQuiet,
  onChanged,
}: TwoWaySwitchProps) => (
  <div className={styles.switch} style={{ width: `max(${width}px, ${width} * var(--w))` }}>
    <SegmentedSwitch
      segments={[left, right]}
      value={state === 'CONNECTED' ? value : undefined}
      disable={(value === -1 && !isEager) || state === 'DISCONNECTED'}
      isQuiet={isQuiet}
      onChanged={(chosen) => chosen !== value && onChanged(chosen)}
    />
  </div>
);
