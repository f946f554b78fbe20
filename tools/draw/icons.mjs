/** Icons: one line of 1.75 with round ends on a grid of 24. */
import { ACCENT, at, lettering, picture } from './svg.mjs';

/**
 * The leading space lets it follow other attributes in a tag, and the colour is left to the
 * caller. `selected` below swaps the text 1.75 for 2, so another width here would silently leave
 * that swap without effect.
 */
export const LINE =
  ' fill="none" stroke-width="1.75" stroke-linecap="round" stroke-linejoin="round"';
const INK = '#181818';
const MUTED = '#8A949B';

/** `marks` is path data or markup. */
export const icon = (marks, { size = 24, colour = '#000' } = {}) =>
  picture(size, size, () => (marks.startsWith('<') ? marks : `<path d="${marks}"/>`), {
    grid: '24 24',
    more: `${LINE} stroke="${colour}"`,
  });

/**
 * `x` and `y` are the middle of the text. `width` is the line as it should appear, so it is
 * divided by the scale: 1.75 at 0.62 is written as 2.82. The colour comes from the picture around
 * it.
 */
const letter = (text, x, y, scale, width = 1.75) => {
  const { markup, width: w } = lettering(text, 2.5);
  return `<g transform="translate(${x - (w * scale) / 2} ${y - 5 * scale})scale(${scale})" stroke-width="${width / scale}">${markup}</g>`;
};
/**
 * icon() takes a string that begins with '<' as finished markup and anything else as path data, so
 * data must be wrapped here before it is joined with markup.
 */
const path = (d) => `<path d="${d}"/>`;
/**
 * The copies turn round 12, 12, the middle of the grid, so `d` has to be drawn in relation to that
 * point: a count of 6 gives steps of 60 degrees.
 */
const turned = (d, count) =>
  Array.from(
    { length: count },
    (_, i) => `<path d="${d}" transform="rotate(${(360 * i) / count} 12 12)"/>`,
  ).join('');

const PLUS = 'M12 5v14M5 12h14';
const CHECK = 'M4.5 12.5 9.5 17.5 19.5 6.5';
const RIGHT = 'M9 5l7 7-7 7';
/**
 * The head is two half circles, since an arc that ends where it starts is not drawn at all. The
 * other circles in path data here are made the same way.
 */
const PERSON =
  'M8.75 9.5a3.25 3.25 0 1 0 6.5 0 3.25 3.25 0 1 0-6.5 0M6 20c0-3.2 2.6-5 6-5s6 1.8 6 5';
/**
 * This is bare path data for others to continue: the waves or the cross of the mute icon are
 * appended as further parts of the same path.
 */
const SPEAKER = 'M3.5 9.5v5H7l4.5 4v-13L7 9.5Z';
/**
 * The waves begin at 17, to the right of the dongle and the phone, which both end at 13.5. They
 * are a path of their own because they get another colour.
 */
const AIR = 'M17 9.2a4.5 4.5 0 0 1 0 5.6M19.8 6.5a8.5 8.5 0 0 1 0 11';
const DONGLE =
  'M3.5 10.5A2 2 0 0 1 5.5 8.5h6a2 2 0 0 1 2 2v8a2 2 0 0 1-2 2h-6a2 2 0 0 1-2-2ZM5.8 8.5v-5h5.4v5';
const PHONE = 'M3.5 5a2 2 0 0 1 2-2h6a2 2 0 0 1 2 2v14a2 2 0 0 1-2 2h-6a2 2 0 0 1-2-2ZM7.5 18h2';
/**
 * The steps of .01 are dots: a line of almost no length still shows its round ends, 1.75 across.
 */
export const GAME =
  'M7.5 7h9a5 5 0 0 1 4.9 4l.8 4.2a2.6 2.6 0 0 1-4.6 2.1L15.7 15H8.3l-1.9 2.3a2.6 2.6 0 0 1-4.6-2.1L2.6 11a5 5 0 0 1 4.9-4ZM8.3 9.5v3M6.8 11h3M15 11.8h.01M17.3 10.2h.01';
