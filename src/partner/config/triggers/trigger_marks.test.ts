import { expect, test } from 'vitest';
import { activeMarks } from './trigger_marks';

test.each<[range: [number, number], first: number, last: number]>([
  [[0, 100], 0, 14],
  [[5, 90], 1, 13],
  [[50, 100], 8, 14],
])('a trigger that is active from %j lights the marks %i to %i', (range, first, last) => {
  const marks = activeMarks(range);
  expect([marks[0], marks.at(-1), marks.length]).toEqual([first, last, last - first + 1]);
});
