/*
 * Provides the rows for effect and speed that several light pages share. Both translate between
 * the values of the light and the positions that the controls count in, and keep no state: the
 * current value comes in, and a choice goes out through a callback.
 */
import { ChoiceRow } from '../../../kit/lists/value_rows';
import { Slider } from '../../../kit/sliders/slider';
import { S } from '../../../text/s';
import { type LightEffectRow, type LightEffectSpeedMode, nameOf } from '../fan_light_effects';
import styles from './light_rows.module.css';

interface EffectRowProps {
  /** By their codes. */
  effects: Record<number, LightEffectRow>;
  /** The code of the current one. */
  effect: number;
  value: string;
  onChosen: (code: number) => void;
}

export function EffectRow({ effects, effect, value, onChosen }: EffectRowProps) {
  // Object keys that are whole numbers come in ascending order, so the codes set the order of the
  // menu. They arrive as strings, hence the conversions with `Number`.
  const rows = Object.entries(effects);
  return (
    <ChoiceRow
      title="coolerLightEffectMode"
      items={() => rows.map(([, row]) => nameOf(row))}
      selected={rows.findIndex(([code]) => Number(code) === effect)}
      value={value}
      height={640}
      onChosen={(index) => onChosen(Number(rows[index]?.[0]))}
    />
  );
}

/** From the slider's left end to its right one. */
const speeds: LightEffectSpeedMode[] = ['low', 'normal', 'fast'];

interface SpeedRowProps {
  speed: LightEffectSpeedMode;
  /** Runs with every change, also during a drag. */
  onChanged: (speed: LightEffectSpeedMode) => void;
  /** Runs once when the thumb is let go. */
  onChangeEnd: (speed: LightEffectSpeedMode) => void;
}

/**
 * Position 1 of 0 to 2 means `normal`. A speed missing from the list would have position -1 and is
 * shown at the left end.
 */
export const SpeedRow = ({ speed, onChanged, onChangeEnd }: SpeedRowProps) => (
  <div className={styles.speed}>
    <h2>{S.coolerLightEffectSpeed}</h2>
    <div>
      <span>{S.lightEffectSpeedSlow}</span>
      <Slider
        label={S.coolerLightEffectSpeed}
        min={0}
        max={speeds.length - 1}
        value={Math.max(0, speeds.indexOf(speed))}
        onChanged={(position) => onChanged(speeds[position] ?? 'low')}
        onChangeEnd={(position) => onChangeEnd(speeds[position] ?? 'low')}
      />
      <span>{S.lightEffectSpeedFast}</span>
    </div>
  </div>
);
