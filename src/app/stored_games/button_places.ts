import { between } from '../kit/between';
import type { Box, Place } from '../kit/stage/stage_place';
import { type GameMapBt, setposition } from './game_map_bt';
import { InitDBData } from './init_db_data';

export type Size = Pick<Box, 'width' | 'height'>;

/** What a button gets, as a part of the canvas's height, whose own size is lost. */
const USUAL_SIDE = 0.13;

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

/** A new button's place: the free one nearest to the middle, or the one with the most room. */
export function newPlace(side: number, others: GameMapBt[], canvas: Size): Box {
  const taken = others.map((other) => boxOf(other, canvas));
  const roomAt = ({ x, y }: Place) =>
    Math.min(
      ...taken.map((box) => {
        const other = centreOf(box);
        return Math.hypot(x - other.x, y - other.y) - (side + box.width) / 2;
      }),
    );
  const middle = { x: canvas.width / 2, y: canvas.height / 2 };
  const away = (place: Place) => Math.hypot(place.x - middle.x, place.y - middle.y);
  const places = stepsAround(middle.x, side)
    .flatMap((x) => stepsAround(middle.y, side).map((y) => ({ x, y })))
    .sort((one, other) => away(one) - away(other));
  const free = places.find((place) => roomAt(place) > -1);
  const [widest = middle] = free ? [free] : places.sort((a, b) => roomAt(b) - roomAt(a));
  return squareAround(widest, side, canvas);
}

/** Where on a line of twice this length something of this size can have its middle. */
function stepsAround(middle: number, side: number) {
  const steps = Math.max(0, Math.floor((middle - side / 2) / (side / 4)));
  return Array.from({ length: 2 * steps + 1 }, (_, i) => middle + (i - steps) * (side / 4));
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
  // The smaller side would shrink a button whenever it's moved on a screen of another shape.
  const side = Math.min(Math.sqrt(width * height), canvas.height);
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

/**
 * Lays a button's centre there. One that is there, but for the rounding of who asks, stays as it is.
 * Answers whether it had to be pushed onto the canvas.
 */
export function layAt(
  button: GameMapBt,
  centre: Place,
  canvas: Size,
  side = boxOf(button, canvas).width,
) {
  const away = ({ x, y }: Place) => Math.hypot(x - centre.x, y - centre.y);
  const before = boxOf(button, canvas);
  const isThere = away(centreOf(before)) < 1 && side === before.width;
  if (isThere || !Number.isFinite(centre.x + centre.y + side)) return false;
  const box = squareAround(centre, side, canvas);
  setposition(button, box, canvas);
  return away(centreOf(box)) >= 2;
}

/** How wide a stick may be on a canvas, so that a game has it in the limits of the whole screen. */
export function stickLimits({ width, height }: Size) {
  const { screen } = InitDBData;
  const scale = Math.sqrt((width * height) / (screen.width * screen.height));
  return [(scale * screen.width) / 5, (scale * screen.width) / 3] as const;
}
