import { expect, test } from 'vitest';
import { boxOf, centreOf } from './button_places';
import { type GameMapBt, setposition } from './game_map_bt';

const phone = { width: 1200, height: 600 };
const square = (x: number, y: number, side: number) => ({
  left: x,
  top: y,
  width: side,
  height: side,
});

test('a layout made on another phone has its round buttons over the same things of the game, and they keep their size when they are moved there', () => {
  const other = { width: 1000, height: 1000 };
  const button = setposition({}, square(500, 500, 100), other);
  const box = boxOf(button, phone);
  expect(centreOf(box)).toEqual({ x: 660, y: 330 });
  setposition(button, box, phone);
  expect(boxOf(button, other).width).toBeCloseTo(100);
});

test.each<[string, GameMapBt, object]>([
  ['without a size', { dDxscale: 0.5, dDyscale: 0.5, dWidthscale: 0 }, square(561, 261, 78)],
  ['beside the screen', { sDx: 5000, sDy: -70, sWidth: 50 }, square(1150, 0, 50)],
  ['larger than the screen', { sDx: 0, sDy: 0, sWidth: 9000 }, square(600, 0, 600)],
  ['without a place', {}, square(0, 0, 78)],
  ['of endless numbers', { dDxscale: Infinity, dDyscale: 0, sWidth: Infinity }, square(0, 0, 78)],
])('a button %s can be seen and touched', (_, button, box) => {
  expect(boxOf(button, phone)).toEqual(box);
});