const MUSIC =
  'M9 17.5V6l10-2.5V15M4 17.5a2.5 2.5 0 1 0 5 0 2.5 2.5 0 1 0-5 0M14 15a2.5 2.5 0 1 0 5 0 2.5 2.5 0 1 0-5 0';
const LOUDER = `${SPEAKER}M15 9.2a4.5 4.5 0 0 1 0 5.6M17.8 6.5a8.5 8.5 0 0 1 0 11`;
const QUIETER = `${SPEAKER}M15 9.2a4.5 4.5 0 0 1 0 5.6`;
export const HANGAR = 'M3.5 20v-8C5.3 7.3 8.4 4.5 12 4.5s6.7 2.8 8.5 7.5v8ZM8 20v-7h8v7M8 16.5h8';
export const PERSON_LARGE = 'M8 8a4 4 0 1 0 8 0 4 4 0 1 0-8 0M4.5 20c0-4 3.2-6 7.5-6s7.5 2 7.5 6Z';
const CASE =
  'M3 12.5C3 8.5 5.5 6 9 6h6c3.5 0 6 2.5 6 6.5S18.5 19 15 19H9c-3.5 0-6-2.5-6-6.5ZM3.2 11h17.6M11 14.8h2';
const SETTINGS =
  'M10.6 3.3a2.8 2.8 0 0 1 2.8 0l4.7 2.7a2.8 2.8 0 0 1 1.4 2.4v7.2a2.8 2.8 0 0 1-1.4 2.4l-4.7 2.7a2.8 2.8 0 0 1-2.8 0L5.9 18a2.8 2.8 0 0 1-1.4-2.4V8.4A2.8 2.8 0 0 1 5.9 6ZM9 12a3 3 0 1 0 6 0 3 3 0 1 0-6 0';

const HEART = 'M12 20.5 4.2 12.6a5 5 0 0 1 7.1-7.1l.7.7.7-.7a5 5 0 0 1 7.1 7.1Z';

/**
 * The stem is on the right of the head, as the right bud needs it, and the left one is made by
 * mirroring.
 */
const BUD = 'M15.8 8.5a5.5 5.5 0 1 0-5.5 5.5h1v4.7a2.25 2.25 0 0 0 4.5 0Z';
/** An earbud with the letter of its side beside the stem. */
const side = (name) => {
  const bud = path(BUD);
  // The right bud moves by 2 and the left one is flipped by 22 - x, which makes them exact mirror
  // images on the grid of 24: 6.8 to 17.8 against 6.2 to 17.2. The letters stay outside the flip
  // so that they remain readable, at 6.5 and 17.5. Any name but R gives the left bud.
  return name === 'R'
    ? at(2, 0, 1, bud) + letter('R', 6.5, 18.3, 0.5, 1.5)
    : `<g transform="matrix(-1 0 0 1 22 0)">${bud}</g>${letter('L', 17.5, 18.3, 0.5, 1.5)}`;
};
/**
 * `bars` runs from 1 to 5. Five fill 17.1, which leaves the same 2.3 to the outline at both ends,
 * and one fills 3.42 and turns red.
 */
const battery = (bars) =>
  picture(
    27,
    14,
    () =>
      `<rect x=".9" y=".9" width="21.7" height="12.2" rx="3.8" stroke="${INK}" opacity=".55"/><path d="M25.6 5.5v3" stroke="${INK}" opacity=".55"/><rect x="3.2" y="3.2" width="${(17.1 * bars) / 5}" height="7.6" rx="1.7" fill="${bars === 1 ? '#FF4B45' : ACCENT}"/>`,
    { more: LINE },
  );

