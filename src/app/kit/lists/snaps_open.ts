/** Pixels a second from which a fling decides, however far the row was drawn. */
const FLING = 200;

/** Whether a swiped row stays open when the finger leaves it; a speed to the left is positive. */
export function snapsOpen(uncovered: number, buttonWidth: number, speed: number) {
  if (Math.abs(speed) > FLING) return speed > 0;
  return uncovered > buttonWidth / 2;
}
