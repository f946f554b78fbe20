import type { CSSProperties } from 'preact';
import { between } from '../between';
import styles from './slider.module.css';
import { useRangeFinger } from './use_range_finger';

interface SliderProps {
  /** What a screen reader says. */
  label: string;
  min: number;
  max: number;
  /** The distance between two stops. */
  step?: number | 'any';
  /** Without it there is no thumb. */
  value: number | undefined;
  /** Runs with every change, also during a drag. */
  onChanged: (value: number) => void;
  /** Runs once when the thumb is let go. */
  onChangeEnd?: (value: number) => void;
  disable?: boolean;
  /** Of the thumb and of the track before it. */
  color?: string;
  /** Of the track behind the thumb. */
  trackColor?: string;
}

/** A slider with the slanted thumb. It shows the value that its owner gives it. */
export function Slider({
  label,
  min,
  max,
  step = 1,
  value,
  onChanged,
  onChangeEnd,
  disable,
  color = 'var(--accent)',
  trackColor = '#00000026',
}: SliderProps) {
  const finger = useRangeFinger(
    (input) => onChanged(input.valueAsNumber),
    (input) => onChangeEnd?.(input.valueAsNumber),
  );
  const isKnown = value !== undefined;
  const part = isKnown ? between(0, (value - min) / (max - min), 1) : -1;
  return (
    <input
      type="range"
      className={`${styles.slider} ${isKnown ? '' : styles.unknown}`}
      style={{ '--part': part, '--track': trackColor, color } as CSSProperties}
      aria-label={label}
      min={min}
      max={max}
      step={step}
      value={value ?? min}
      aria-valuetext={isKnown ? undefined : '-'}
      disabled={disable}
      {...finger}
    />
  );
}
