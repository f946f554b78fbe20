/*
 * Draws a gradient strip with one dot per colour and leaves the state of the dots to a
 * ColorPickViewModel kept for the life of the component. The owner's colours enter the model after
 * a drawing, and pointer and key events move its dots. The owner hears of the result only when a
 * held dot or an arrow key is let go.
 */
import type { CSSProperties, TargetedKeyboardEvent } from 'preact';
import { useLayoutEffect, useState } from 'preact/hooks';
import { S } from '../../text/s';
import { useModel } from '../change_notifier';
import { arrows, followFinger } from '../follow_finger';
import { type Color, cssOf } from './color';
import styles from './color_pick_strip_widget.module.css';
import {
  type ColorIndicatorBean,
  ColorPickViewModel,
  GRADIENT_STEP,
  gradientColors,
  HEIGHT,
  WIDTH,
} from './color_pick_view_model';

interface ColorPickStripWidgetProps {
  selectedColors: Color[];
  /** Is given the colours in the order of their dots, of which the last moved is the last. */
  onChanged: (colors: Color[]) => void;
}

const units = (length: number) => `calc(${length} * var(--w))`;
/**
 * GRADIENT_STEP is floor(302 / 6) = 50, so the stops lie at 0, 50 and so on up to 300. The
 * template below joins them with commas.
 */
const stops = gradientColors.map((color, i) => `${cssOf(color)} ${units(i * GRADIENT_STEP)}`);
const size = {
  '--width': units(WIDTH),
  '--height': units(HEIGHT),
  '--strip': `linear-gradient(to right, ${stops})`,
} as CSSProperties;

const KEY_STEP = 3;

/** A strip of many colours, with a dot to drag for each chosen one. */
export function ColorPickStripWidget({ selectedColors, onChanged }: ColorPickStripWidgetProps) {
  const [model] = useState(() => new ColorPickViewModel());
  useModel(model);
  // Without a dependency list this runs after every drawing. The model skips a list it already
  // took, so redrawing in the middle of a drag does not undo it.
  useLayoutEffect(() => model.presetColor(selectedColors));

  const report = () => onChanged(model.colors);
  const moveByKey = (event: TargetedKeyboardEvent<HTMLElement>, dot: ColorIndicatorBean) => {
    const arrow = arrows[event.key];
    if (!arrow) return;
    event.preventDefault();
    // A key holds no dot, so the dot is passed along. The model ignores a step that meets an end:
    // from 14 down to 11 nothing moves.
    model.move(dot.x + (arrow[0] - arrow[1]) * KEY_STEP, dot);
  };
  return (
    <div
      className={styles.strip}
      style={size}
      {...followFinger(WIDTH, {
        down: (x) => model.down(x),
        move: (x) => model.move(x),
        up: () => model.up() && report(),
      })}
      onPointerCancel={() => model.cancel()}
    >
      {model.mColorIndicatorBeanList.map((dot) => (
        <span
          key={dot.index}
          className={`${styles.dot} ${dot.isDown ? styles.down : ''}`}
          style={{ translate: units(dot.x - HEIGHT / 2), color: cssOf(dot.color) }}
          role="slider"
          tabIndex={0}
          aria-label={`${S.coolerLightEffectColorPick} ${dot.index + 1}`}
          aria-valuemin={0}
          aria-valuemax={WIDTH}
          aria-valuenow={Math.round(dot.x)}
          aria-valuetext={cssOf(dot.color)}
          onKeyDown={(event) => moveByKey(event, dot)}
          onKeyUp={({ key }) => arrows[key] && report()}
        />
      ))}
    </div>
  );
}
