import { expect, test } from 'vitest';
import { BatteryRing } from './battery_ring';

test.each([
  [undefined, 'L --'],
  [0, 'L 0%'],
  [100, 'L 100%'],
  // What earbuds tell of one that is away, without the highest bit and with it.
  [127, 'L --'],
  [255, 'L --'],
])('a level of %s reads "%s"', (level, text) => {
  expect(BatteryRing({ label: 'L', icon: '', level }).props).toMatchObject({ 'aria-label': text });
});
