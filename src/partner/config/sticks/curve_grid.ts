import { between } from '../../../app/kit/between';

/** How far a stick is moved, and what the pad makes of it; both in percent. */
export type Point = readonly [x: number, y: number];
/** It runs straight from (0, 0) over both points to (100, 100). */
export type Curve = readonly [Point, Point];

/** The grid on which a curve is drawn, in units of the stage. */
export const WIDTH = 300;
export const HEIGHT = 220;

const ACROSS = 3;
const UP = 2.2;

export const placeOf = ([x, y]: Point) => [x * ACROSS, HEIGHT - y * UP] as const;

/** The point under a finger, which may leave the grid. */
export const pointUnder = (x: number, y: number): Point => [
  Math.trunc(between(0, x, WIDTH) / ACROSS),
  Math.trunc((HEIGHT + 1 - between(0, y, HEIGHT)) / UP),
];

/** The point that an arrow key leads to. */
export const pointBeside = ([x, y]: Point, [right, down]: readonly [number, number]): Point => [
  between(0, x + right, 100),
  between(0, y - down, 100),
];

/** Which point a finger takes, however high it is. */
export function indexUnder(x: number, [first, second]: Curve) {
  const value = Math.trunc(x / ACROSS);
  return Math.abs(value - first[0]) < Math.abs(value - second[0]) ? 0 : 1;
}

/** The curve with one point moved, at most to the other one. */
export const moved = ([first, second]: Curve, index: number, [x, y]: Point): Curve =>
  index === 0
    ? [[Math.min(x, second[0]), Math.min(y, second[1])], second]
    : [first, [Math.max(x, first[0]), Math.max(y, first[1])]];
