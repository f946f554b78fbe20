/** How the keyboard's lights change, and with which keys. */
import { STILL } from './badges.mjs';
import { ACCENT, box, down, FINISH, lettering, picture, shape, solid, well } from './svg.mjs';

const WIDTH = 315;
const HEIGHT = 180;
const ROWS = [
  ['ESC', 'F1', 'F2', 'F3', 'F4', 'F5'],
  ['~', '1', '2', '3', '4', '5'],
  ['TAB', 'Q', 'W', 'E', 'R', 'T'],
  ['FN', 'A', 'S', 'D', 'F', 'G'],
];

function label(text, x, y) {
  const { markup, width } = lettering(text, 3);
  // Long labels shrink to 24 units, short ones stop at 0.9: a width of 48 gives 0.5, a width of 20
  // gives 0.9 instead of 1.2.
  const scale = Math.min(0.9, 24 / width);
  return `<g transform="translate(${x + 20 - (width * scale) / 2} ${y + 16 - 5 * scale})scale(${scale})" stroke-width="${1.8 / scale}">${markup}</g>`;
}

/** The two keys stand out white; the light of all others follows the style. */
export const tip = (pressed, style, rows = ROWS) =>
  picture(WIDTH, HEIGHT, () => {
    const cap = shape(box(0, 0, 40, 32, 7));
    const caps = rows.flatMap((row, line) =>
      row.map((text, column) => {
        const [x, y] = [24 + column * 45.5, 18 + line * 37];
        const isPressed = pressed.includes(text);
        // Delays run from -2.00 to -0.80 seconds with the default rows; being negative, they start
        // keys mid-cycle, staggered along the diagonal.
        const delay = `style="animation-delay:${((column + line) * 0.15 - 2).toFixed(2)}s"`;
        const light = isPressed ? 'fill="#fff"' : `class="a" fill="${ACCENT}" ${delay}`;
        return `<use href="#${cap}" x="${x}" y="${y}" fill="${down('#56626B', '#333D45')}"/><use href="#${cap}" x="${x}" y="${y}" ${light}/><g stroke="${isPressed ? '#181818' : '#fff'}">${label(text, x, y)}</g>`;
      }),
    );
    // The count of 5.2 ends at 20% of a round, where the mode tip is at its brightest.
    return `<style>.a{animation:a 4s 5.2 forwards}${style}${STILL}</style>${solid(box(4, 2, WIDTH - 8, HEIGHT - 4, 20), FINISH.silver)}${well(box(14, 10, WIDTH - 28, HEIGHT - 20, 14), '#20272D')}<g fill="none" stroke-linecap="round" stroke-linejoin="round">${caps.join('')}</g>`;
  });

/**
 * The colour tip needs !important to beat the inline delays, so that its keys change together.
 */
export const images = {
  keyboard_light_tip_mode: tip(
    ['FN', 'TAB'],
    '@keyframes a{0%,50%,to{opacity:.1}20%{opacity:.8}55%,80%{opacity:.8}60%{opacity:.1}}',
  ),
  keyboard_light_tip_color: tip(
    ['FN', '~'],
    '.a{animation-delay:0s!important;opacity:.7}@keyframes a{0%,20%{fill:#0DA}25%,45%{fill:#3D7BFF}50%,70%{fill:#FF3DA5}75%,95%{fill:#FFB020}to{fill:#0DA}}',
  ),
};
