import { useState } from 'react';
import { Slider } from './slider';
import styles from './slider_widget.module.css';

interface SliderWidgetProps {
  label: string;
  min: number;
  max: number;
  /** The number it starts with; from then on it follows the user. */
  value: number;
  onChanged: (value: number) => void;
}

/** A number between a minus and a plus button, for dark grounds. */
export function SliderWidget({ label, min, max, value: first, onChanged }: SliderWidgetProps) {
  const [value, setValue] = useState(first);
  const change = (next: number) => {
    const limited = Math.min(max, Math.max(min, next));
    setValue(limited);
    onChanged(limited);
  };
  return (
    <div className={styles.row}>
      <button type="button" onClick={() => change(value - 1)}>
        −
      </button>
      <Slider label={label} min={min} max={max} value={value} onChanged={change} />
      <button type="button" onClick={() => change(value + 1)}>
        +
      </button>
      <output>{Math.trunc(value)}</output>
    </div>
  );
}
