/*
 * Checks how many segments a level lights, also below 0 and above 100, and what an unknown level
 * shows.
 */
import { expect, test } from 'vitest';
import { BatteryWidget, litSegments } from './battery_widget';

test.each([
  [0, 0],
  [-1, 1],
  [1, 1],
  [20, 1],
  [21, 2],
  [80, 4],
  [81, 5],
  [255, 5],
])('level %i lights %i segments', (level, lit) => {
  expect(litSegments(level)).toBe(lit);
});

test('a level of more than 100 % is not known', () => {
  expect(BatteryWidget({ level: 101 }).props.children).toBe('--');
});
