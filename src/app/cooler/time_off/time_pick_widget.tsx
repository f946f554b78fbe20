import type { TargetedPointerEvent } from 'preact';
import { useId, useLayoutEffect, useRef, useState } from 'preact/hooks';
import { stagePlace } from '../../kit/stage/stage_place';
import styles from './time_pick_widget.module.css';
import { middleRow, ROW } from './wheel_times';

interface TimePickWidgetProps {
  /** Stands small beside each number. */
  unit: string;
  /** Other choices need another wheel, by its key. */
  choices: number[];
  /** One of the choices. */
  value: number;
  /** Runs with each number that comes to the middle. */
  onChanged: (value: number) => void;
  align: 'start' | 'end';
}

const SLOP = 4;

/** A wheel of numbers; the one in the middle is chosen. */
export function TimePickWidget({ unit, choices, value, onChanged, align }: TimePickWidgetProps) {
  const name = useId();
  const wheel = useRef<HTMLDivElement>(null);
  const start = choices.indexOf(value) * ROW;
  const [middle, setMiddle] = useState(() => middleRow(start));

  // Only at first: from then on the wheel leads, and may have turned on before it is drawn again.
  useLayoutEffect(() => {
    if (wheel.current) wheel.current.scrollTop = start;
  }, []);

  const follow = () => {
    const row = middleRow(wheel.current?.scrollTop ?? 0);
    setMiddle(row);
    const chosen = choices[row.index];
    if (chosen !== undefined && chosen !== value) onChanged(chosen);
  };
  const turnTo = (index: number) =>
    wheel.current?.scrollTo({ top: index * ROW, behavior: 'smooth' });

  return (
    <div
      ref={wheel}
      className={styles.wheel}
      role="radiogroup"
      aria-label={unit}
      onScroll={follow}
      onPointerDown={followMouse}
    >
      {choices.map((choice, index) => (
        <label
          key={choice}
          className={styles[align]}
          style={index === middle.index ? { fontSize: middle.fontSize } : undefined}
        >
          <input
            type="radio"
            name={name}
            checked={index === middle.index}
            onChange={() => turnTo(index)}
          />
          <span>{choice}</span>
          <small>{unit}</small>
        </label>
      ))}
    </div>
  );
}

/** Browsers scroll under a finger by themselves, but not under a mouse that is held down. */
function followMouse(event: TargetedPointerEvent<HTMLElement>) {
  event.stopPropagation(); // the sheet would follow the pull
  if (event.pointerType !== 'mouse') return;
  const { currentTarget: wheel, pointerId } = event;
  const { y: start } = stagePlace(event);
  const top = wheel.scrollTop;
  const pull = (event: MouseEvent) => {
    const { y } = stagePlace(event);
    if (!wheel.isConnected) return release();
    if (!wheel.hasPointerCapture(pointerId) && Math.abs(y - start) < SLOP) return;
    wheel.setPointerCapture(pointerId); // or the release would be a tap on a row
    wheel.scrollTo({ top: top + start - y, behavior: 'smooth' });
  };
  window.addEventListener('pointermove', pull);
  const release = () => window.removeEventListener('pointermove', pull);
  window.addEventListener('pointerup', release, { once: true });
}
