import { type PointerEvent, useId, useLayoutEffect, useRef, useState } from 'react';
import styles from './time_pick_widget.module.css';
import { middleRow, ROW } from './wheel_times';

interface TimePickWidgetProps {
  /** Stands small beside each number. */
  unit: string;
  choices: number[];
  /** One of the choices. */
  value: number;
  onChanged: (value: number) => void;
  align: 'start' | 'end';
}

const SLOP = 4;

/** A wheel of numbers; the one in the middle is chosen. */
export function TimePickWidget({ unit, choices, value, onChanged, align }: TimePickWidgetProps) {
  const name = useId();
  const wheel = useRef<HTMLDivElement>(null);
  const selected = choices.indexOf(value);
  const [middle, setMiddle] = useState(() => middleRow(selected * ROW));

  useLayoutEffect(() => {
    const list = wheel.current;
    if (list && middleRow(list.scrollTop).index !== selected) list.scrollTop = selected * ROW;
  }, [selected]);

  const follow = () => {
    const now = middleRow(wheel.current?.scrollTop ?? 0);
    setMiddle(now);
    const chosen = choices[now.index];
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
      {...useMouseDrag(() => turnTo(middle.index))}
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
            checked={choice === value}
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
function useMouseDrag(onDrop: () => void) {
  const last = useRef<number>(undefined);
  return {
    onPointerDown(event: PointerEvent) {
      event.stopPropagation(); // the sheet would follow the pull
      if (event.pointerType === 'mouse') last.current = event.clientY;
    },
    onPointerMove({ currentTarget: wheel, pointerId, clientY, buttons }: PointerEvent) {
      if (last.current === undefined || !buttons) return;
      const dragging = wheel.hasPointerCapture(pointerId);
      if (!dragging && Math.abs(clientY - last.current) < SLOP) return;
      wheel.setPointerCapture(pointerId);
      (wheel as HTMLElement).style.scrollSnapType = 'none';
      wheel.scrollTop += last.current - clientY;
      last.current = clientY;
    },
    onPointerUp({ currentTarget: wheel, pointerId }: PointerEvent) {
      last.current = undefined;
      if (!wheel.hasPointerCapture(pointerId)) return;
      onDrop();
      const snapAgain = () => (wheel as HTMLElement).style.removeProperty('scroll-snap-type');
      wheel.addEventListener('scrollend', snapAgain, { once: true });
    },
  };
}
