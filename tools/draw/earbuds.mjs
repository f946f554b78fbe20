/** The earbuds, one drawing a family, each in its finishes. A bud is the right one, about 90 by 130. */
import { ACCENT, across, at, down, FINISH, glow, lamp, mirrored, shadow, solid } from './svg.mjs';

/** The silicone tip, pointing left from the housing. */
const tip = (f, x = -24, y = -10) =>
  `<g transform="translate(${x} ${y})rotate(14)"><rect x="-8" y="-9" width="22" height="18" fill="${down(f.tone, f.dark)}"/><path d="M-4-16C-16-18-25-9-25 0S-16 18-4 16C1 10 1-10-4-16Z" fill="${down(...f.tip)}"/><ellipse cx="-20" rx="3.5" ry="7" fill="#0005"/></g>`;

/** EK38: a long stem with a light along it. */
export function ek38(finish, light = ACCENT) {
  const f = FINISH[finish];
  return `${tip(f)}${solid('M-27-6C-28-30-8-41 10-39 29-37 38-23 37-3L34 70C33 82 16 82 15 70L12 27C-6 32-26 22-27-6Z', f)}
<path d="M4-33c9-3 19 0 24 7" fill="none" stroke="#0006" stroke-width="3.5" stroke-linecap="round"/>${lamp('M25.500 20 24.500 50', light)}`;
}

export const pair = (bud, scale = 0.98) =>
  shadow(100, 184, 78, 9) + mirrored(54, 76, scale, bud, 8) + at(146, 76, scale, bud, 8);
