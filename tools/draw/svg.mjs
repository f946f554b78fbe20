/** What all pictures share: colours, gradients, shading and lettering. Light falls from above. */

export const ACCENT = '#00DDAA';

let defs = new Map();

function define(markup) {
  if (!defs.has(markup))
    defs.set(
      markup,
      `${String.fromCharCode(97 + (defs.size % 26))}${defs.size > 25 ? Math.floor(defs.size / 26) : ''}`,
    );
  return defs.get(markup);
}

const stops = (list) =>
  list
    .map((stop, i) => {
      const [colour, offset] = stop.split(' ');
      return `<stop offset="${offset ?? Math.round((100 * i) / (list.length - 1))}%" stop-color="${colour}"/>`;
    })
    .join('');

/** Gradients take their colours in order, each with its place in per cent if it matters: `'#fff 40'`. */
export const down = (...colours) =>
  `url(#${define(`<linearGradient x2="0" y2="1">${stops(colours)}</linearGradient>`)})`;
export const across = (...colours) =>
  `url(#${define(`<linearGradient>${stops(colours)}</linearGradient>`)})`;
export const glow = (...colours) =>
  `url(#${define(`<radialGradient>${stops(colours)}</radialGradient>`)})`;
const gleam = (colour) =>
  `url(#${define(`<radialGradient cx=".34" cy=".12" r=".6">${stops([colour, '#fff0'])}</radialGradient>`)})`;

/** An outline for several uses: `<use href="#…"/>`. */
export const shape = (d) => define(`<path d="${d}"/>`);

/**
 * A picture of its own file. `draw` gives the markup; the gradients that it asks for come along.
 * `grid` is the inner size, when the picture is shown smaller or larger than it is drawn.
 */
export function picture(width, height, draw, { grid = `${width} ${height}`, more = '' } = {}) {
  defs = new Map();
  const body = draw();
  const shared = [...defs].map(([markup, id]) => markup.replace(/^<\w+/, `$& id="${id}"`)).join('');
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${grid}"${more}>${shared && `<defs>${shared}</defs>`}${body}</svg>\n`
    .replace(/\d*\.\d{3,}/g, (n) => String(Number(Number(n).toFixed(2))))
    .replace(/>\s+</g, '><');
}

export const at = (x, y, scale, markup, turn = 0) =>
  `<g transform="translate(${x} ${y})${turn ? `rotate(${turn})` : ''}${scale === 1 ? '' : `scale(${scale})`}">${markup}</g>`;
export const mirrored = (x, y, scale, markup, turn = 0) =>
  `<g transform="translate(${x} ${y})rotate(${-turn})scale(${-scale} ${scale})">${markup}</g>`;

/** A solid body in the three tones of a finish: lit from above, darker to the right, a gleam on top. */
export function solid(d, { light, tone, dark, gleams = '#fff8', rim = '#0000' }) {
  const id = shape(d);
  return `<use href="#${id}" fill="${down(light, `${tone} 45`, dark)}"/><use href="#${id}" fill="${across('#0000 50', '#0003')}"/><use href="#${id}" fill="${gleam(gleams)}" stroke="${rim}"/>`;
}

/** Something let into a surface: darkest under its upper edge. */
export const well = (d, light = '#3A444C', dark = '#0A0D10') =>
  `<path d="${d}" fill="${down(dark, light)}"/>`;

export const round = (x, y, r) =>
  `M${x - r} ${y}a${r} ${r} 0 1 0 ${2 * r} 0 ${r} ${r} 0 1 0-${2 * r} 0Z`;
export const box = (x, y, w, h, r) =>
  `M${x + r} ${y}h${w - 2 * r}a${r} ${r} 0 0 1 ${r} ${r}v${h - 2 * r}a${r} ${r} 0 0 1-${r} ${r}h${2 * r - w}a${r} ${r} 0 0 1-${r}-${r}v${2 * r - h}a${r} ${r} 0 0 1 ${r}-${r}Z`;

/** The kite of the app's mark, as it is embossed on products. */
export const emblem = (x, y, size, colour) =>
  `<path transform="translate(${x} ${y})scale(${size / 16})rotate(20)" fill="${colour}" d="M0-9 6.5-2 0 9-6.5-2Z"/>`;

export const shadow = (x, y, rx, ry = rx / 8) =>
  `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="${glow('#0005', '#0002 55', '#0000')}"/>`;

/** A light in the housing: a bright core in its own haze. */
export const lamp = (d, colour = ACCENT, width = 4) =>
  `<g fill="none" stroke="${colour}" stroke-linecap="round"><path d="${d}" stroke-width="${width * 2.6}" opacity=".25"/><path d="${d}" stroke-width="${width}"/></g>`;

