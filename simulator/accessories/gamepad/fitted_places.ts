import type { Point } from '../../phone/touches';

/** How far the gamepad reaches in its fitted mode, by what it is told. */
const reaches: Point[] = [
  [0.9, 0],
  [8.2, 5],
  [12.6, 10],
  [18.4, 20],
  [23.2, 30],
  [30.5, 50],
  [37.7, 75],
  [43.8, 100],
  [54, 150],
  [63.7, 200],
  [83, 300],
  [103.5, 400],
  [129.5, 500],
  [161.1, 600],
  [198.9, 700],
  [242.2, 800],
  [291.6, 900],
  [347.5, 1000],
];

export function reachOf(told: number) {
  const next = Math.max(
    1,
    reaches.findIndex(([most]) => told <= most),
  );
  const [[low, near], [high, far]] = [reaches[next - 1], reaches[next]] as [Point, Point];
  return near + ((told - low) / (high - low)) * (far - near);
}

/** The gamepad counts up and to the right, from the lower left corner of a screen that is so high. */
export function fittedPlace([up, right]: Point, height: number): Point {
  const told = Math.hypot(up, right);
  const scale = told && reachOf(told) / told;
  return [right * scale, height - up * scale];
}
