import { between } from '../between';
import type { Box } from '../stage/stage_place';

type Size = Pick<Box, 'width' | 'height'>;

const GAP = 4;
const EDGE = 16;

/**
 * Places a menu beside the element that it belongs to, which stays legible: under it, or above it
 * when there is more room or the menu belongs there, flush with the side that is nearer to the edge
 * of the screen, and always wholly on the screen.
 */
export function placeMenu(anchor: Box, menu: Size, screen: Size, belongsAbove = false) {
  const { left, top, width, height } = anchor;
  const isLeft = left + width / 2 < screen.width / 2;
  const roomBelow = screen.height - EDGE - (top + height + GAP);
  const roomAbove = top - GAP - EDGE;
  const isBelow = belongsAbove
    ? menu.height > roomAbove && roomBelow > roomAbove
    : menu.height <= roomBelow || roomBelow >= roomAbove;
  return {
    left: between(
      EDGE,
      isLeft ? left : left + width - menu.width,
      screen.width - EDGE - menu.width,
    ),
    top: between(
      EDGE,
      isBelow ? top + height + GAP : top - GAP - menu.height,
      screen.height - EDGE - menu.height,
    ),
  };
}
