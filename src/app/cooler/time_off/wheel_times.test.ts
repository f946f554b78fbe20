import { expect, test } from 'vitest';
import { choiceFor, middleRow, minuteChoices, optionOf } from './wheel_times';

test.each([
  [true, 0, [30, 45], { 0: 30, 15: 30, 30: 30, 45: 45 }],
  [true, 1, [0, 15, 30, 45], { 0: 0, 15: 15, 45: 45 }],
  [false, 0, [0, 30], { 0: 0, 15: 0, 45: 30 }],
])(
  'a cooler with quarters (%s) takes with %i hours the minutes %j',
  (hasQuarters, hours, minutes, chosen) => {
    const choices = minuteChoices(hasQuarters, hours);
    expect(choices).toEqual(minutes);
    for (const [wanted, minute] of Object.entries(chosen))
      expect([wanted, choiceFor(choices, Number(wanted))]).toEqual([wanted, minute]);
  },
);

test.each([
  [60, 2, 2],
  [60, 1, 2],
  [60, 5, 5],
  [90, 2, 5],
  [0, 5, 0],
])(
  'a timer of %i minutes, with option %i chosen last, marks option %i',
  (minutes, last, marked) => {
    expect(optionOf(minutes, last)).toBe(marked);
  },
);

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
