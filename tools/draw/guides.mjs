/** What the guides to the accessories show beside their texts. */
import { COOLERS, cooler } from './coolers.mjs';
import { kitesOverHills } from './games.mjs';
import { finger } from './lessons.mjs';
import { tip } from './light_tips.mjs';
import { grip, mouse } from './pads.mjs';
import { ACCENT, at, box, down, emblem, lettering, picture } from './svg.mjs';

const WIDTH = 325;
const HEIGHT = 182;
/**
 * The card behind the drawing takes the same height as the picture, so a taller scene needs just
 * the second argument.
 */
const scene = (draw, height = HEIGHT) =>
  picture(
    WIDTH,
    height,
    () =>
      `<path d="${box(0, 0, WIDTH, height, 16)}" fill="${down('#E2F6F1', '#F3F6F7')}"/>${draw()}`,
  );

/**
 * `x` and `y` are the middle of the text, which is why its scaled width is measured first.
 */
const word = (text, x, y, size = 1, colour = '#fff') => {
  const { markup, width } = lettering(text, 3);
  // The width of the line is divided by the scale that will multiply it again: at 0.75 it is
  // written as 2.13 and drawn as 1.6. A further scale round the word, as for the large keys, does
  // thicken it.
  return `<g transform="translate(${x - (width * size) / 2} ${y - 5 * size})scale(${size})" fill="none" stroke="${colour}" stroke-width="${1.6 / size}" stroke-linecap="round" stroke-linejoin="round">${markup}</g>`;
};
/** A touch button as it lies over a game. */
const key = (text, x, y, isLit = false) =>
  `<circle cx="${x}" cy="${y}" r="12" fill="${isLit ? '#00896F' : '#0B1418'}" fill-opacity="${isLit ? 1 : 0.6}" stroke="${isLit ? ACCENT : '#fff'}" stroke-width="1.5"/>${word(text, x, y, text.length > 1 ? 0.75 : 0.95)}`;
const arrow = (d) =>
  `<path d="${d}" fill="none" stroke="#00B090" stroke-width="3" stroke-linecap="round" stroke-linejoin="round"/>`;
/**
 * Dashes of 1 with round ends of 2.5 look like dots, one every 7 units.
 */
const dashes = (d) =>
  `<path d="${d}" fill="none" stroke="${ACCENT}" stroke-width="2.5" stroke-dasharray="1 6" stroke-linecap="round"/>`;

/** A phone on its side that plays a game: its screen is 250 x 116 from 0/0 on. */
const playing = (x, y, over) =>
  `<g transform="translate(${x} ${y})"><path d="${box(-9, -7, 268, 130, 18)}" fill="#20292F"/><svg width="250" height="116" viewBox="0 0 812 375" preserveAspectRatio="xMidYMid slice">${kitesOverHills()}</svg>${over}</g>`;
/**
 * The place is measured on the phone's screen of 250 by 116. The editor draws its ring and the
 * dropped key here, but its dotted way ends at a fixed 184, 82, so move both together.
 */
const FIRE = [206, 82];

const layout = (...names) => {
  // There are four places, and a fifth name would throw when its missing place is spread. The
  // second name lands on the game's own button, so it should be the one that the editor pulls
  // there, its third: LT for the pad, F for the keyboard.
  const places = [[34, 84], FIRE, [176, 94], [216, 48]];
  return names.map((name, i) => key(name, ...places[i])).join('');
};

/** A key is pulled from the tray to where the game has its own button. */
const editor = (names) =>
  scene(() =>
    playing(
      38,
      32,
      `<path d="M0 0H250V30H0Z" fill="#0B1418" opacity=".75"/>${names.map((name, i) => key(name, 40 + i * 34, 15, i === 2)).join('')}<circle cx="${FIRE[0]}" cy="${FIRE[1]}" r="17" fill="#fff3" stroke="#fff" stroke-width="1.5"/>${dashes('M112 32C124 70 160 82 184 82')}${key(names[2], ...FIRE, true)}${at(210, 90, 0.55, finger(), -24)}`,
    ),
  );

/** The ball at the edge unfolds into what can be done during a game. */
const floatingBall = (...names) =>
  scene(() =>
    playing(
      38,
      32,
      `${layout(...names)}<path d="${box(18, 18, 132, 36, 18)}" fill="#0B1418" opacity=".85"/><circle cx="36" cy="36" r="13" fill="${ACCENT}"/>${emblem(36, 36, 14, '#0B1418')}<g fill="none" stroke="#fff" stroke-width="2" stroke-linecap="round" stroke-linejoin="round"><path d="M62 42l2-6 9-9 4 4-9 9ZM90 36q9-11 18 0-9 11-18 0ZM124 29v14M117 36h14"/><circle cx="99" cy="36" r="2"/></g>${at(70, 44, 0.55, finger(), -20)}`,
    ),
  );

