import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { InitDBData } from '../../stored_games/init_db_data';
import {
  besideButton,
  circlesMeet,
  dragged,
  edgeAt,
  overButton,
  pulled,
  stickValue,
  stickWidth,
} from './canvas_geometry';

const phone = { width: 1200, height: 600 };
const square = (x: number, y: number, side: number) => ({
  left: x,
  top: y,
  width: side,
  height: side,
});
const onScreen = (screen: typeof phone) =>
  vi.spyOn(InitDBData, 'screen', 'get').mockReturnValue(screen);

beforeEach(() => void onScreen(phone));
afterEach(() => vi.restoreAllMocks());

test('a dragged button never leaves the canvas', () => {
  const button = square(100, 100, 50);
  expect(dragged(button, { x: 20, y: -30 }, phone)).toEqual(square(120, 70, 50));
  expect(dragged(button, { x: -500, y: 9000 }, phone)).toEqual(square(0, 550, 50));
});

test('a stick grows about its centre while one of its edges is pulled, between two limits', () => {
  const stick = square(300, 100, 300);
  const pull = (from: { x: number; y: number }, by: { x: number; y: number }) => {
    const edge = edgeAt(from, stick);
    return edge && pulled(stick, edge, by, phone);
  };
  expect(pull({ x: 600, y: 250 }, { x: 40, y: 99 })).toEqual(square(280, 80, 340));
  expect(pull({ x: 450, y: 100 }, { x: 0, y: 30 })).toEqual(square(315, 115, 270));
  expect(pull({ x: 300, y: 250 }, { x: -900, y: 0 })?.width).toBe(400);
  expect(pull({ x: 450, y: 400 }, { x: 0, y: -900 })?.width).toBe(240);
  // Just outside of where an edge can be taken, the finger drags the whole stick.
  expect(pull({ x: 500, y: 100 }, { x: 9, y: 9 })).toBeUndefined();
});

test('a number from 10 to 50 stands for the width of a stick', () => {
  const canvas = { width: 780, height: 360 };
  onScreen(canvas);
  for (const [value, width] of [
    [10, 156],
    [30, 208],
    [50, 260],
  ] as const) {
    expect(stickWidth(value, canvas)).toBeCloseTo(width);
    expect(stickValue(width, canvas)).toBe(value);
  }
  expect(stickValue(20, canvas)).toBe(10);
  // Where the app has a quarter of the screen, sticks are drawn half as wide.
  expect(stickWidth(30, { width: 390, height: 180 })).toBeCloseTo(104);
});

test('a button is over the bin when their circles touch', () => {
  const bin = square(100, 20, 40);
  expect(circlesMeet(square(140, 20, 40), bin)).toBe(true);
  expect(circlesMeet(square(135, 55, 40), bin)).toBe(false);
});

test('menus stand beside their button, and always wholly on the screen', () => {
  const menu = { width: 100, height: 140 };
  expect(besideButton(square(500, 50, 60), menu, phone)).toEqual({ x: 560, y: 50 });
  expect(besideButton(square(1100, 540, 60), menu, phone)).toEqual({ x: 1000, y: 460 });
  const eye = { width: 124, height: 60 };
  expect(overButton(square(500, 200, 60), eye, phone)).toEqual({ x: 468, y: 140, isAbove: true });
  expect(overButton(square(0, 10, 60), eye, phone)).toEqual({ x: 0, y: 70, isAbove: false });
});
