import { type CSSProperties, type KeyboardEvent, useState } from 'react';
import { flushSync } from 'react-dom';
import { S } from '../../text/s';
import { type Color, cssOf, type LightColor, lightColorOf } from './color';
import styles from './color_picker_view.module.css';
import { colorAt, hsvOf, placeOf, placeWithin, type WheelPlace } from './color_wheel';
import { arrows, followFinger } from './follow_finger';

interface ColorPickerViewProps {
  /** In units of the stage, like the thumb's. */
  wheelRadius: number;
  thumbRadius: number;
  /** With every change of it the wheel returns to `initialColor`. */
  resetToken: unknown;
  /** Every picked colour is as bright as this one. */
  initialColor: Color;
  /** Runs with every move, and once more with `isFinal` when the finger leaves. */
  onChanged: (color: LightColor, isFinal: boolean) => void;
}

const KEY_STEP = 5;

/** A round picker: hues around the circle, white in the middle. */
export function ColorPickerView({
  wheelRadius,
  thumbRadius,
  resetToken,
  initialColor,
  onChanged,
}: ColorPickerViewProps) {
  const reach = wheelRadius - thumbRadius;
  const start = () => ({
    resetToken,
    // On black, which has no brightness to keep, every colour would be black.
    brightness: hsvOf(initialColor).value || 1,
    color: initialColor,
    place: placeOf(initialColor, reach),
  });
  const [picked, setPicked] = useState(start);
  if (picked.resetToken !== resetToken) setPicked(start());

  const pick = (place: WheelPlace) => {
    const color = colorAt(place, wheelRadius, picked.brightness);
    // Left to itself, React would draw the move only after the frame that the finger is in.
    flushSync(() => setPicked({ ...picked, color, place: placeWithin(place, reach) }));
    onChanged(lightColorOf(color), false);
  };
  const finish = () => onChanged(lightColorOf(picked.color), true);

  const middle = wheelRadius + thumbRadius;
  const pickUnder = (x: number, y: number) => pick([x - middle, y - middle]);
  const pickByKey = (event: KeyboardEvent) => {
    const arrow = arrows[event.key];
    if (!arrow) return;
    event.preventDefault();
    const [x, y] = picked.place;
    pick([x + arrow[0] * KEY_STEP, y + arrow[1] * KEY_STEP]);
  };

  const [x, y] = picked.place;
  return (
    <div
      className={styles.wheel}
      style={{ '--wheel': wheelRadius, '--thumb': thumbRadius } as CSSProperties}
      role="slider"
      tabIndex={0}
      aria-label={S.coolerLightEffectColorPick}
      aria-valuemin={0}
      aria-valuemax={360}
      aria-valuenow={Math.round(hsvOf(picked.color).hue)}
      aria-valuetext={cssOf(picked.color)}
      {...followFinger(2 * middle, { down: pickUnder, move: pickUnder, up: finish })}
      onKeyDown={pickByKey}
      onKeyUp={({ key }) => arrows[key] && finish()}
    >
      <span
        className={styles.thumb}
        style={{
          translate: `calc(${x} * var(--w)) calc(${y} * var(--w))`,
          backgroundColor: cssOf(picked.color),
        }}
      />
    </div>
  );
}