/**
 * `draw` gets the row's number and its middle: the first box runs from 18 to 62, so its middle is
 * 40, and the next ones follow at 90 and 140.
 */
const rows = (draw) =>
  scene(() =>
    [0, 1, 2]
      .map(
        (i) =>
          `<path d="${box(50, 18 + i * 50, 225, 44, 12)}" fill="#fff" stroke="#DCE6EA"/>${draw(i, 40 + i * 50)}`,
      )
      .join(''),
  );
/**
 * Just the first row has the bright button and the finger, as the one being opened.
 */
const gameList = () =>
  rows((i, y) => {
    const grounds = ['#2A6A70', '#5B2C86', '#5FA6CF'];
    // Titles shorten by 12 from row to row, so they are 70, 58 and 46 long.
    return `<path d="${box(60, y - 14, 28, 28, 7)}" fill="${grounds[i]}"/>${emblem(74, y, 16, '#fff')}<path d="M100 ${y - 5}H${170 - i * 12}" stroke="#20292F" stroke-width="5" stroke-linecap="round"/><path d="M100 ${y + 7}H150" stroke="#C3CED4" stroke-width="4" stroke-linecap="round"/><path d="${box(216, y - 12, 48, 24, 12)}" fill="${i ? '#E6FAF5' : ACCENT}"/><path d="M236 ${y - 6}l9 6-9 6Z" fill="#0B1418"/>${i ? '' : at(244, y + 6, 0.6, finger(), -24)}`;
  });
/**
 * The middle row is switched off: its key is unlit and its knob stands at the left, 238 instead of
 * 254. Both positions leave 2 between the knob and the end of its track.
 */
const macroList = () =>
  rows(
    (i, y) =>
      `${key(['L3', 'LT', 'LB'][i], 76, y, i !== 1)}<path d="M100 ${y}H${172 - i * 14}" stroke="#20292F" stroke-width="5" stroke-linecap="round"/><path d="${box(228, y - 10, 36, 20, 10)}" fill="${i === 1 ? '#D5DCE0' : ACCENT}"/><circle cx="${i === 1 ? 238 : 254}" cy="${y}" r="8" fill="#fff"/>`,
  );

/** One key, and all that the game is told for it. */
const macro = (trigger, ...names) =>
  scene(
    () =>
      `<path d="M76 91H296" stroke="#C3CED4" stroke-width="3"/>${at(46, 91, 1.9, key(trigger, 0, 0, true))}${arrow('M78 84l8 7-8 7')}${names
        .map(
          (name, i) =>
            `${at(118 + i * 56, 91, 1.5, key(name, 0, 0))}${i ? `<path d="M${86 + i * 56} 124h8" stroke="#8A949B" stroke-width="3" stroke-linecap="round"/>` : ''}`,
        )
        .join('')}${at(52, 106, 0.7, finger(), -16)}`,
  );
/**
 * The ring marks the point 66, 66 of the grip: 60 + 0.95 x 66 = 122.7 and 4 + 0.95 x 66 = 66.7. If
 * the grip is moved or scaled, the ring, the dots and the finger have to be worked out again.
 */
const trigger = () =>
  scene(
    () =>
      `${at(60, 4, 0.95, grip('black'))}<circle cx="122.7" cy="66.7" r="25" fill="none" stroke="${ACCENT}" stroke-width="4"/>${dashes('M152 66H196')}${at(226, 66, 2.1, key('L3', 0, 0, true))}${at(126, 76, 0.7, finger(), -20)}`,
  );

/** A phone with the pad at its left side. */
const held = (over) => at(14, 8, 0.9, playing(66, 32, over) + at(-6, 8, 0.82, grip('black')));
/**
 * The dots are given in the screen's own coordinates, so -18 lies left of the phone, on the pad's
 * side. They end just above the first key, whose top is at 72.
 */
const inPlace = () =>
  scene(() => held(`${layout('L3', 'LT', 'LB', 'R')}${dashes('M-18 34C0 36 20 50 30 70')}`));

/** The pad and its phone are turned, and the view turns with them. */
const turning = () =>
  scene(
    () =>
      `<g transform="rotate(-7 162 91)">${held(`<g fill="none" stroke="#fff" stroke-width="2"><circle cx="136" cy="58" r="18"/><path d="M136 32v16M136 68v16M110 58h16M146 58h16"/></g>`)}</g>${arrow('M278 22C300 36 310 58 308 82M300 74l8 9 8-9M74 166C52 162 34 152 22 138M23 151l-1-13 13 3')}`,
  );

/**
 * `to` is a pair such as '150 52', put into the path as it stands. The label is painted after the
 * line and hides its beginning.
 */
const callout = (text, x, y, to) =>
  `<path d="M${x} ${y}L${to}" stroke="#00B090" stroke-width="2"/><path d="${box(x - 24, y - 12, 48, 24, 12)}" fill="#181818"/>${word(text, x, y, 0.9)}`;
