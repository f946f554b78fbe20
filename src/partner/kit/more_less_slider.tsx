import { Minus, Plus } from 'lucide-preact';
import { useState } from 'preact/hooks';
import { between } from '../../app/kit/between';
import { Slider } from '../../app/kit/sliders/slider';
import styles from './more_less_slider.module.css';

interface MoreLessSliderProps {
  /** What a screen reader says. */
  label: string;
  /** A whole number, as `min` and `max` are. */
  value: number;
  min?: number;
  max?: number;
  /** The numbers count tenths: 25 reads "2.5". */
  inTenths?: boolean;
  /** Runs during a drag. */
  onChanged?: (value: number) => void;
  /** Runs at the end of a drag, and with every tap on a button also at a limit. */
  onChangeEnd: (value: number) => void;
}

/** A number between a minus and a plus button. It shows its owner's value, but for a drag. */
export function MoreLessSlider(props: MoreLessSliderProps) {
  const { label, value, min = 0, max = 100, inTenths, onChanged, onChangeEnd } = props;
  const [drag, setDrag] = useState<{ from: number; to: number }>();
  const shown = drag?.from === value ? drag.to : value;

  const stepTo = (next: number) => onChangeEnd(between(min, next, max));
  return (
    <div className={styles.slider}>
      <button type="button" aria-label={`${label} −`} onClick={() => stepTo(value - 1)}>
        <Minus size={14} />
      </button>
      <Slider
        label={label}
        min={min}
        max={max}
        value={shown}
        trackColor="#dedede"
        onChanged={(to) => {
          setDrag({ from: value, to });
          onChanged?.(to);
        }}
        onChangeEnd={(to) => {
          setDrag(undefined);
          onChangeEnd(to);
        }}
      />
      <button type="button" aria-label={`${label} +`} onClick={() => stepTo(value + 1)}>
        <Plus size={14} />
      </button>
      <output>{inTenths ? (shown / 10).toFixed(1) : shown}</output>
    </div>
  );
}
