/** Up to which distance each curve holds, and its coefficients from the highest power down. */
const curves: [end: number, coefficients: number[]][] = [
  [50, [5.098e-7, -7.208e-5, 0.003884, -0.1035, 1.883, 0.9446]],
  [200, [-7.399e-11, 3.894e-8, -4.083e-6, -9.957e-4, 0.4285, 11.83]],
  [400, [1.061e-11, -9.992e-9, 3.073e-6, -2.247e-4, 0.147, 31.26]],
  [600, [-5.193e-16, 1.314e-12, -1.323e-9, 2.896e-4, -1.649e-4, 57.31]],
  [Number.POSITIVE_INFINITY, [8.554e-8, 9.677e-5, 0.1435, 21.67]],
];

/** How far from the corner a gamepad in mode 3 must be told to tap, to tap that far from it. */
export function fit(distance: number) {
  const [, coefficients = []] = curves.find(([end]) => distance < end) ?? [];
  const last = coefficients.length - 1;
  return coefficients.reduce((sum, factor, index) => sum + factor * distance ** (last - index), 0);
}

/** The nearest whole number, halves away from zero. */
export const round = (value: number) => Math.sign(value) * Math.round(Math.abs(value));

/**
 * A place on a canvas of that height as a gamepad in mode 3 takes it: turned by a quarter, seen
 * from the lower left corner.
 */
export function fitPlace([x, y]: [number, number], height: number): [number, number] {
  const up = height - y;
  const distance = Math.hypot(up, x);
  if (distance === 0) return [0, 0];
  const fitted = fit(distance);
  return [round(fitted * (up / distance)), round(fitted * (x / distance))];
}
