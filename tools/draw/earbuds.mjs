/** The earbuds, one drawing a family. A bud is the right one, its centre in the head. */
import {
  ACCENT,
  at,
  box,
  down,
  emblem,
  FINISH,
  lamp,
  mirrored,
  round,
  solid,
  well,
} from './svg.mjs';

/** The silicone tip, pointing left from the housing. */
const tip = (f, x = -22, y = -8) =>
  `<g transform="translate(${x} ${y})rotate(16)"><path d="M-9-9H12V9H-9Z" fill="${down(f.tone, f.dark)}"/><path d="M-3-16C-14-18-22-9-22 0S-14 18-3 16C2 10 2-10-3-16Z" fill="${down(...f.tip)}"/><ellipse cx="-18" rx="3" ry="7" fill="#0006"/></g>`;
const seam = (f, d, width = 3) =>
  `<path d="${d}" fill="none" stroke="${f.seam}" stroke-width="${width}" stroke-linecap="round" opacity=".65"/>`;

/** A long stem with a light along it. */
export function ek38(finish) {
  const f = FINISH[finish];
  return `${tip(f)}${solid('M-27-6C-28-30-8-41 10-39 29-37 38-23 37-3L34 70C33 82 16 82 15 70L12 27C-6 32-26 22-27-6Z', f)}${seam(f, 'M6-32c8-2 17 1 21 7')}${lamp('M25.5 18 24.5 48', f.lamp)}`;
}

/** Short and faceted, with a chevron of light. */
export function vu40(finish) {
  const f = FINISH[finish];
  return `${tip(f)}${solid('M-28-12Q-29-17-25-21L-10-37Q-6-41 0-41L25-38Q37-36 37-25L35 18 25 52Q23 58 17 56L9 52Q5 50 6 45L9 26Q-5 30-15 24-25 18-28-12Z', f)}<path d="M-4-41 12-20 9 26 6 45Q5 50 9 52L17 56Q23 58 25 52L35 18 37-25Q37-36 25-38L0-41Z" fill="#fff1"/>${seam(f, 'M0-39 13-20 9 28', 1.5)}${lamp('M21-16 28-4 20 10', f.lamp, 3.5)}`;
}

/** A round bean with a ring of light. */
export function ek41(lit) {
  const f = FINISH.black;
  const ring = round(6, -2, 19);
  return `${tip(f, -26, -4)}${solid('M-31-4C-31-30-12-42 10-41 32-40 45-23 44 0 43 24 28 40 8 40-14 40-31 22-31-4Z', f)}${lit ? lamp(ring, ACCENT, 4.5) : `<path d="${ring}" fill="none" stroke="#0008" stroke-width="4.5"/>`}${emblem(6, -2, 15, lit ? '#DFFFF8' : '#fff4')}`;
}

/** A flat blade with a face of dark glass. */
export function ek44(finish) {
  const f = FINISH[finish];
  return `${tip(f)}${solid('M-27-8C-28-31-10-41 6-41L30-41Q41-41 40-30L36 62Q35 72 26 70L17 67Q11 65 11 58L10 27C-8 31-26 20-27-8Z', f)}${well('M14-34H29Q34-34 34-28L31 50Q30 57 25 55L20 53Q17 52 17 48L12-28Q11-34 14-34Z', '#2D363D', '#12171B')}${emblem(23, -20, 11, ACCENT)}${lamp('M24.5 36 24.3 44', ACCENT, 3)}`;
}

/** A disc with real keys and a hook over the ear. */
export function ek50(finish) {
  const f = FINISH[finish];
  return `${tip(f, -26, 6)}<path d="M22 28C44 12 44-42 14-54-2-59-15-52-19-42" fill="none" stroke="${f.dark}" stroke-width="11" stroke-linecap="round"/><path d="M25 24C42 8 41-40 13-51-1-56-13-50-17-43" fill="none" stroke="#fff3" stroke-width="2" stroke-linecap="round"/>${solid(round(2, 6, 34), f)}${well(round(2, 6, 23), '#313A42')}${solid(round(2, 6, 13), { ...f, light: '#76838D' })}${emblem(2, 6, 11, ACCENT)}<path d="M-2-11H6M2-15v8M-2 23H6" stroke="#fff" stroke-width="2" stroke-linecap="round" opacity=".8"/>`;
}

export const pair = (bud, { y = 80, apart = 49, scale = 1.1, turn = 10 } = {}) =>
  mirrored(100 - apart, y, scale, bud, turn) + at(100 + apart, y, scale, bud, turn);

/** The charging case from the front, about 124 by 74; open, it shows the heads of the buds. */
export function charger(
  finish,
  { x = 100, y = 140, scale = 1, open = false, lamp: lit = true } = {},
) {
  const f = FINISH[finish];
  const heads = (side) => solid(round(side * 27, -14, 17), f) + emblem(side * 27, -17, 9, ACCENT);
  const lid = open
    ? `${solid(box(-58, -62, 116, 56, 26), { ...f, light: f.tone })}${well(box(-50, -54, 100, 50, 20))}${heads(-1)}${heads(1)}${solid('M-58-5H58Q62-5 62-1V8C62 28 48 38 30 38H-30C-48 38-62 28-62 8V-1Q-62-5-58-5Z', f)}`
    : `${solid(box(-62, -38, 124, 76, 34), f)}${seam(f, 'M-62-10H62', 1.5)}`;
  return at(x, y, scale, `${lid}${lit ? lamp('M-5 10H5', ACCENT, 3.5) : ''}`);
}
