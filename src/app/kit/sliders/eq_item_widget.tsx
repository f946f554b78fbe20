import type { CSSProperties, TargetedKeyboardEvent } from 'preact';
import { useState } from 'preact/hooks';
import { between } from '../between';
import { arrows, followFinger } from '../follow_finger';
import styles from './eq_item_widget.module.css';

interface EqItemWidgetProps {
  /** What a screen reader says, such as the band's frequency. */
  label: string;
  /** In units of the stage. */
  height: number;
  /** The gain, from -12 to 12. */
  value: number;
  /** Is given the new gain once the finger leaves, counted from the bottom: 0 to 24. */
  onChanged?: (step: number) => void;
  disable?: boolean;
}

const WIDTH = 20;
const LIMIT = 12;
const STEPS = 2 * LIMIT;

/** One band of an equaliser. It shows the gain that its owner gives it. */
export function EqItemWidget({ label, height, value, onChanged, disable }: EqItemWidgetProps) {
  /** Where a finger holds the knob, between the steps too. */
  const [held, setHeld] = useState<number>();
  /** Steps from the top. */
  const place = held ?? LIMIT - value;
  const gain = LIMIT - Math.round(place);

  const follow = (_: number, y: number) => setHeld(within((y / height) * STEPS));
  const report = (steps: number) => !disable && onChanged?.(STEPS - Math.round(within(steps)));
  const stepByKey = (event: TargetedKeyboardEvent<HTMLElement>) => {
    const arrow = arrows[event.key];
    if (!arrow) return;
    event.preventDefault();
    report(place - arrow[0] + arrow[1]);
  };
  return (
    <div
      className={styles.band}
      style={{ '--width': WIDTH, '--height': height, '--place': place / STEPS } as CSSProperties}
      role="slider"
      tabIndex={disable ? -1 : 0}
      aria-label={label}
      aria-orientation="vertical"
      aria-valuemin={-LIMIT}
      aria-valuemax={LIMIT}
      aria-valuenow={gain}
      // Without it, phones say how many percent that is.
      aria-valuetext={`${gain} dB`}
      aria-disabled={disable}
      {...followFinger(WIDTH, {
        down: follow,
        move: follow,
        up: () => {
          setHeld(undefined);
          report(place);
        },
      })}
      onKeyDown={stepByKey}
    >
      <span className={styles.knob} />
    </div>
  );
}

const within = (steps: number) => between(0, steps, STEPS);
