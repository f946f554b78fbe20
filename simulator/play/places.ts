import type { Point } from '../phone/touches';

/** A point of the screen in the eyes of whom the phone lies before, and the other way round. */
export const seenFrom = (rotation: 90 | 270, [x, y]: Point): Point =>
  rotation === 90 ? [x, y] : [1 - x, 1 - y];

/** Where a pointer is on something that fills the game's screen, which may be turned by CSS. */
export function pointUnder({ clientX, clientY }: PointerEvent, place: Element): Point {
  const { left, top, width, height } = place.getBoundingClientRect();
  const across = (clientX - left) / width;
  const down = (clientY - top) / height;
  return height > width ? [1 - down, across] : [across, down];
}
