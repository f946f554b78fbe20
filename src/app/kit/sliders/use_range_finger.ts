import type { TargetedEvent, TargetedPointerEvent } from 'preact';
import { useRef } from 'preact/hooks';
import { useRedraw } from '../change_notifier';
import { stagePlace } from '../stage/stage_place';

type RangeEvent = TargetedEvent<HTMLInputElement>;
type FingerEvent = TargetedPointerEvent<HTMLInputElement>;

interface Finger {
  x: number;
  y: number;
  does?: 'drag' | 'scroll';
  /** Where the thumb goes if the finger was only tapping. */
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
  /** Runs once after all changes of a drag, a tap or a key. */
  onChangeEnd: (input: HTMLInputElement) => void,
) {
  const finger = useRef<Finger>(undefined);
  const hasChanged = useRef(false);
  const redraw = useRedraw();
  const change = (input: HTMLInputElement) => {
    hasChanged.current = true;
    onChanged(input);
  };
  const end = ({ currentTarget }: RangeEvent) => {
    finger.current = undefined;
    if (hasChanged.current) onChangeEnd(currentTarget);
    hasChanged.current = false;
  };
  return {
    onPointerDown(event: FingerEvent) {
      finger.current = event.pointerType === 'touch' ? stagePlace(event) : undefined;
    },
    onPointerMove(event: FingerEvent) {
      const { current } = finger;
      if (!current || current.does) return;
      const { x, y } = stagePlace(event);
      const [along, across] = [Math.abs(x - current.x), Math.abs(y - current.y)];
      if (Math.max(along, across) > SLOP) current.does = along > across ? 'drag' : 'scroll';
    },
    onPointerUp(event: FingerEvent) {
      const { does, touched } = finger.current ?? {};
      if (!does && touched !== undefined) {
        event.currentTarget.valueAsNumber = touched;
        change(event.currentTarget);
      }
      end(event);
    },
    onPointerCancel: end,
    onInput({ currentTarget }: RangeEvent) {
      const { current } = finger;
      if (!current || current.does === 'drag') return change(currentTarget);
      current.touched = currentTarget.valueAsNumber;
      redraw(); // with the value that still holds
    },
    onChange: end,
  };
}
