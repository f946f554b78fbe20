import { useRef } from 'preact/hooks';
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
  const newest = useRef<Range>(values);
  newest.current = [Math.max(min, values[0]), Math.max(min, values[1])];
  const [start, end] = newest.current;
  /** Of two thumbs that have met, a finger takes the one that can go its way. */
  const taken = useRef<0 | 1 | 'either'>(undefined);

  const thumb = (index: 0 | 1) => ({
    spoken: `${label} ${index + 1}`,
    min,
    value: index ? end : start,
    onChanged(input: HTMLInputElement) {
      const to = input.valueAsNumber;
      const [start, end] = newest.current;
      if (taken.current === 'either') taken.current = to < start ? 0 : 1;
      newest.current =
        (taken.current ?? index) ? [start, Math.max(start, to)] : [Math.min(to, end), end];
      // The thumb stays with the other one when it is pushed on.
      input.valueAsNumber = newest.current[index];
      onChanged(newest.current, false);
    },
    onChangeEnd() {
      taken.current = undefined;
      onChanged(newest.current, true);
    },
  });
  return (
    <div className={styles.range}>
      <output>{start}</output>
      {/* When both thumbs are near the end, the one that can still move lies on top. */}
      <div
        className={start > 50 ? styles.startOnTop : undefined}
        onPointerDown={() => {
          taken.current = start === end ? 'either' : undefined;
        }}
      >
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
  onChanged: (input: HTMLInputElement) => void;
  onChangeEnd: () => void;
}

function Thumb({ spoken, min, value, onChanged, onChangeEnd }: ThumbProps) {
  const finger = useRangeFinger(onChanged, onChangeEnd);
  return <input type="range" aria-label={spoken} min={min} max={100} value={value} {...finger} />;
}