/** The keys of a pad as they are named in the lists of macros. */
export const keys = {
  LT: path('M4 19V9.5C4 6 7 4 12 4h8v15Z') + letter('LT', 12.3, 12.3, 0.62),
  LB: path('M3 17v-4c0-4 4-6.5 9-6.5h9V17Z') + letter('LB', 12.5, 12.3, 0.58),
  L3: path('M3 12a9 9 0 1 0 18 0 9 9 0 1 0-18 0') + letter('L3', 12, 12, 0.64),
  EXT_L: path('M19 4c-8 0-14 5-14 12v4h5C16 20 19 13 19 4Z') + letter('L', 12.3, 13, 0.62),
  EXT_R: path('M5 4c8 0 14 5 14 12v4h-5C8 20 5 13 5 4Z') + letter('R', 12, 13, 0.62),
};
const CROSS = 'M9 3h6v6h6v6h-6v6H9v-6H3V9h6Z';
// The names go clockwise because their number times 90 is the turn. The loop has to stay above
// `svg`, which copies the keys when it is built.
for (const [i, name] of ['top', 'right', 'bottom', 'left'].entries()) {
  // The cross looks the same after a quarter turn, so the turn moves nothing but the filled arm.
  // Its fill is a fixed black and doesn't follow the icon's colour.
  keys[name] =
    `<g transform="rotate(${i * 90} 12 12)">${path(CROSS)}<path d="M9 3h6v6l-3 3-3-3Z" fill="#000"/></g>`;
}

/**
 * Four blades at right angles, and a small open circle as the hub.
 */
const FAN =
  turned('M12 10.2C10 7 10.8 3.6 14.6 3.2 16.8 6.2 15.6 9 13.6 10.9', 4) +
  path('M10.2 12a1.8 1.8 0 1 0 3.6 0 1.8 1.8 0 1 0-3.6 0');
/**
 * The shift keeps the middle in place, 4.2 + 0.65 x 12 = 12, and the thicker line shrinks back to
 * about 1.75.
 */
const SMALL_FAN = at(4.2, 4.2, 0.65, `<g stroke-width="2.7">${FAN}</g>`);

/**
 * The knob's two places, 14 and 34, are mirror images in the width of 48 and leave 2.5 to the
 * edge. Its shadow is the same circle 0.8 lower.
 */
const toggle = (on) =>
  picture(
    48,
    28,
    () =>
      `<rect width="48" height="28" rx="14" fill="${on ? ACCENT : '#D5DCE0'}"/><circle cx="${on ? 34 : 14}" cy="14.8" r="11.5" fill="#0002"/><circle cx="${on ? 34 : 14}" cy="14" r="11.5" fill="#fff"/>`,
  );

/**
 * The picture is as wide as its text: the lettering is enlarged by 1.2, with 1 added on both sides
 * so that the line's round ends aren't cut off. A lettering 50 wide gives 62. Unlike in letter(),
 * the line grows with the text, to 2.1.
 */
const words = (text, colour) => {
  const { markup, width } = lettering(text, 4);
  return picture(Math.ceil(width * 1.2 + 2), 14, () => at(1, 1, 1.2, markup), {
    more: `${LINE} stroke="${colour}"`,
  });
};

/**
 * The names become file names in assets/svg. `size` changes the picture but not the grid, so the
 * line scales along: at 16 it is about 1.17 wide. The batteries are named by percent but take
 * bars, 20 for each. The spread at the end adds the keys, with the four directions from the loop.
 */
