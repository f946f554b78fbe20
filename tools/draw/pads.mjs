/** Gamepads, the headset and the keyboard, in a square of 200. */
import {
  ACCENT,
  across,
  at,
  box,
  down,
  emblem,
  FINISH,
  lamp,
  round,
  shape,
  solid,
  well,
} from './svg.mjs';

/**
 * Measures follow r: at 17 the cap has a radius of about 12.2 and its hollow about 7.1, both
 * raised by 1 above the well. The finish is copied with another light tone, so the shared FINISH
 * entry stays unchanged.
 */
const stick = (x, y, f, r = 17) =>
  `${well(round(x, y, r))}${solid(round(x, y - 1, r * 0.72), { ...f, light: '#76838D' })}<path d="${round(x, y - 1, r * 0.42)}" fill="#0004"/>`;
const cross = (x, y) =>
  at(
    x,
    y,
    1,
    `<path d="M-5-15H5V-5H15V5H5V15H-5V5H-15V-5H-5Z" fill="${down('#5B6770', '#1B2126')}" stroke="#0008" stroke-width="1.5" stroke-linejoin="round"/>`,
  );
/**
 * The order is top, right, bottom, left. Colours are taken in turn and start over when the list is
 * shorter than four, but an empty list would write undefined as the fill.
 */
const buttons = (x, y, colours) =>
  [
    [0, -12],
    [12, 0],
    [0, 12],
    [-12, 0],
  ]
    .map(
      ([dx, dy], i) =>
        `<circle cx="${x + dx}" cy="${y + dy}" r="6.2" fill="#11161A"/><circle cx="${x + dx}" cy="${y + dy}" r="2.2" fill="${colours[i % colours.length]}"/>`,
    )
    .join('');

/** A whole gamepad with two grips. */
export function gamepad(finish, light = ACCENT) {
  // The finish has to be a key of FINISH: for an unknown name f is undefined and reading f.rim
  // throws.
  const f = FINISH[finish];
  // The shoulder keys come first so that the body covers their lower edges. They stay black in any
  // finish and take over just its rim.
  return `${solid('M34 62Q36 40 58 40H74L80 58ZM166 62Q164 40 142 40H126L120 58Z', { ...FINISH.black, rim: f.rim })}${solid('M60 50C74 46 84 56 100 56S126 46 140 50C164 54 178 84 186 122 192 150 186 168 172 168 156 168 150 134 130 130H70C50 134 44 168 28 168 14 168 8 150 14 122 22 84 36 54 60 50Z', f)}${lamp('M21 142C23 124 28 108 33 96M179 142C177 124 172 108 167 96', light, 2.5)}${stick(60, 82, f)}${cross(78, 110)}${buttons(140, 82, [light, '#fff', light, '#fff'])}${stick(122, 110, f)}${emblem(100, 78, 16, light)}<path d="M86 94h6M108 94h6" stroke="${f.seam}" stroke-width="3" stroke-linecap="round"/>`;
}

/** The left grip, about 80 by 170. */
export function grip(finish, light = ACCENT) {
  const f = FINISH[finish];
  return `${solid('M38 30Q40 14 56 14H80V34H38Z', { ...FINISH.black, rim: f.rim })}${solid('M62 24H92Q100 24 100 32V152Q100 160 92 160H86C76 160 74 184 52 184 26 184 20 156 20 122 20 70 24 24 62 24Z', f)}${lamp('M28 136C26 108 28 72 38 50', light, 2.5)}${stick(66, 66, f, 20)}${cross(66, 112)}${emblem(76, 146, 12, light)}`;
}

/** The left grip, clipped to a phone that fades away to the right. */
export function leftGrip(finish) {
  // The phone starts at 84 while the grip reaches to 100, so the grip, drawn last, hides the
  // phone's left edge. The outline runs on to 224, beyond the square of 200, but its colour has
  // faded to zero alpha at the stop of 82.
  const screen = box(84, 38, 140, 112, 16);
  return `<path d="${screen}" fill="${across('#39434B', '#39434B 25', '#39434B00 82')}"/><path d="${box(92, 45, 140, 98, 10)}" fill="${across('#0B3A34', '#0E8F78 30', '#0DA0', '#0DA0')}"/>${emblem(128, 92, 34, '#BFFFEF99')}${grip(finish)}`;
}

