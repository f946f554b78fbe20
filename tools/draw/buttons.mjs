/** The touch buttons of a layout: white marks on dark glass, to be seen over any game. */
import { keys, LINE } from './icons.mjs';
import { at, box, lettering, picture, round } from './svg.mjs';

const path = (d) => `<path d="${d}"/>`;

const word = (text) => {
  const { markup, width } = lettering(text, 3);
  const scale = Math.min(1.7, 34 / width);
  return `<g transform="translate(${30 - (width * scale) / 2} ${30 - 5 * scale})scale(${scale})" stroke-width="${Math.max(1.8 / scale, 1.55)}">${markup}</g>`;
};

const MOUSE = 'M21 26a9 9 0 0 1 18 0v8a9 9 0 0 1-18 0ZM21 28h18M30 17v11';
const mouse = (part) => `${path(MOUSE)}<path d="${part}" fill="#fff"/>`;

/** What stands on the keyboard's keys, by the names of their pictures. */
const marks = {
  ...Object.fromEntries(
    [...'WASDQERTFGZXCVB'].map((letter) => [letter.toLowerCase(), word(letter)]),
  ),
  ...Object.fromEntries([1, 2, 3, 4, 5, 6].map((digit) => [`num${digit}`, word(`${digit}`)])),
  ...Object.fromEntries(
    ['ESC', 'F1', 'F2', 'F3', 'F4', 'F5', 'TAB', 'SHIFT', 'ALT', 'G1', 'G2', 'G3', 'G4'].map(
      (name) => [name.toLowerCase(), word(name)],
    ),
  ),
  wave: word('~'),
  cap: word('CAPS'),
  ctr: word('CTRL'),
  space: path('M17 27v7h26v-7'),
  mouse_left: mouse('M21 28v-2a9 9 0 0 1 9-9v11Z'),
  mouse_right: mouse('M39 28v-2a9 9 0 0 0-9-9v11Z'),
  mouse_scroll: mouse('M28.5 20.5h3v5h-3Z'),
  side_top: mouse('M18.5 28.5h3v4h-3Z'),
  side_bottom: mouse('M18.5 35h3v4h-3Z'),
  mouse: `${path(MOUSE)}${path('M12 25l-4 5 4 5M48 25l4 5-4 5')}`,
};

/** What stands on the gamepad's. */
const padMarks = { lt: word('LT'), lb: word('LB'), l3: word('L3') };
const drawn = {
  ext_l: 'EXT_L',
  ext_r: 'EXT_R',
  up: 'top',
  right: 'right',
  down: 'bottom',
  left: 'left',
};
for (const [name, key] of Object.entries(drawn))
  padMarks[name] = at(
    12,
    12,
    1.5,
    `<g stroke-width="1.5">${keys[key].replaceAll('#000', '#fff')}</g>`,
  );

/** On the canvas the stick is three times as large as the others, and its lines no thicker. */
const button = (ground, mark, line = 2) =>
  picture(
    60,
    60,
    () =>
      `<path d="${ground}" fill="#0B1418" fill-opacity=".5" stroke-opacity=".85" stroke-width="${line}"/><g stroke-width="${line * 1.2}">${mark}</g>`,
    { more: `${LINE.replace(' stroke-width="1.75"', '')} stroke="#fff"` },
  );

const arrows = [0, 90, 180, 270]
  .map((turn) => `<path d="M26.5 9 30 5.5 33.5 9" transform="rotate(${turn} 30 30)"/>`)
  .join('');

const all = (table, name, draw) =>
  Object.fromEntries(
    Object.entries(table).map(([key, mark]) => [`btn_${key}_${name}`, draw(mark)]),
  );

export const svg = {
  ...all({ ...marks, ...padMarks }, 'normal', (mark) => button(round(30, 30, 28), mark)),
  ...all(marks, 'inner', (mark) => button(box(3, 3, 54, 54, 12), mark)),
  btn_rocker_normal: button(round(30, 30, 29), arrows, 0.8),
  btn_rocker_inner: picture(
    60,
    60,
    () =>
      '<circle cx="30" cy="30" r="28" fill="#fff" fill-opacity=".8" stroke="#0B1418" stroke-opacity=".3" stroke-width="2"/>',
  ),
};
