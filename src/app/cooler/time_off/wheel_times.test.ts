import { expect, test } from 'vitest';
import { DeviceKind } from '../../kit/util';
import { choiceFor, middleRow, minuteChoices } from './wheel_times';

const { chillvane3Pro, gripfrost3Pro } = DeviceKind;
test.each([
  [chillvane3Pro, 0, [30, 45], { 0: 30, 15: 30, 30: 30, 45: 45 }],
  [chillvane3Pro, 1, [0, 15, 30, 45], { 0: 0, 15: 15, 45: 45 }],
  [gripfrost3Pro, 0, [0, 30], { 0: 0, 15: 0, 45: 30 }],
])('a cooler of kind %i takes with %i hours the minutes %j', (kind, hours, minutes, chosen) => {
  const choices = minuteChoices(kind, hours);
  expect(choices).toEqual(minutes);
  for (const [wanted, minute] of Object.entries(chosen))
    expect([wanted, choiceFor(choices, Number(wanted))]).toEqual([wanted, minute]);
});

test.each([
  [0, 0, 26],
  [114, 2, 26],
  [121, 2, 24],
  [107, 2, 24],
  [142, 2, 18],
  [143, 3, 18],
  [-10, 0, 23.14],
])('a wheel scrolled by %i px shows row %i in its middle, %f px high', (scrolled, index, size) => {
  const middle = middleRow(scrolled);
  expect(middle.index).toBe(index);
  expect(middle.fontSize).toBeCloseTo(size, 1);
});