/** An over-ear headset, turned to the left. */
export function headset(finish, light = ACCENT) {
  const f = FINISH[finish];
  // One curve drawn twice: 17 wide in the dark tone, then 12 wide and 2 higher in the lighter
  // ones, which leaves a dark edge around the band.
  const band = 'M52 108C40 20 150 4 156 100';
  // Parts follow from far to near, so the front cup covers the ends of the band and of the
  // microphone's arm. The light colours the ring, its wide faint halo and the emblem; a grey one
  // therefore makes the headset look switched off.
  return `<g fill="none" stroke-linecap="round"><path d="${band}" stroke="${f.dark}" stroke-width="17"/><path d="${band}" stroke="${down(f.light, f.tone)}" stroke-width="12" transform="translate(0 -2)"/><path d="M74 48C92 30 124 28 140 48" stroke="#0005" stroke-width="7" transform="translate(0 7)"/></g>${solid('M146 84C166 80 178 100 178 122S168 162 150 160Z', f)}${well('M152 82C138 82 130 100 130 122S138 164 152 162C162 160 164 88 152 82Z', '#2B343B', '#13181C')}<path d="M60 152C66 180 92 184 112 176" fill="none" stroke="#20272C" stroke-width="5" stroke-linecap="round"/><path d="M106 178L118 173" stroke="#0B0E10" stroke-width="11" stroke-linecap="round"/><path d="M72 74C94 74 104 96 104 122S92 168 72 168Z" fill="${down('#3A444C', '#0B0E11')}"/>${solid('M62 74C82 74 94 96 94 121S82 168 62 168 28 146 28 121 42 74 62 74Z', f)}<ellipse cx="60" cy="121" rx="22" ry="32" fill="${down('#0B0E11', '#333D45')}"/><g fill="none" stroke="${light}"><ellipse cx="60" cy="121" rx="22" ry="32" stroke-width="9" opacity=".25"/><ellipse cx="60" cy="121" rx="22" ry="32" stroke-width="3.5"/></g>${emblem(60, 121, 24, light)}`;
}

/** The one-handed keyboard from above, its movement keys lit. */
export function keyboard(finish, light = ACCENT) {
  const f = FINISH[finish];
  const cap = shape(box(0, 0, 21, 20, 5));
  const top = shape(box(2.5, 1, 16, 15, 4));
  // Written as column and row, with columns counted from the second key. Key 2 of row 0 gives '1
  // 0' and is lit, as are keys 1 to 3 of row 1.
  const lit = ['1 0', '0 1', '1 1', '2 1'];
  const keys = [0, 1, 2, 3].flatMap((row) =>
    [0, 1, 2, 3, 4].map((column) => {
      const on = lit.includes(`${column - 1} ${row}`);
      // Shared by the cap and its top so that they move together. Rows shift by 3 to the right:
      // the last key starts at 34 + 100 + 9 = 143 and ends at 164, inside the well that ends at
      // 170. A further column would stick out.
      const place = `x="${34 + column * 25 + row * 3}" y="${36 + row * 23}"`;
      return `<use href="#${cap}" ${place} fill="${on ? '#00A383' : '#0C1013'}"/><use href="#${top}" ${place} fill="${on ? light : down('#56626B', '#333D45')}"/>`;
    }),
  );
  return `<g transform="rotate(-7 100 100)">${solid('M34 24H158Q168 24 170 34L182 138C184 168 160 178 132 172 100 166 74 176 50 172 26 168 16 150 18 124L24 34Q25 24 34 24Z', f)}${well(box(29, 31, 141, 99, 9), '#20272D')}${keys.join('')}${solid(box(88, 137, 52, 15, 7), { ...f, light: f.tone })}${lamp('M40 160C60 164 84 160 100 160', light, 2.5)}</g>`;
}

/** The mouse that belongs to the keyboard, its wheel lit. */
export function mouse(finish, light = ACCENT) {
  const f = FINISH[finish];
  // The wheel's light has to follow its well, or the well would cover it. The whole mouse is drawn
  // upright and then turned by 12 degrees.
  return `<g transform="rotate(12 100 100)">${solid('M100 18C136 18 146 48 146 92 146 146 136 182 100 182S54 146 54 92C54 48 64 18 100 18Z', f)}<path d="M100 19V84M56 92C72 84 128 84 144 92" fill="none" stroke="${f.seam}" stroke-width="2"/>${well(box(92, 40, 16, 36, 8))}${lamp('M100 50V66', light, 5)}${solid(box(50, 92, 9, 20, 4), { ...FINISH.black, rim: f.rim })}${solid(box(51, 116, 9, 20, 4), { ...FINISH.black, rim: f.rim })}${emblem(100, 142, 18, light)}</g>`;
}
