import { expect, test } from 'vitest';
import { placeMenu } from './place_menu';

const screen = { width: 375, height: 667 };
const menu = { width: 248, height: 200 };

test.each([
  ['under a button at the left', { left: 20, top: 100, width: 80, height: 30 }, [20, 134]],
  ['flush with a row at the right', { left: 0, top: 100, width: 375, height: 60 }, [111, 164]],
  ['above a button near the foot', { left: 300, top: 600, width: 60, height: 40 }, [111, 396]],
])('a menu opens %s', (_, anchor, [left, top]) => {
  expect(placeMenu(anchor, menu, screen)).toEqual({ left, top });
});

test('a menu that belongs above its button stands there as long as it fits', () => {
  const top = (top: number) =>
    placeMenu({ left: 20, top, width: 80, height: 30 }, menu, screen, true).top;
  expect([top(300), top(100)]).toEqual([96, 134]);
});

test('a menu that fits on neither side stays on the screen', () => {
  const anchor = { left: 20, top: 300, width: 80, height: 30 };
  expect(placeMenu(anchor, { width: 248, height: 600 }, screen).top).toBe(51);
});