export const svg = {
  add_device_icon: icon(PLUS),
  arrow_right: icon(RIGHT, { size: 16, colour: MUTED }),
  battery: picture(
    8,
    14,
    () =>
      '<path d="M3.3 0H7Q8.2 0 8 1.2L5.9 12.8Q5.7 14 4.7 14H1Q-.2 14 0 12.8L2.1 1.2Q2.3 0 3.3 0Z"/>',
  ),
  check_color: icon(
    `<circle cx="12" cy="12" r="12" fill="#0008" stroke="none"/>${path('M7 12.5 10.5 16 17 8.5')}`,
    { size: 18, colour: '#fff' },
  ),
  close: icon('M6 6l12 12M18 6 6 18', { colour: MUTED }),
  cooler_mode_cold: icon(turned('M12 12V2.8M9.5 4.5 12 7l2.5-2.5', 6)),
  cooler_mode_more_colder: icon(
    'M10 13.8V5.5a2.5 2.5 0 0 0-5 0v8.3a4.3 4.3 0 1 0 5 0ZM7.5 12v5.5M17.5 3.5v9M13.6 5.75l7.8 4.5M13.6 10.25l7.8-4.5M15 18h5',
  ),
  cooler_mode_smart: icon(
    'M10.5 5c.8 5 2.5 6.7 7.5 7.5-5 .8-6.7 2.5-7.5 7.5-.8-5-2.5-6.7-7.5-7.5 5-.8 6.7-2.5 7.5-7.5ZM18.5 3v4M16.5 5h4M19.5 17.5v3M18 19h3',
  ),
  device_manager_earphone_game_mode: icon(GAME),
  device_manager_earphone_music_mode: icon(MUSIC),
  device_manager_enter: icon(RIGHT, { size: 16, colour: MUTED }),
  eq_icon_gain: icon(
    'M5 4v6M5 15v5M12 4v2M12 11v9M19 4v8M19 17v3M3 12.5a2 2 0 1 0 4 0 2 2 0 1 0-4 0M10 8.5a2 2 0 1 0 4 0 2 2 0 1 0-4 0M17 14.5a2 2 0 1 0 4 0 2 2 0 1 0-4 0',
  ),
  home_battery_20: battery(1),
  home_battery_40: battery(2),
  home_battery_60: battery(3),
  home_battery_80: battery(4),
  home_battery_100: battery(5),
  home_icon_24g: icon(`${path(DONGLE)}<path d="${AIR}" stroke="#00B896"/>`, { size: 20 }),
  home_icon_bt: icon(`${path(PHONE)}<path d="${AIR}" stroke="#00B896"/>`, { size: 20 }),
  icon_check: icon(CHECK, { size: 16 }),
  icon_cooler_mode_manual: icon(
    'M4 7h7M16 7h4M4 17h3M12 17h8M11 7a2.5 2.5 0 1 0 5 0 2.5 2.5 0 1 0-5 0M7 17a2.5 2.5 0 1 0 5 0 2.5 2.5 0 1 0-5 0',
  ),
  icon_cooler_mode_mute: icon(`${SPEAKER}M15.5 9.5l5 5M20.5 9.5l-5 5`),
  icon_denoise: icon(`${PERSON}M4 13.5V11a8 8 0 0 1 16 0v2.5M4 11.5v2.5M20 11.5v2.5`),
  icon_event_switch: icon('M8 9.5l4-4 4 4M8 14.5l4 4 4-4', { size: 18 }),
  icon_fan_mode_high: icon(FAN),
  icon_fan_mode_low: icon(SMALL_FAN),
  icon_fully: icon(
    `${PERSON}M5 6.5a6 6 0 0 1 0 6M2.3 4.5a10 10 0 0 1 0 10M19 6.5a6 6 0 0 0 0 6M21.7 4.5a10 10 0 0 0 0 10`,
  ),
  icon_game: icon(GAME),
  icon_game_mode: icon(GAME, { size: 30 }),
  icon_game_mode_text: words('GAME MODE', '#000'),
  icon_more: icon('<g stroke-width="3.5"><path d="M5 12h.01M12 12h.01M19 12h.01"/></g>', {
    colour: INK,
  }),
  icon_music: icon(MUSIC),
  icon_music_mode: icon(MUSIC, { size: 30, colour: '#fff' }),
  icon_music_mode_text: words('MUSIC MODE', '#fff'),
  icon_normal: icon(PERSON),
  icon_selected: icon(CHECK, { size: 20, colour: ACCENT }),
  icon_voice: icon('M4 10v4M8 6.5v11M12 9v6M16 4.5v15M20 10v4', { size: 20 }),
  icon_volume_down: icon(QUIETER),
  icon_volume_up: icon(LOUDER),
  more: picture(6, 12, () => path('M1 1.5 5 6 1 10.5'), { more: `${LINE} stroke="#000"` }),
  selected: picture(20, 16, () => path('M2 8.5 7.5 14 18 2.5'), {
    more: `${LINE.replace('1.75', '2')} stroke="#27D983"`,
  }),
  slider_add: icon('M2.8 12a9.2 9.2 0 1 0 18.4 0 9.2 9.2 0 1 0-18.4 0M12 8v8M8 12h8', {
    colour: '#fff',
  }),
  slider_minus: icon('M2.8 12a9.2 9.2 0 1 0 18.4 0 9.2 9.2 0 1 0-18.4 0M8 12h8', {
    colour: '#fff',
  }),
  svg_progress_position: picture(
    20,
    18,
    () =>
      `<path d="M6.5 1.5H17Q19 1.5 18.5 3.5L15.5 15Q15 16.5 13.5 16.5H3Q1 16.5 1.5 14.5L4.5 3Q5 1.5 6.5 1.5Z" fill="#fff"/><path d="M11 5.5 9 12.5" stroke="${ACCENT}" stroke-width="1.75" stroke-linecap="round"/>`,
  ),
  switch_off: toggle(false),
  switch_on: toggle(true),
  tip_warning: icon('M12 4 21 19.5H3ZM12 10v4.5M12 16.8v.01', { size: 13, colour: '#fff' }),
  user_guide: icon(
    'M12 6.5C10 5 7 4.5 3.5 4.5v13c3.5 0 6.5.5 8.5 2 2-1.5 5-2 8.5-2v-13c-3.5 0-6.5.5-8.5 2ZM12 6.5v13',
  ),
  volume_down: icon(QUIETER),
  volume_up: icon(LOUDER),
  ...Object.fromEntries(Object.entries(keys).map(([name, marks]) => [name, icon(marks)])),
};

