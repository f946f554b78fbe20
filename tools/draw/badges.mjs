/** Small pictures that are neither products nor line icons: badges, toggles, moving marks. */

import { HANGAR, LINE, PERSON_LARGE } from './icons.mjs';
import { ACCENT, down, glow, lettering, picture } from './svg.mjs';

export const STILL = '@media(prefers-reduced-motion:reduce){*{animation:none!important}}';

/** The mark of new products, for a card's upper left corner. */
const newMark = (marks, width) =>
  picture(
    width + 16,
    20,
    () =>
      `<path d="M10 0H${width + 16}V8Q${width + 16} 20 ${width + 4} 20H0V10Q0 0 10 0Z" fill="${down('#FF7A59', '#F2452F')}"/><g transform="translate(8 5)" fill="none" stroke="#fff" stroke-width="1.4" stroke-linecap="round" stroke-linejoin="round">${marks}</g>`,
  );
const newWord = (word) => {
  const { markup, width } = lettering(word, 3);
  return newMark(markup, width);
};
const NEW_PRODUCT =
  'M2.7-.5v1M.5 1.3H5M1.7 2.3l.3 1.2M3.9 2.3l-.3 1.2M0 4.3h5.4M.3 6.3h4.9M2.7 4.3v6M2.2 7 .5 9M3.3 7l1.5 1.6M10 0 7 1.2v4c0 2-.2 3.5-1 5M7 4.5h3.7M9.1 4.5v5.8M16 0h4.5v3.6H16ZM13.5 5.9h3.8v3.9h-3.8ZM19.2 5.9H23v3.9h-3.8Z';
/** The usual letters would make a mark that is wider than the card. */
const NOUVEAU = [
  'M0 8V0L3.4 8V0',
  'M0 1.7Q0 0 1.7 0T3.4 1.7V6.3Q3.4 8 1.7 8T0 6.3Z',
  'M0 0V6.3Q0 8 1.7 8T3.4 6.3V0',
  'M0 0 1.7 8 3.4 0',
  'M3.4 0H0V8H3.4M0 4H2.8',
  'M0 8 1.7 0 3.4 8M.6 5.3H2.8',
  'M0 0V6.3Q0 8 1.7 8T3.4 6.3V0',
].map((letter, at) => `<path transform="translate(${Math.round(48 * at) / 10})" d="${letter}"/>`);

const light = (on) =>
  picture(
    50,
    50,
    () =>
      `${on ? `<circle cx="25" cy="25" r="25" fill="${glow('#0DA9 50', '#0DA0')}"/>` : ''}<circle cx="25" cy="25" r="18" fill="${on ? '#181818' : '#E9EDEF'}"/><g transform="translate(13 13)" ${LINE} stroke="${on ? ACCENT : '#7A858D'}"><path d="M9.5 20.5h5M9 17.5h6c0-2.5 3-3.8 3-7.5a6 6 0 0 0-12 0c0 3.7 3 5 3 7.5Z"${on ? ` fill="${ACCENT}" fill-opacity=".3"` : ''}/></g>`,
  );

/** A listening partner's sign: a disc and the bars of a tune. */
const BARS = [3, 6, 10, 7, 12, 8, 4, 9, 5];
const bars = (count, step, scale, y) =>
  Array.from({ length: count }, (_, i) => {
    const half = (BARS[i % BARS.length] * scale) / 2;
    return `M${i * step} ${(y - half).toFixed(1)}v${(2 * half).toFixed(1)}`;
  }).join('');
const musicStrip = picture(
  130,
  15,
  () =>
    `<g fill="none" stroke="#fff" stroke-width="1.8" stroke-linecap="round"><circle cx="7.5" cy="7.5" r="6"/><circle cx="7.5" cy="7.5" r="1.2"/><path transform="translate(21)" d="${bars(28, 4, 1, 7.5)}"/></g>`,
);
const musicBadge = picture(
  38,
  42,
  () =>
    `<rect width="38" height="42" rx="10" fill="${down('#26313A', '#0E1317')}"/><g fill="none" stroke-linecap="round"><circle cx="19" cy="16" r="9" stroke="${ACCENT}" stroke-width="2.2"/><circle cx="19" cy="16" r="2" stroke="#fff" stroke-width="2"/><path transform="translate(9)" d="${bars(6, 4, 0.6, 33.5)}" stroke="#fff" stroke-width="2"/></g>`,
);

