/** The drawing of how the pad's motion moves a stick, in units of the stage. */
export const WIDTH = 310;
export const HEIGHT = 180;
const MARGIN = 20;

const round = (value: number) => Math.round(value * 100) / 100;

/** How high the motion begins that a stick's own dead zone would swallow. */
export const bandTop = (compensation: number) =>
  round(HEIGHT - MARGIN - ((HEIGHT - 2 * MARGIN) / 255) * compensation);

/** 100 is a straight line; smaller values are quick at the start, larger ones slow. */
export function curvePath(curve: number, compensation: number) {
  const top = bandTop(compensation);
  const bend = 100 - curve;
  const first = bend < 0 ? [MARGIN - 1.2 * bend, top] : [MARGIN, top - 1.5 * bend];
  const second = [WIDTH - MARGIN - Math.max(0, bend) / 1.5, MARGIN];
  const points = [first, second, [WIDTH - MARGIN, MARGIN]];
  return `M${MARGIN} ${top}C${points.map((point) => point.map(round)).join(' ')}`;
}