/** How the EK44 is linked, as a plate for any ground. */
const link = (d, mark) =>
  picture(
    100,
    20,
    () =>
      `<rect width="100" height="20" rx="10" fill="${INK}" stroke="none"/>${at(29, 1.5, 0.7, `<path d="${d}"/><path d="${AIR}" stroke="${ACCENT}"/>`)}${mark}`,
    { more: `${LINE} stroke="#fff"` },
  );

/** Icons that stand among the images. */
export const images = {
  bottom_bar_home: icon(HANGAR, { size: 26, colour: MUTED }),
  bottom_bar_mine: icon(PERSON_LARGE, { size: 26, colour: MUTED }),
  ek44_24g: link(DONGLE, letter('2.4G', 62, 10, 0.8, 1.5)),
  ek44_bluetooth_icon: link(
    PHONE,
    `<path d="M54 10h.01M59 10h.01M64 10h.01" stroke-width="2.5"/>${at(67, 2, 0.68, path(BUD))}`,
  ),
  ek44_battery_box: icon(CASE, { colour: '#fff' }),
  ek44_battery_left: icon(side('L'), { colour: '#fff' }),
  ek44_battery_right: icon(side('R'), { colour: '#fff' }),
  home_setting: icon(SETTINGS, { size: 26, colour: '#fff' }),
  icon_like_off: icon(HEART, { colour: INK }),
  icon_like_on: icon(`<path d="${HEART}" fill="#FF4B45"/>`, { colour: '#FF4B45' }),
  tws_box: icon(CASE, { colour: INK }),
  tws_left: icon(side('L'), { colour: INK }),
  tws_right: icon(side('R'), { colour: INK }),
};
