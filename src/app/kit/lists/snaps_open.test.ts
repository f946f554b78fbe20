import { expect, test } from 'vitest';
import { snapsOpen } from './snaps_open';

test.each([
  { uncovered: 10, speed: 201, open: true },
  { uncovered: 80, speed: -201, open: false },
  { uncovered: 41, speed: -200, open: true },
  { uncovered: 40, speed: 200, open: false },
])('a row drawn $uncovered of 80 at speed $speed: open $open', ({ uncovered, speed, open }) => {
  expect(snapsOpen(uncovered, 80, speed)).toBe(open);
});
