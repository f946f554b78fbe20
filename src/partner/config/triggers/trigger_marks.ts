/** Half the side of the dial, and the radius on which its marks stand. */
export const MIDDLE = 100;
const RADIUS = 71.25;
const MARKS = 15;
/** The marks of the whole dial, and one more that the last of them reaches. */
const STEPS = 16;

export type Side = 'left' | 'right';

/** Of the marks from 0 to 14, those that lie in the active travel of a trigger. */
export function activeMarks([start, end]: readonly [number, number]) {
  const first = Math.round((start / 100) * STEPS);
  const last = MARKS - Math.round(((100 - end) / 100) * STEPS);
  const all = Array.from({ length: MARKS }, (_, mark) => mark);
  return all.filter((mark) => mark >= first && mark <= last);
}

const pointAt = (angle: number) =>
  [Math.cos(angle), Math.sin(angle)].map((part) => (MIDDLE + part * RADIUS).toFixed(2));

/** The short arc of a mark. Both dials are read from their lower end up. */
function markPath(side: Side, mark: number, sweep: number) {
  const angle = side === 'left' ? 9 - mark / 10 : 0.3 + mark / 10;
  return `M${pointAt(angle)}A${RADIUS} ${RADIUS} 0 0 1 ${pointAt(angle + sweep)}`;
}

/** All marks of a dial as dots. */
export const scalePath = (side: Side) =>
  Array.from({ length: MARKS }, (_, mark) => markPath(side, mark, 0.02)).join('');

export const rangePath = (side: Side, range: readonly [number, number]) =>
  activeMarks(range)
    .map((mark) => markPath(side, mark, 0.08))
    .join('');
