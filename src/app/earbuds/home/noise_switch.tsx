import { useRef } from 'preact/hooks';
import { SegmentedSwitch } from '../../kit/buttons/segmented_switch';
import { noiseControlModes } from '../noise_control_modes';
import type { PeripheralState } from '../peripheral_state';
import styles from './noise_switch.module.css';

interface NoiseSwitchProps {
  state: PeripheralState;
  /** What the earbuds call noise reduction, normal and transparent. */
  codes: readonly number[];
  /** The one that they hold; -1 while it is not known. */
  mode: number;
  disable?: boolean;
  /** Milliseconds that the earbuds need between two changes, and after the page has opened. */
  pause?: number;
  onChanged: (mode: number) => void;
}

/** How the earbuds treat the noise around. Nothing is marked while they are away. */
export function NoiseSwitch(props: NoiseSwitchProps) {
  const { state, codes, mode, disable, pause = 0, onChanged } = props;
  const lastChange = useRef(performance.now());

  const change = (chosen: number) => {
    const now = performance.now();
    if (chosen === mode || now - lastChange.current < pause) return;
    lastChange.current = now;
    onChanged(chosen);
  };
  return (
    <div className={styles.switch}>
      <SegmentedSwitch
        segments={noiseControlModes().map(({ modeName, modeIcon }, index) => ({
          value: codes[index] ?? -1,
          label: modeName,
          icon: modeIcon,
        }))}
        value={state === 'CONNECTED' ? mode : undefined}
        disable={disable || state === 'DISCONNECTED'}
        isQuiet
        onChanged={change}
      />
    </div>
  );
}