/**
 * The ends of the lines are points in the scene, not in the mouse, so they don't follow when the
 * mouse is moved or scaled. This scene is 202 high instead of 182.
 */
const mouseKeys = () =>
  scene(
    () =>
      `${at(66, 4, 0.97, mouse('silver'))}${callout('3', 52, 32, '150 52')}${callout('1', 38, 88, '113 95')}${callout('2', 52, 146, '108 119')}${callout('CPI', 268, 44, '176 58')}${callout('4', 284, 104, '196 74')}`,
    202,
  );
/**
 * Two lines open from the mouse to the left side of the enlarged screen. The bars stand on y 134
 * at steps of 15, and their opacity grows from 0.5 to 0.92 towards the right.
 */
const mouseScreen = () =>
  scene(
    () =>
      `${at(8, 4, 0.86, mouse('silver'))}<path d="M112 122 158 40M112 132 158 142" stroke="${ACCENT}" opacity=".6"/><path d="${box(158, 30, 142, 122, 16)}" fill="#0B1114" stroke="#4A555D" stroke-width="3"/>${word('APM 312', 229, 56, 1.15, ACCENT)}<g fill="${ACCENT}">${[18, 30, 22, 38, 46, 34, 26].map((height, i) => `<path d="M${180 + i * 15} ${134 - height}h9v${height}h-9Z" opacity="${0.5 + i * 0.07}"/>`).join('')}</g>`,
  );

/** The cooler lies in the middle of the phone's back, its arms pulled apart. */
const installing = () =>
  scene(
    () =>
      `<path d="${box(44, 40, 237, 110, 20)}" fill="${down('#E6ECEF', '#A9B6BE')}" stroke="#8FA0AA"/><path d="${box(56, 52, 26, 54, 11)}" fill="#0002"/><circle cx="69" cy="66" r="8" fill="#171D21"/><circle cx="69" cy="90" r="8" fill="#171D21"/><g transform="rotate(90 162.5 94)">${at(72.5, 8, 0.9, cooler(COOLERS.chillvane_pro))}</g>${arrow('M250 70V22M243 30l7-9 7 9M250 120v42M243 154l7 9 7-9')}`,
  );

/**
 * The third name is the key that is shown being pulled. Pictures used under several names are
 * drawn once here and shared below.
 */
const pad = editor(['LB', 'L3', 'LT', 'R', 'L']);
const keys = editor(['W', 'Q', 'F', 'R', 'E']);
const turned = turning();
/**
 * The order decides the places in layout(), so LT covers the game's own button here and F does so
 * for the keyboard.
 */
const ball = floatingBall('L3', 'LT', 'LB', 'R');
const keyboardBall = floatingBall('W', 'F', 'R', 'Q');
const sideKeys = mouseKeys();

/**
 * The names become file names in assets/images, and entries that share a picture are written as
 * separate files with the same content.
 */
export const images = {
  raiders_gamepad_keymap1: gameList(),
  raiders_gamepad_keymap2: pad,
  raiders_gamepad_keymap3: inPlace(),
  raiders_gamepad_keymap_android_1: ball,
  raiders_gamepad_keymap_android_1_oversea: ball,
  raiders_gamepad_keymap_android_2: pad,
  raiders_gamepad_keymap_android_2_oversea: pad,
  raiders_gamepad_bodily: turned,
  raiders_gamepad_bodily3: turned,
  raiders_gamepad_bodily3_oversea: turned,
  raiders_gamepad_marco1: trigger(),
  raiders_gamepad_marco2: macro('L3', 'LT', 'R', 'LT', 'LB'),
  raiders_gamepad_marco3: macroList(),
  raiders_keyboard_marco2: macro('G1', 'Q', 'E', 'Q', 'R'),
  raiders_keyboard_keymap_android1: keyboardBall,
  raiders_keyboard_keymap_android1_oversea: keyboardBall,
  raiders_keyboard_keymap3: keys,
  raiders_keyboard_keymap3_oversea: keys,
  raiders_keyboard_introduction: tip(
    ['F1', 'F2', 'F3', 'F4', 'F5', 'G1', 'G2', 'G3', 'G4', 'FN'],
    '.a{opacity:.25;animation:none}',
    [
      ['ESC', 'F1', 'F2', 'F3', 'F4', 'F5'],
      ['~', '1', '2', '3', '4', 'G1'],
      ['TAB', 'Q', 'W', 'E', 'R', 'G2'],
      ['FN', 'A', 'S', 'D', 'G3', 'G4'],
    ],
  ),
  raiders_mouse_desc: sideKeys,
  raiders_mouse_desc_oversea: sideKeys,
  raiders_mouse_introduction: mouseScreen(),
  raiders_cooler_install: installing(),
};
