import { between } from '../../kit/between';
import type { Box, Place } from '../../kit/stage/stage_place';
import { centreOf, type Size, squareAround, stickLimits } from '../../stored_games/button_places';

/** A knob's width as a part of its stick's. */
const KNOB = 0.25;

/** The numbers that stand for the narrowest and the widest stick. */
const stickScale = [10, 50] as const;

/** How wide a number makes the stick, and the number that a stick of this width has. */
export function stickWidth(value: number, canvas: Size) {
  const [least, most] = stickLimits(canvas);
  const [first, last] = stickScale;
  return least + ((value - first) / (last - first)) * (most - least);
}
export function stickValue(width: number, canvas: Size) {
  const [least, most] = stickLimits(canvas);
  const [first, last] = stickScale;
  const value = first + (Math.trunc(width - least) / (most - least)) * (last - first);
  return Math.ceil(between(first, value, last));
}

const edges = [
  [0, -1],
  [0, 1],
  [-1, 0],
  [1, 0],
] as const;
type Edge = (typeof edges)[number];

/** The edge, as the way out over it, around whose middle a finger lies that wants to pull it. */
export function edgeAt({ x, y }: Place, box: Box): Edge | undefined {
  const { x: middle, y: centre } = centreOf(box);
  return edges.find(
    ([right, down]) =>
      Math.abs(x - middle - (right * box.width) / 2) < box.width / 6 &&
      Math.abs(y - centre - (down * box.height) / 2) < box.height / 6,
  );
}

/** A stick after a finger has pulled one of its edges this far: it grows about its centre. */
export function pulled(box: Box, [right, down]: Edge, by: Place, canvas: Size): Box {
  const [least, most] = stickLimits(canvas);
  const side = between(least, box.width + right * by.x + down * by.y, most);
  return squareAround(centreOf(box), side, canvas);
}

/** A button after a finger has dragged it this far. */
export function dragged(box: Box, by: Place, canvas: Size): Box {
  const { x, y } = centreOf(box);
  return squareAround({ x: x + by.x, y: y + by.y }, box.width, canvas);
}

/** How far a stick's knob goes with a finger that goes this far: not over the stick's rim. */
export function pulledKnob(stick: Box, by: Place): Place {
  const reach = stick.width * (1 / 2 - KNOB / 2);
  const way = 0.7 * Math.hypot(by.x, by.y);
  const part = way > reach ? (0.7 * reach) / way : 0.7;
  return { x: by.x * part, y: by.y * part };
}

/** Whether the circles in two boxes touch. */
export function circlesMeet(one: Box, other: Box) {
  const [a, b] = [centreOf(one), centreOf(other)];
  return Math.hypot(a.x - b.x, a.y - b.y) <= (one.width + other.width) / 2;
}

/** A menu at a button's right side, or at its left if there is no room. */
export function besideButton(button: Box, menu: Size, canvas: Size): Place {
  const right = button.left + button.width;
  const x = right + menu.width > canvas.width ? button.left - menu.width : right;
  return {
    x: between(0, x, canvas.width - menu.width),
    y: between(0, button.top, canvas.height - menu.height),
  };
}

/** A menu centred over a button, or under it if there is no room. */
export function overButton(button: Box, menu: Size, canvas: Size): Place & { isAbove: boolean } {
  const above = button.top - menu.height;
  const isAbove = above >= 0;
  return {
    x: between(0, centreOf(button).x - menu.width / 2, canvas.width - menu.width),
    y: isAbove ? above : Math.min(button.top + button.height, canvas.height - menu.height),
    isAbove,
  };
}
