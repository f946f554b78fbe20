import type { Box, Place } from '../kit/stage/stage_place';
import { type GameMapBt, setposition } from './game_map_bt';

export type Size = Pick<Box, 'width' | 'height'>;

/** What a button gets, as a part of the canvas's height, whose own size is lost. */
const USUAL_SIDE = 0.13;

export const between = (low: number, value: number, high: number) =>
  Math.max(low, Math.min(value, high));

export const centreOf = ({ left, top, width, height }: Box): Place => ({
  x: left + width / 2,
  y: top + height / 2,
});

/** The square around a centre, pushed onto the canvas if it's not wholly there. */
export function squareAround({ x, y }: Place, side: number, canvas: Size): Box {
  return {
    left: between(0, x - side / 2, canvas.width - side),
    top: between(0, y - side / 2, canvas.height - side),
    width: side,
    height: side,
  };
}

/** A new button's place: the middle, or as far beside it as others leave no room to see the new one. */
export function newPlace(side: number, others: GameMapBt[], canvas: Size): Box {
  const centres = others.map((other) => centreOf(boxOf(other, canvas)));
  const middle = { x: canvas.width / 2, y: canvas.height / 2 };
  const isFree = (place: Place) =>
    centres.every(({ x, y }) => Math.hypot(x - place.x, y - place.y) > side / 4);
  let place = middle;
  while (!isFree(place) && place.x + side < canvas.width)
    place = { ...place, x: place.x + side / 2 };
  return squareAround(place, side, canvas);
}

/**
 * Where a button lies on a canvas of this size, which needn't be the one that it was laid on. There
 * its centre stays over the same thing of the game, and it stays round.
 */
export function boxOf(button: GameMapBt, canvas: Size): Box {
  const part = (scale: number | undefined, length: number | undefined, side: number) => {
    const value = scale ?? (length ?? 0) / side;
    return Number.isFinite(value) ? value * side : 0;
  };
  const width = part(button.dWidthscale, button.sWidth, canvas.width);
  const height = part(button.dHeightscale, button.sWidth, canvas.height);
  const left = part(button.dDxscale, button.sDx, canvas.width);
  const top = part(button.dDyscale, button.sDy, canvas.height);
  const side = Math.min(width, height, canvas.height);
  const centre = centreOf({ left, top, width, height });
  return squareAround(centre, side > 0 ? side : USUAL_SIDE * canvas.height, canvas);
}

/** A button with its place on this canvas in pixels; those of another phone would miss the game's. */
export function laidOn<Button extends GameMapBt>(button: Button, canvas: Size): Button {
  const box = boxOf(button, canvas);
  const { sDx = Number.NaN, sDy = Number.NaN, sWidth = Number.NaN } = button;
  const isThere = Math.hypot(box.left - sDx, box.top - sDy, box.width - sWidth) < 1 / 2;
  return isThere ? button : setposition({ ...button }, box, canvas);
}