/** A product by itself, on the ground, in a square of 200. */
export const product = (draw) => picture(200, 200, () => shadow(100, 189, 74, 8) + draw());

/** The finishes that products come in. */
export const FINISH = {
  white: {
    light: '#fff',
    tone: '#EBF0F2',
    dark: '#A9B6BE',
    tip: ['#D3DCE1', '#8C9AA4'],
    gleams: '#fff',
    rim: '#8FA0AA66',
    seam: '#5C6A73',
  },
  black: {
    light: '#59656E',
    tone: '#293037',
    dark: '#0D1114',
    tip: ['#434D55', '#15191D'],
    gleams: '#fff5',
    rim: '#fff2',
    seam: '#000',
  },
  mint: {
    light: '#A5F3DF',
    tone: '#2CC5A2',
    dark: '#0A6B59',
    tip: ['#1D4F49', '#0C2B29'],
    gleams: '#fffb',
    rim: '#fff2',
    seam: '#06463B',
    lamp: '#FFD166',
  },
  space: {
    light: '#7F92D6',
    tone: '#2C3A7E',
    dark: '#0E1438',
    tip: ['#E8EDF0', '#97A4AD'],
    gleams: '#fff6',
    rim: '#fff2',
    seam: '#080C24',
    lamp: '#FFB35C',
  },
  silver: {
    light: '#F3F6F8',
    tone: '#B8C3CB',
    dark: '#6C7983',
    tip: ['#3A434B', '#14191D'],
    gleams: '#fffb',
    rim: '#5C6A7366',
    seam: '#3A434B',
  },
};

const LETTERS = {
  A: 'M0 10V4L3.5 0 7 4V10M0 6.5H7',
  B: 'M0 5H5.5L7 3.5V2L5 0H0V10H5L7 8V6.5L5.5 5',
  C: 'M7 0H2L0 2V8L2 10H7',
  D: 'M0 0V10H5L7 8V2L5 0Z',
  E: 'M7 0H0V10H7M0 5H5.5',
  F: 'M7 0H0V10M0 5H5.5',
  G: 'M7 0H2L0 2V8L2 10H7V5.5H4',
  H: 'M0 0V10M7 0V10M0 5H7',
  I: 'M0 0V10',
  K: 'M0 0V10M7 0 1.5 5 7 10M0 5H1.5',
  L: 'M0 0V10H6',
  M: 'M0 10V0L4 5 8 0V10',
  N: 'M0 10V0L7 10V0',
  O: 'M2 0H5L7 2V8L5 10H2L0 8V2Z',
  P: 'M0 10V0H5L7 2V4L5.5 5.5H0',
  Q: 'M2 0H5L7 2V8L5 10H2L0 8V2ZM4.5 7.5 7.5 10.5',
  R: 'M0 10V0H5L7 2V4L5.5 5.5H0M4 5.5 7 10',
  S: 'M7 0H2L0 2V3.5L1.5 5H5.5L7 6.5V8L5 10H0',
  T: 'M0 0H7M3.5 0V10',
  U: 'M0 0V8L2 10H5L7 8V0',
  V: 'M0 0 3.5 10 7 0',
  W: 'M0 0 2 10 4.5 3 7 10 9 0',
  X: 'M0 0 7 10M7 0 0 10',
  Z: 'M0 0H7L0 10H7',
  1: 'M0 2.5 3 0V10',
  2: 'M0 1.5 1.5 0H5L7 2V3.5L0 10H7',
  3: 'M0 0H5L7 2V3.5L5.5 5 7 6.5V8L5 10H0M2.5 5H5.5',
  4: 'M5.5 10V0L0 7H7',
  5: 'M6.5 0H0V4.5H5L7 6.5V8L5 10H0',
  6: 'M6 0H2L0 2V8L2 10H5L7 8V6.5L5.5 5H0',
  '~': 'M0 6.5C1 3.5 2.5 3.5 3.5 5S6 6.5 7 3.5',
  '.': 'M0 10h.01',
};
const WIDTHS = { 1: 3, I: 0, L: 6, M: 8, W: 9, '.': 0, ' ': 2 };

/** Words that belong to a picture, as lines 10 high. Answers their width too. */
export function lettering(text, gap = 3.5) {
  let x = 0;
  const marks = [...text].map((letter) => {
    const mark = LETTERS[letter]
      ? `<path transform="translate(${x})" d="${LETTERS[letter]}"/>`
      : '';
    x += (WIDTHS[letter] ?? 7) + gap;
    return mark;
  });
  return { width: x - gap, markup: marks.join('') };
}
