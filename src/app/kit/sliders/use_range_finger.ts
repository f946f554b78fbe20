import type { TargetedEvent, TargetedPointerEvent } from 'preact';
import { useRef } from 'preact/hooks';
import { stagePlace } from '../stage/stage_place';

type RangeEvent = TargetedEvent<HTMLInputElement>;
type FingerEvent = TargetedPointerEvent<HTMLInputElement>;

interface Finger {
  does: 'touch' | 'drag' | 'scroll' | 'nothing';
  x: number;
  y: number;
  /** Where the thumb was when the finger came, and where the first touch has put it. */
  before: number;
  touched?: number;
}

/** A finger that moves less than this is tapping. */
const SLOP = 8;

/**
 * For a range input. A finger that comes down on it may only want to scroll the page, so its first
 * touch counts when it drags on or lifts. What it has dragged when the phone takes it away counts, too.
 */
export function useRangeFinger(
  onChanged: (input: HTMLInputElement) => void,
  onChangeEnd: (input: HTMLInputElement) => void,
) {
  const finger = useRef<Finger>(undefined);
  const lift = (input: HTMLInputElement, isTap: boolean) => {
    const { current } = finger;
    if (!current || current.does === 'nothing') return;
    const { before, touched } = current;
    current.does = 'nothing';
    // The page may have been drawn anew meanwhile, with the old value.
    input.valueAsNumber = isTap ? (touched ?? before) : before;
    if (!isTap || touched === undefined) return;
    onChanged(input);
    onChangeEnd(input);
  };
  return {
    onPointerDown(event: FingerEvent) {
      const before = event.currentTarget.valueAsNumber;
      const isTouch = event.pointerType === 'touch';
      finger.current = isTouch ? { does: 'touch', ...stagePlace(event), before } : undefined;
    },
    onPointerMove(event: FingerEvent) {
      const { current } = finger;
      if (current?.does !== 'touch') return;
      const { x, y } = stagePlace(event);
      // On the turned stage a browser doesn't take it for a scroll by itself.
      const along = Math.abs(x - current.x);
      if (Math.abs(y - current.y) > Math.max(SLOP, along)) current.does = 'scroll';
    },
    onPointerUp({ currentTarget }: FingerEvent) {
      if (finger.current?.does !== 'drag') lift(currentTarget, finger.current?.does === 'touch');
    },
    onPointerCancel({ currentTarget }: FingerEvent) {
      if (finger.current?.does !== 'drag') return lift(currentTarget, false);
      finger.current.does = 'nothing';
      onChangeEnd(currentTarget);
    },
    onInput({ currentTarget }: RangeEvent) {
      const { current } = finger;
      if (current?.does === 'scroll') currentTarget.valueAsNumber = current.before;
      else if (current?.does === 'touch' && current.touched === undefined)
        current.touched = currentTarget.valueAsNumber;
      else {
        if (current?.does === 'touch') current.does = 'drag';
        if (current?.does === 'nothing') finger.current = undefined; // keys do it now
        onChanged(currentTarget);
      }
    },
    onChange({ currentTarget }: RangeEvent) {
      if (finger.current?.does !== 'nothing') onChangeEnd(currentTarget);
    },
  };
}
