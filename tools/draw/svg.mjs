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

/** A picture of its own file. `draw` gives the markup; the gradients that it asks for come along. */
export function picture(width, height, draw, attributes = '') {
  defs = new Map();
  const body = draw();
  const shared = [...defs].map(([markup, id]) => markup.replace(/^<\w+/, `$& id="${id}"`)).join('');
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}"${attributes}>${shared && `<defs>${shared}</defs>`}${body}</svg>\n`
    .replace(/-?\d*\.\d{3,}/g, (n) => String(Number(Number(n).toFixed(2))))
    .replace(/>\s+</g, '><');
}

export const at = (x, y, scale, markup, turn = 0) =>
  `<g transform="translate(${x} ${y})${turn ? `rotate(${turn})` : ''}${scale === 1 ? '' : `scale(${scale})`}">${markup}</g>`;
export const mirrored = (x, y, scale, markup, turn = 0) =>
  `<g transform="translate(${x} ${y})rotate(${-turn})scale(${-scale} ${scale})">${markup}</g>`;

/** A solid body in the three tones of a finish: lit from above, darker to the right, a gleam on top. */
export function solid(d, { light, tone, dark, gleams = '#fff8' }) {
  const id = shape(d);
  return `<use href="#${id}" fill="${down(light, `${tone} 45`, dark)}"/><use href="#${id}" fill="${across('#0000 50', '#0003')}"/><use href="#${id}" fill="${gleam(gleams)}"/>`;
}

export const shadow = (x, y, rx, ry = rx / 8) =>
  `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="${glow('#0005', '#0002 55', '#0000')}"/>`;

/** A light in the housing: a bright core in its own haze. */
export const lamp = (d, colour = ACCENT, width = 4) =>
  `<g fill="none" stroke="${colour}" stroke-linecap="round"><path d="${d}" stroke-width="${width * 2.6}" opacity=".25"/><path d="${d}" stroke-width="${width}"/></g>`;

/** The finishes that products come in. */
export const FINISH = {
  white: {
    light: '#fff',
    tone: '#E8EDF0',
    dark: '#AEBAC2',
    tip: ['#DDE4E8', '#97A4AD'],
    gleams: '#fff',
  },
  black: {
    light: '#5A656E',
    tone: '#2A3138',
    dark: '#0D1114',
    tip: ['#3A434B', '#14191D'],
    gleams: '#fff5',
  },
  mint: {
    light: '#A5F3DF',
    tone: '#2CC5A2',
    dark: '#0A6B59',
    tip: ['#1D4F49', '#0C2B29'],
    gleams: '#fffb',
  },
  space: {
    light: '#6C7FC4',
    tone: '#2B3775',
    dark: '#0E1434',
    tip: ['#E8EDF0', '#97A4AD'],
    gleams: '#fff6',
  },
  silver: {
    light: '#F3F6F8',
    tone: '#B8C3CB',
    dark: '#6C7983',
    tip: ['#3A434B', '#14191D'],
    gleams: '#fffb',
  },
};
