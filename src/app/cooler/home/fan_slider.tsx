import type { CSSProperties } from 'preact';
import { useState } from 'preact/hooks';
import { SvgImage } from '../../kit/image_util';
import { Slider } from '../../kit/sliders/slider';
import { S } from '../../text/s';
import { fanModeAt, positionOf } from './fan_positions';
import styles from './fan_section.module.css';

interface FanSliderProps {
  /** -1 while it is not known. */
  fanMode: number;
  onChanged: (fanMode: number) => void;
}

/** The level of a fan that is set by hand. */
export function FanSlider({ fanMode, onChanged }: FanSliderProps) {
  /**
   * The first two positions set the same mode, so the thumb's place is kept with the mode. Under the finger
   * it has none, and stays whatever the cooler tells.
   */
  const [thumb, setThumb] = useState<{ position: number; fanMode?: number }>({
    position: 0,
    fanMode: -1,
  });
  const isThere = thumb.fanMode === undefined || thumb.fanMode === fanMode;
  const position = isThere ? thumb.position : positionOf(fanMode);
  const drop = (position: number) => {
    setThumb({ position, fanMode: fanModeAt(position) });
    onChanged(fanModeAt(position));
  };
  return (
    <div className={styles.slider}>
      <SvgImage name="icon_fan_mode_low" size={24} />
      <div style={{ '--part': position / 5 } as CSSProperties}>
        <Slider
          label={S.manual}
          min={0}
          max={5}
          value={position}
          onChanged={(position) => setThumb({ position })}
          onChangeEnd={drop}
        />
        <output aria-hidden>{position}</output>
      </div>
      <SvgImage name="icon_fan_mode_high" size={24} />
    </div>
  );
}
