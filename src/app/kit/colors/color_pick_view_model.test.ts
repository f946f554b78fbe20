/*
 * Drives the view model of the colour strip without drawing it: presetColor sets the dots, then
 * down, move and up play a finger. Places count from the left edge of the control, so the first
 * colour of the strip lies at 12.5 and each further main colour 50 units on.
 */
import { expect, test } from 'vitest';
import { ColorPickViewModel } from './color_pick_view_model';

const RED = 0xff0000;
const GREEN = 0x00ff00;
const BLUE = 0x0000ff;

function strip(...colors: number[]) {
  const model = new ColorPickViewModel();
  model.presetColor(colors);
  return model;
}
const places = (model: ColorPickViewModel) => model.mColorIndicatorBeanList.map(({ x }) => x);

// Green is the third main colour: 2 * 50 + 12.5 = 112.5. A colour beside the strip takes on that
// of its nearest place, but at the left end it keeps its own.
test.each([
  { given: 'the left end', color: RED, x: 12.5, shown: RED },
  { given: 'a colour of the strip', color: GREEN, x: 112.5, shown: GREEN },
  { given: 'a colour beside the strip', color: 0x0a00f0, x: 214.5, shown: 0x0a00ff },
  { given: 'one that is nearest to the left end', color: 0x800000, x: 12.5, shown: 0x800000 },
])('the dot of $given stands at $x', ({ color, x, shown }) => {
  const model = strip(color);
  expect([places(model), model.colors]).toEqual([[x], [shown]]);
});

// Places from 12.5 down and from 314.5 up are refused, so the dot keeps its last valid one. Just
// inside the ends the second and the second last colour are given: 12.6 yields 0xff0500, not pure
// red.
test.each([
  { drag: 'to yellow', to: [62.5], x: 62.5, color: 0xffff00 },
  { drag: 'to the very left', to: [12.6], x: 12.6, color: 0xff0500 },
  { drag: 'to the very right', to: [314.4], x: 314.4, color: 0xff0034 },
  { drag: 'beyond the left end', to: [62.5, 12.5, -40], x: 62.5, color: 0xffff00 },
  { drag: 'beyond the right end', to: [62.5, 314.5, 400], x: 62.5, color: 0xffff00 },
])('a dot that is dragged $drag ends at $x', ({ to, x, color }) => {
  const model = strip(GREEN);
  // 120 is 7.5 away from the dot at 112.5, within the reach of 12.5; the press alone does not
  // shift it.
  model.down(120);
  for (const place of to) model.move(place);
  expect(model.up()).toBe(true);
  expect([places(model), model.colors]).toEqual([[x], [color]]);
});

test('a press takes the first of the dots that lie there and makes it the last', () => {
  const model = strip(RED, GREEN, GREEN, BLUE);
  model.down(112.5);
  expect(model.mColorIndicatorBeanList.map(({ index, isDown }) => [index, isDown])).toEqual([
    [0, false],
    [2, false],
    [3, false],
    [1, true],
  ]);
});

test('a press beside the dots takes none', () => {
  const model = strip(RED, GREEN);
  model.down(60);
  model.move(80);
  expect([model.up(), model.colors]).toEqual([false, [RED, GREEN]]);
});

test("the dots follow their owner's colours, but stay under the finger", () => {
  const model = strip(RED, GREEN);
  model.down(12.5);
  model.move(70.5);
  // The held dot keeps the list from being replaced, yet the model remembers blue as the owner's
  // latest colours.
  model.presetColor([BLUE]);
  model.up();
  const reported = model.colors;
  expect(reported[0]).toBe(GREEN);

  model.presetColor(reported);
  expect(places(model)).toEqual([112.5, 70.5]);
  // Blue counts as new again only because the reported colours were handed in between.
  model.presetColor([BLUE]);
  expect(model.colors).toEqual([BLUE]);
});
