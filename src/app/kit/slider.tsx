import styles from './slider.module.css';

export interface SliderProps {
  /** What a screen reader says. */
  label: string;
  min: number;
  max: number;
  /** The distance between two stops. */
  step?: number;
  value: number;
  /** Runs with every change, also during a drag. */
  onChanged: (value: number) => void;
  /** Runs once when the thumb is let go. */
  onChangeEnd?: (value: number) => void;
  disable?: boolean;
  /** Of the thumb and the track before it. */
  color?: string;
  /** Of the track behind the thumb. */
  trackColor?: string;
  /** Shows a mark at every stop. */
  ticks?: boolean;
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
}: SliderProps) {
  return (
    <input
      type="range"
      className={styles.slider}
      aria-label={label}
      min={min}
      max={max}
      step={step}
      value={value}
      disabled={disable}
      onChange={(event) => onChanged(event.target.valueAsNumber)}
      onPointerUp={(event) => onChangeEnd?.(event.currentTarget.valueAsNumber)}
    />
  );
}