const chosen = (d) =>
  picture(
    26,
    26,
    () =>
      `<style>path{transform-origin:12px 20px;animation:rise .4s cubic-bezier(.3,1.8,.5,1)}@keyframes rise{0%{scale:.7}}${STILL}</style><path d="${d}" fill="${ACCENT}" fill-opacity=".18"/>`,
    { grid: '24 24', more: `${LINE} stroke="${ACCENT}"` },
  );

const spinner = picture(
  36,
  36,
  () =>
    `<style>path{transform-origin:18px 18px;animation:turn 1s linear infinite}@keyframes turn{to{rotate:360deg}}@media(prefers-reduced-motion:reduce){path{animation:fade 2s infinite alternate}}@keyframes fade{to{opacity:.3}}</style><circle cx="18" cy="18" r="14" stroke="#8A949B" opacity=".25"/><path d="M18 4A14 14 0 0 1 32 18" stroke="${ACCENT}"/>`,
  { more: ' fill="none" stroke-width="3.5" stroke-linecap="round"' },
);

/** What can be connected, in a row 10 high. */
const kinds = picture(
  150,
  10,
  () =>
    `<path d="M4.5 1H12A4 4 0 0 1 16 4.5L16.5 7.8A1.7 1.7 0 0 1 13.5 9.2L12 7.3H4.5L3 9.2A1.7 1.7 0 0 1 0 7.8L.5 4.5A4 4 0 0 1 4.5 1Z"/><path d="M37 0A3.2 3.2 0 0 0 33.8 3.2V8.8A1.2 1.2 0 0 0 36.2 8.8V6.3A3.2 3.2 0 1 0 37 0ZM45.5 0A3.2 3.2 0 0 1 48.7 3.2V8.8A1.2 1.2 0 0 1 46.3 8.8V6.3A3.2 3.2 0 1 1 45.5 0Z"/><path fill-rule="evenodd" d="M67 5a5 5 0 1 0 10 0 5 5 0 1 0-10 0ZM68.5 5a3.5 3.5 0 1 1 7 0 3.5 3.5 0 1 1-7 0Z"/><circle cx="72" cy="5" r="1.8"/><path d="M95 5.5V5a5 5 0 0 1 10 0v.5A1.5 1.5 0 0 1 106 7v1.5A1.5 1.5 0 0 1 103 8.5V5A3 3 0 0 0 97 5V8.5A1.5 1.5 0 0 1 94 8.5V7A1.5 1.5 0 0 1 95 5.5Z"/>${[0, 1, 2].map((row) => `<path d="M${[0, 1, 2, 3].map((column) => `${125 + column * 4} ${row * 3.5}h3v2.8h-3Z`).join('M')}"/>`).join('')}`,
  { more: ' fill="#fff" opacity=".6"' },
);

const marks = {
  new_device_mark: newMark(`<path d="${NEW_PRODUCT}" stroke-width="1.1"/>`, 23),
  new_device_mark_en: newWord('NEW'),
  nouvelle_marque_dappareil_fr: newMark(
    `<g transform="translate(-1.5 .5)" stroke-width="1.1">${NOUVEAU.join('')}</g>`,
    29,
  ),
};

export const images = {
  ...marks,
  ...Object.fromEntries(Object.entries(marks).map(([name, svg]) => [`${name}_oversea`, svg])),
  device_empty_title: kinds,
  animation_refresh_circle: spinner,
  bottom_bar_home_select: chosen(HANGAR),
  bottom_bar_mine_select: chosen(PERSON_LARGE),
  music_service_audio_logo: musicBadge,
  music_service_logo: musicStrip,
  tws_ek41_light_off: light(false),
  tws_ek41_light_on: light(true),
};
