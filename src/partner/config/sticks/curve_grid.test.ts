import { expect, test } from 'vitest';
import { type Curve, indexUnder, moved, placeOf, pointUnder } from './curve_grid';
import { curvesOf } from './stick_curve_save';

const curve: Curve = [
  [30, 30],
  [70, 70],
];

test('a finger is on the point that is drawn under it, and beyond the grid on the next one', () => {
  for (let value = 0; value <= 100; value++)
    expect(pointUnder(...placeOf([value, value]))).toEqual([value, value]);
  expect([pointUnder(-40, 500), pointUnder(500, -40)].join(' ')).toBe('0,0 100,100');
});

test('a finger takes the point that is nearer sideways, and the second one from the middle', () => {
  expect([0, 149, 150, 300].map((x) => indexUnder(x, curve))).toEqual([0, 0, 1, 1]);
});

test.each([
  ['the first one freely', 0, [10, 60], '10,60,70,70'],
  ['the first one as far as the second', 0, [90, 80], '70,70,70,70'],
  ['the second one as far as the first', 1, [10, 100], '30,30,30,100'],
] as const)('a drag moves %s', (_, index, point, result) => {
  expect(`${moved(curve, index, point)}`).toBe(result);
});

test.each([
  [0, 0, '10,20,60,90', '30,30,70,70'],
  [1, 0, '30,30,70,50', '30,30,70,40'],
  [1, 10, '30,30,70,30', '30,30,70,40'],
  [2, 4, '30,30,70,88', '30,30,70,90'],
  [3, 0, '30,30,30,40', '30,30,30,50'],
])('a curve of type %i at %i runs over %s, beside %s', (type, offset, points, usual) => {
  const custom: Curve = [
    [10, 20],
    [60, 90],
  ];
  const { curve, base } = curvesOf({ type, custom, offsets: Array(4).fill(offset) });
  expect([`${curve}`, `${base}`]).toEqual([points, usual]);
});
