import type { TargetedPointerEvent } from 'preact';

interface Follower {
  /** Both are given the place in the element, in units of the stage. */
  down: (x: number, y: number) => void;
  move: (x: number, y: number) => void;
  /** Runs once after every `down`, also when the system takes the finger away. */
  up: () => void;
}

/**
 * Props for an element, `width` units of the stage wide, that one finger or the mouse plays on,
 * even when it leaves the element. What lies in the element must not take pointers itself.
 */
export function followFinger(width: number, { down, move, up }: Follower) {
  // The browser counts these offsets along the element's own sides, also on a turned stage.
  const place = ({ currentTarget, offsetX, offsetY }: TargetedPointerEvent<HTMLElement>) => {
    const unit = currentTarget.clientWidth / width;
    return [offsetX / unit, offsetY / unit] as const;
  };
  return {
    onPointerDown: (event: TargetedPointerEvent<HTMLElement>) => {
      if (!event.isPrimary || event.button !== 0) return;
      event.currentTarget.setPointerCapture(event.pointerId);
      down(...place(event));
    },
    onPointerMove: (event: TargetedPointerEvent<HTMLElement>) => {
      if (event.currentTarget.hasPointerCapture(event.pointerId)) move(...place(event));
    },
    onLostPointerCapture: up,
  };
}

/** Where an arrow key points, to the right and down. */
export const arrows: Record<string, readonly [x: number, y: number]> = {
  ArrowRight: [1, 0],
  ArrowLeft: [-1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};
