/*
 * Checks the conversions behind the round picker: colour to HSV and back, a touched place to its
 * colour, a colour to the place of its thumb, and a finger's place to one within the rim. Places
 * are relative to the middle, with y growing downwards.
 */
import { expect, test } from 'vitest';
import { colorToHexTriplet } from './color';
import { colorAt, colorOfHsv, hsvOf, placeOf, placeWithin, type WheelPlace } from './color_wheel';

// For 8000FF blue is the largest part, so the hue is (128 / 255 + 4) * 60 = 270.12.
test.each([
  { hex: 'FF0000', hue: 0, saturation: 1, value: 1 },
  { hex: 'FFFF00', hue: 60, saturation: 1, value: 1 },
  { hex: '8000FF', hue: 270.12, saturation: 1, value: 1 },
  { hex: 'FF0030', hue: 348.71, saturation: 1, value: 1 },
  { hex: '406040', hue: 120, saturation: 0.33, value: 0.38 },
  { hex: 'FFFFFF', hue: 0, saturation: 0, value: 1 },
  { hex: '000000', hue: 0, saturation: 0, value: 0 },
])('$hex has the hue $hue, the saturation $saturation and the value $value', ({ hex, ...hsv }) => {
  const found = hsvOf(Number.parseInt(hex, 16));
  for (const part of ['hue', 'saturation', 'value'] as const)
    expect(found[part]).toBeCloseTo(hsv[part], 2);
  expect(colorToHexTriplet(colorOfHsv(found))).toBe(hex);
});

// Half way out the saturation is 0.5, which lifts green and blue to 128, hence FF8080. Beyond the
// radius the saturation stays at 1.
test.each<{ touch: string; at: WheelPlace; value?: number; gives: string }>([
  { touch: 'in the middle', at: [0, 0], gives: 'FFFFFF' },
  { touch: 'at the right', at: [120, 0], gives: 'FF0000' },
  { touch: 'at the bottom', at: [0, 120], gives: '8000FF' },
  { touch: 'at the left', at: [-120, 0], gives: '00FFFF' },
  { touch: 'at the top', at: [0, -120], gives: '80FF00' },
  { touch: 'half way to the right', at: [60, 0], gives: 'FF8080' },
  { touch: 'outside the wheel', at: [300, 0], gives: 'FF0000' },
  { touch: 'on a light at half its brightness', at: [120, 0], value: 0.5, gives: '800000' },
])('a touch $touch gives $gives', ({ at, value = 1, gives }) => {
  expect(colorToHexTriplet(colorAt(at, 120, value))).toBe(gives);
});

test.each([
  [0xffffff, [0, 0]],
  [0xff0000, [115, 0]],
  [0x00ffff, [-115, 0]],
  [0x80ff00, [0, -115]],
  [0x400000, [115, 0]],
] as const)('the thumb of %i stands at %j', (color, place) => {
  const [x, y] = placeOf(color, 115);
  // Rounding a tiny negative number gives -0, which toEqual tells apart from 0; adding 0 turns it
  // into 0.
  expect([Math.round(x) + 0, Math.round(y) + 0]).toEqual(place);
});

// [-300, 400] is 500 away from the middle, so a radius of 100 scales it by 0.2 to [-60, 80].
test.each([
  { place: [0, 0], stands: [0, 0] },
  { place: [30, 40], stands: [30, 40] },
  { place: [-300, 400], stands: [-60, 80] },
] as const)('a finger at $place has the thumb at $stands', ({ place, stands }) => {
  expect(placeWithin(place, 100)).toEqual(stands);
});
