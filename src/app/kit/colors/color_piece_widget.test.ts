/*
 * Checks what a tap on a colour does to the list of chosen ones for each kind of light: replace,
 * push out the oldest, fill up to three, or leave it alone. A colour already in the list changes
 * nothing.
 */
import { expect, test } from 'vitest';
import { addColor } from './color_piece_widget';

const RED = 0xff0000;
const GREEN = 0x00ff00;
const BLUE = 0x0000ff;
const PINK = 0xff00ff;

test.each([
  { colorModel: 'ONE_COLOR', from: [], tap: RED, gives: [RED] },
  { colorModel: 'ONE_COLOR', from: [RED], tap: GREEN, gives: [GREEN] },
  { colorModel: 'FULL_COLOR', from: [RED], tap: GREEN, gives: [GREEN] },
  { colorModel: 'TWO_COLOR', from: [RED], tap: GREEN, gives: [RED, GREEN] },
  { colorModel: 'TWO_COLOR', from: [RED, GREEN], tap: BLUE, gives: [GREEN, BLUE] },
  { colorModel: 'TWO_COLOR', from: [RED, GREEN], tap: RED, gives: [RED, GREEN] },
  { colorModel: 'THREE_COLOR', from: [RED, GREEN], tap: BLUE, gives: [RED, GREEN, BLUE] },
  { colorModel: 'THREE_COLOR', from: [RED, GREEN, BLUE], tap: PINK, gives: [RED, GREEN, BLUE] },
  { colorModel: 'COLORFUL', from: [RED], tap: GREEN, gives: [RED] },
] as const)('$colorModel: a tap on $tap makes $gives of $from', (row) => {
  // addColor changes the list in place, so it gets a copy, and the expectation looks at that same
  // copy.
  const colors: number[] = [...row.from];
  addColor(colors, row.tap, row.colorModel);
  expect(colors).toEqual(row.gives);
});
