import { useState } from 'react';
import styles from './progress_widget.module.css';
import { Slider } from './slider';

interface ProgressWidgetProps {
  title: string;
  /** The number it starts with; from then on it follows the user. */
  value: number;
  maxProgress?: number;
  /** Of the track, in pixels. */
  width: number | string;
  /** Runs with every step of a button, and once at the end of a drag. */
  onChanged: (value: number) => void;
}

/** A whole number from 0 up, with buttons that repeat while they are held; for dark grounds. */
export function ProgressWidget({
  title,
  value: first,
  maxProgress = 30,
  width,
  onChanged,
}: ProgressWidgetProps) {
  const [value, setValue] = useState(first);
  return (
    <div className={styles.row}>
      <span>{title}</span>
      <div style={{ width }}>
        <Slider
          label={title}
          min={0}
          max={maxProgress}
          value={value}
          onChanged={setValue}
          onChangeEnd={onChanged}
        />
      </div>
      <output>{value}</output>
    </div>
  );
}
