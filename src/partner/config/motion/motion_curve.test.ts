import { expect, test } from 'vitest';
import { curvePath } from './motion_curve';

test.each([
  [30, 0, 'M20 160C20,55 243.33,20 290,20'],
  [42, 0, 'M20 160C20,73 251.33,20 290,20'],
  [100, 0, 'M20 160C20,160 290,20 290,20'],
  [255, 0, 'M20 160C206,160 290,20 290,20'],
  [60, 100, 'M20 105.1C20,45.1 263.33,20 290,20'],
])('a response of %i with a compensation of %i is drawn as %s', (curve, compensation, path) => {
  expect(curvePath(curve, compensation)).toBe(path);
});
