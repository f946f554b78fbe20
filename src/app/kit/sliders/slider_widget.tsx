import { useState } from 'preact/hooks';
import { between } from '../between';
import { WidgetButton } from '../buttons/widget_button';
import { SvgImage } from '../image_util';
import { Slider } from './slider';
import styles from './slider_widget.module.css';

interface SliderWidgetProps {
  /** What a screen reader says. */
  label: string;
  min: number;
  max: number;
  /** The number it starts with; from then on it follows the user. */
  value: number;
  /** Runs with every change, and with every tap on a button also at a limit. */
  onChanged: (value: number) => void;
}

/** A number between a minus and a plus button, for dark grounds. */
export function SliderWidget({ label, min, max, value: first, onChanged }: SliderWidgetProps) {
  const [value, setValue] = useState(first);
  const change = (next: number) => {
    const limited = between(min, next, max);
    setValue(limited);
    onChanged(limited);
  };
  return (
    <div className={styles.row}>
      <WidgetButton
        normalImage={<SvgImage name="slider_minus" />}
        label={`${label} −`}
        onTap={() => change(value - 1)}
      />
      <Slider
        label={label}
        min={min}
        max={max}
        value={value}
        onChanged={change}
        trackColor="#ffffff26"
      />
      <WidgetButton
        normalImage={<SvgImage name="slider_add" />}
        label={`${label} +`}
        onTap={() => change(value + 1)}
      />
      <output>{Math.trunc(value)}</output>
    </div>
  );
}
