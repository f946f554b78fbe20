import type { CSSProperties, TargetedKeyboardEvent } from 'preact';
import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { S } from '../../text/s';
import { arrows, followFinger } from '../follow_finger';
import { type Color, cssOf, type LightColor, lightColorOf } from './color';
import styles from './color_picker_view.module.css';
import { colorAt, hsvOf, placeOf, placeWithin, type WheelPlace } from './color_wheel';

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

  // To keep frames short, a finger moves the thumb itself; the view hears of the end.
  const thumb = useRef<HTMLSpanElement>(null);
  const held = useRef(picked);
  const show = (next: typeof picked) => {
    held.current = next;
    if (!thumb.current) return;
    // In per cent of the thumb's own size.
    const [x, y] = next.place.map((way) => `${(way / thumbRadius) * 50}%`);
    thumb.current.style.translate = `${x} ${y}`;
  };
  useLayoutEffect(() => show(picked), [picked]);

  const pick = (place: WheelPlace) => {
    const color = colorAt(place, wheelRadius, picked.brightness);
    show({ ...picked, color, place: placeWithin(place, reach) });
    onChanged(lightColorOf(color), false);
  };
  const finish = () => {
    setPicked(held.current);
    onChanged(lightColorOf(held.current.color), true);
  };

  const middle = wheelRadius + thumbRadius;
  const pickUnder = (x: number, y: number) => pick([x - middle, y - middle]);
  const pickByKey = (event: TargetedKeyboardEvent<HTMLElement>) => {
    const arrow = arrows[event.key];
    if (!arrow) return;
    event.preventDefault();
    const [x, y] = picked.place;
    pick([x + arrow[0] * KEY_STEP, y + arrow[1] * KEY_STEP]);
    setPicked(held.current);
  };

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
        ref={thumb}
        className={styles.thumb}
        // A hole that shows the wheel's own colour, as dark as the light is: nothing to paint anew.
        style={{ background: `rgb(0 0 0 / ${1 - picked.brightness})` }}
      />
    </div>
  );
}
