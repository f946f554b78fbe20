/** The phone coolers, seen from the fan's side, in a square of 200. */
import { ACCENT, box, down, emblem, FINISH, lamp, round, shape, solid, well } from './svg.mjs';

/**
 * Corners are counted clockwise from the top round 100, 96. `turn` is a share of one corner's
 * step, so 0.5 puts a flat side on top. `cut` is the share of a side given to the rounding at
 * either end and must stay below 0.5: with 0.3, 40% of the side remains straight.
 */
const polygon = (corners, r, cut, turn) => {
  const point = (i, radius = r) => {
    const a = ((i + turn) * 2 * Math.PI) / corners;
    return [100 + radius * Math.sin(a), 96 - radius * Math.cos(a)];
  };
  const between = (a, b, t) => a.map((v, k) => (v + (b[k] - v) * t).toFixed(1)).join(' ');
  // The corner itself is the control point of the curve, so the outline bends towards it without
  // touching it.
  return `${Array.from({ length: corners }, (_, i) => {
    const [before, here, after] = [point(i - 1), point(i), point(i + 1)];
    return `${i ? 'L' : 'M'}${between(here, before, cut)}Q${here.map((v) => v.toFixed(1)).join(' ')} ${between(here, after, cut)}`;
  }).join('')}Z`;
};
const OUTLINE = {
  disc: round(100, 96, 72),
  tile: box(30, 26, 140, 140, 42),
  hexagon: polygon(6, 82, 0.3, 0.5),
  octagon: polygon(8, 79, 0.25, 0.5),
};

const blade = 'M0-13C12-20 18-36 10-51 2-54-8-53-14-50-5-40-5-25-8-12Z';
function fan(count, f) {
  const id = shape(blade);
  // Angles are rounded to whole degrees: seven blades stand at 0, 51, 103, 154 and so on.
  const turns = Array.from(
    { length: count },
    (_, i) => `<use href="#${id}" transform="rotate(${Math.round((360 * i) / count)})"/>`,
  );
  // The hub comes last and hides the roots of the blades.
  return `${well(round(100, 96, 55), '#39434B', '#07090B')}<g transform="translate(100 96)" fill="${f.blade ?? '#58656F'}" stroke="#0007">${turns.join('')}</g><path d="${round(100, 96, 55)}" fill="${down('#000B', '#0000 55', '#FFF1')}"/>${solid(round(100, 96, 17), f)}`;
}

const arms = (f) =>
  solid(box(6, 76, 188, 38, 12), { ...f, light: f.tone }) +
  `<path d="M15 84v22M185 84v22" stroke="#0008" stroke-width="5" stroke-linecap="round"/>`;
/**
 * The same bar is laid twice, at right angles, as a cross.
 */
const claws = (f) =>
  [45, -45].map((turn) => `<g transform="rotate(${turn} 100 96)">${arms(f)}</g>`).join('');

/**
 * An empty `light` is not replaced by the default, so it gives a dark ring and a pale emblem.
 * `finish` and `outline` must be keys of their tables.
 */
export function cooler({ finish, outline, blades = 9, hold = arms, light = ACCENT }) {
  const f = FINISH[finish];
  const d = OUTLINE[outline];
  return `${hold(f)}<path d="${d}" transform="translate(0 7)" fill="${f.dark}"/>${solid(d, f)}${fan(blades, f)}${light ? lamp(round(100, 96, 60), light, 3) : `<path d="${round(100, 96, 60)}" fill="none" stroke="#0004" stroke-width="2"/>`}${emblem(100, 96, 17, light || '#fff8')}`;
}

export const COOLERS = {
  chillvane_pro: { finish: 'black', outline: 'disc' },
  chillvane_plus: { finish: 'silver', outline: 'disc', blades: 7, light: '' },
  chillvane_2pro: { finish: 'black', outline: 'tile', blades: 11 },
  chillvane_3pro: { finish: 'white', outline: 'hexagon' },
  gripfrost_3pro: { finish: 'black', outline: 'octagon', hold: claws, light: '#7FE7FF', blades: 7 },
  chillvane_4pro: { finish: 'white', outline: 'tile', blades: 11 },
  gripfrost_4pro: { finish: 'black', outline: 'hexagon', hold: claws, blades: 9 },
};
