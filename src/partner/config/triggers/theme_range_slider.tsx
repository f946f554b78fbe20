import { useRangeFinger } from '../../../app/kit/sliders/use_range_finger';
import styles from './triggers.module.css';

type Range = readonly [start: number, end: number];

interface ThemeRangeSliderProps {
  /** What a screen reader says. */
  label: string;
  min: number;
  /** Whole percents. A start below `min` is shown there. */
  values: Range;
  /** Runs with every change; `isDone` when the thumb is let go. */
  onChanged: (values: Range, isDone: boolean) => void;
}

/** A slider with two thumbs that don't pass each other. */
export function ThemeRangeSlider({ label, min, values, onChanged }: ThemeRangeSliderProps) {
  const shown = values.map((value) => Math.max(min, value)) as [number, number];
  const [start, end] = shown;
  const thumb = (index: 0 | 1) => ({
    spoken: `${label} ${index + 1}`,
    min,
    value: shown[index],
    change(input: HTMLInputElement, isDone: boolean) {
      const to = input.valueAsNumber;
      const next: Range = index ? [start, Math.max(start, to)] : [Math.min(to, end), end];
      // The thumb stays with the other one when it is pushed on.
      input.valueAsNumber = next[index];
      onChanged(next, isDone);
    },
  });
  return (
    <div className={styles.range}>
      <output>{start}</output>
      {/* When both thumbs meet at the end, the one that can still move lies on top. */}
      <div className={start > 50 ? styles.startOnTop : undefined}>
        <Thumb {...thumb(0)} />
        <Thumb {...thumb(1)} />
      </div>
      <output>{end}</output>
    </div>
  );
}

interface ThumbProps {
  spoken: string;
  min: number;
  value: number;
  change: (input: HTMLInputElement, isDone: boolean) => void;
}

function Thumb({ spoken, min, value, change }: ThumbProps) {
  const finger = useRangeFinger(
    (input) => change(input, false),
    (input) => change(input, true),
  );
  return <input type="range" aria-label={spoken} min={min} max={100} value={value} {...finger} />;
}
