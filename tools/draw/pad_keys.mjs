/** What stands on the keys of the partner's pads where that is no letter, for any colour. */
import { icon } from './icons.mjs';
import { lettering } from './svg.mjs';

const arrow = (turn) =>
  icon(`<path d="M12 6.5 18.5 16.5H5.5Z" fill="#000" transform="rotate(${turn} 12 12)"/>`);

export const svg = {
  pad_up: arrow(0),
  pad_right: arrow(90),
  pad_down: arrow(180),
  pad_left: arrow(270),
  pad_select: icon('M3.5 4.5h11v9h-11ZM9.5 13.5v6h11v-9h-6'),
  pad_start: icon('M4 6h16M4 12h16M4 18h16'),
  // The same two keys on a GP72.
  test_select: icon('M5 12h14'),
  test_start: icon('M12 5v14M5 12h14'),
  test_cup: icon(
    'M7.5 4h9v6a4.5 4.5 0 0 1-9 0ZM7.5 6H4c0 3.5 1.2 5 3.8 5M16.5 6H20c0 3.5-1.2 5-3.8 5M12 14.5V19M8 19.5h8',
  ),
  test_fn: icon(`<g transform="translate(4.5 7)">${lettering('FN').markup}</g>`),
};
