/** The pictures of the earbuds' tutorials. */
import { STILL } from './badges.mjs';
import { charger, ek38, ek41, vu40 } from './earbuds.mjs';
import { grip } from './pads.mjs';
import {
  ACCENT,
  at,
  box,
  down,
  emblem,
  FINISH,
  glow,
  mirrored,
  picture,
  round,
  shadow,
  solid,
  well,
} from './svg.mjs';

/**
 * The drawing is made inside the callback given to picture, as elsewhere in these lessons, so its
 * fills and shapes belong to that one picture. The earbud's origin sits at 48, two units right of
 * the middle of the 92 wide canvas.
 */
const single = (draw, finish) => picture(92, 130, () => at(48, 44, 0.98, draw(finish)));
/**
 * The mirror image of single. Its x of 44 is 92 - 48, so the two pictures match when laid side by
 * side; if one x moves, the other has to move the opposite way.
 */
const left = (draw, finish) => picture(92, 130, () => mirrored(44, 44, 0.98, draw(finish)));

/** A gloved finger that points at 0, 0 from below. */
export const finger = () =>
  `${solid(
    'M-8 8A8 8 0 0 1 8 8V34H22Q34 36 34 50V62Q34 82 14 82H6Q-8 82-14 70L-25 50C-29 42-20 36-14 42L-8 48Z',
    FINISH.white,
  )}<path d="M-6 88H26" stroke="${ACCENT}" stroke-width="9" stroke-linecap="round"/>`;

/** The open case with a finger on its button. */
const caseLesson = (finish) =>
  picture(
    315,
    200,
    () =>
      `<rect width="315" height="200" rx="16" fill="${down('#E2F6F1', '#F3F6F7')}"/>${shadow(157, 168, 96, 8)}${charger(finish, { x: 157, y: 114, scale: 1.35, open: true, lamp: false })}<g fill="none" stroke="${ACCENT}" stroke-width="2"><circle cx="157" cy="134" r="16"/><circle cx="157" cy="134" r="24" opacity=".5"/><circle cx="157" cy="134" r="32" opacity=".25"/></g>${well(round(157, 134, 8), '#fff', '#B9F5E8')}${at(166, 140, 0.8, finger(), -24)}`,
  );

/** The app's kite as a guide: it looks up at the earbud and holds the board with the task. */
const guide = picture(
  375,
  440,
  () =>
    `<circle cx="187" cy="96" r="96" fill="${glow('#0DA5', '#0DA1 60', '#0DA0')}"/>
<path d="M187 350C210 380 150 392 176 414S214 426 206 440" fill="none" stroke="#00B090" stroke-width="4"/><path d="M194 372l-18-7 3 18ZM172 402l-9-16 19 4ZM196 424l17-8-1 17Z" fill="${ACCENT}"/>
${solid('M174 160Q187 144 200 160L262 224Q272 236 262 248L200 330H174L112 248Q102 236 112 224Z', FINISH.mint)}<path d="M187 152V330M108 236H266" stroke="#fff5" stroke-width="1.5"/>
${solid(round(116, 220, 13), FINISH.black)}${solid(round(258, 220, 13), FINISH.black)}${well(box(132, 192, 110, 42, 21), '#27323A')}
<path d="M160 215q7-12 14 0M200 215q7-12 14 0" fill="none" stroke="${ACCENT}" stroke-width="4.5" stroke-linecap="round"/>
<path d="${box(58, 240, 274, 118, 24)}" fill="#0001" transform="translate(0 5)"/><path d="${box(58, 240, 274, 118, 24)}" fill="#fff" stroke="#C9EFE6" stroke-width="1.5"/><path d="${box(74, 299, 242, 42, 21)}" fill="#181818"/>
${[100, 275].map((x) => solid(box(x - 13, 229, 26, 22, 11), FINISH.mint)).join('')}`,
);

/** The guide's head, which speaks. */
const voice = picture(
  50,
  50,
  () =>
    `<circle cx="25" cy="25" r="25" fill="${down('#D9FBF2', '#9DEBD6')}"/>${solid('M16 9Q20 5 24 9L37 22Q40 26 37 30L24 44Q20 48 17 44L5 30Q2 26 5 22Z', FINISH.mint)}${well(box(9, 19, 24, 12, 6), '#27323A')}<path d="M14 26q2-4 4 0M24 26q2-4 4 0" fill="none" stroke="${ACCENT}" stroke-width="1.8" stroke-linecap="round"/><path d="M40.5 20a8 8 0 0 1 0 11M44 16.5a13 13 0 0 1 0 18" fill="none" stroke="#00896F" stroke-width="2" stroke-linecap="round"/>`,
);

const success = picture(130, 130, () => {
  // Twelve rays at steps of 30 degrees close the full 360, so the count and the angle change
  // together. Even rays run from y 4 to 13 and odd ones from 8 to 13: long and short alternate,
  // yet their inner ends lie on one circle. An odd count would put two long rays next to each
  // other.
  const rays = Array.from(
    { length: 12 },
    (_, i) =>
      `<path d="M65 ${i % 2 ? 8 : 4}v${i % 2 ? 5 : 9}" transform="rotate(${i * 30} 65 65)"/>`,
  );
  // The group carries the stroke, so a ray holds nothing but geometry. The disc's top edge is at
  // 65 - 44 = 21 and the rays end at 13, or 15 with their round caps, which leaves a ring of
  // background between them. The tick comes last to lie on the disc.
  return `<g stroke="${ACCENT}" stroke-width="4" stroke-linecap="round">${rays.join('')}</g><circle cx="65" cy="65" r="44" fill="${down('#2BEBC2', '#00B592')}"/><path d="M46 66 59 79 85 52" fill="none" stroke="#fff" stroke-width="8" stroke-linecap="round" stroke-linejoin="round"/>`;
});

/** A worn earbud, which can listen how tightly it sits. The lower half lies behind a card. */
const fit = (style) =>
  picture(375, 400, () => {
    // Three rings around the earbud with delays of 0, 0.3 and 0.6 seconds, so a pulse travels
    // outwards. The delay does nothing until the style passed in gives class w an animation. Being
    // inline, it outranks that rule's animation shorthand, which would otherwise reset it to 0.
    const rings = [44, 62, 80].map(
      (r, i) =>
        `<circle class="w" style="animation-delay:${i * 0.3}s" cx="196" cy="104" r="${r}"/>`,
    );
    // The caller's style follows the resting opacity of .3, and STILL follows both, so at equal
    // weight the later rule wins. The earbud is drawn after the ear and the rings and therefore
    // covers their middle. The drawing ends well above the canvas height of 400.
    return `<style>.w{opacity:.3}${style}${STILL}</style>
<rect width="375" height="400" fill="${down('#D3F3EB', '#F2F2F2')}"/>
<path d="M128 122C110 44 158 6 206 10 258 14 280 60 266 104 256 136 232 142 226 168 220 196 200 216 174 208 154 202 148 184 148 168 148 150 134 146 128 122Z" fill="${down('#FFE3D2', '#F3BDA0')}"/>
<path d="M146 92C142 50 174 28 204 32 240 36 252 68 242 98 234 120 214 128 208 154M166 146C182 140 178 120 168 112 160 104 166 90 178 90" fill="none" stroke="#D98F6E" stroke-width="5" stroke-linecap="round"/>
<g fill="none" stroke="#00B090" stroke-width="2">${rings.join('')}</g>${at(196, 110, 0.9, vu40('white'), 8)}`;
  });

/** The pad is taken off the phone's list, then its round button is held until it lights up blue. */
const unbind = picture(300, 150, () => {
  // One grey line of the phone's list. It sets no width or cap of its own and needs the group
  // around it for both. The rows at 42, 104 and 124 leave a gap around 72, where the pad's entry
  // lies until it slides away.
  const row = (y, width) => `<path d="M92 ${y}h${width}" stroke="#C3CED4"/>`;
  // Four animations share one 5 second clock; the later rules replace just the name. The entry
  // leaves from 12 to 24%, the finger lands by 38%, the ring fills until 78% and the light is on
  // at 80%. A count of 3.85 with forwards stops at 85% of the fourth round, after 19.25 seconds,
  // when the entry is gone, the finger is down and the light is lit. Another count could freeze
  // the picture halfway. The ring's length is 2 x 3.14 x 12 = 75.4, so a dash of 76 covers it and
  // an offset of 76 hides it.
  return `<style>.o,.f,.r,.b{animation:out 5s 3.85 forwards}.f{animation-name:press}.r{animation-name:fill}.b{animation-name:lit}@keyframes out{0%,12%{opacity:1;translate:0}24%,94%{opacity:0;translate:16px 0}}@keyframes press{0%,30%{translate:8px 10px}38%,88%{translate:0}to{translate:8px 10px}}@keyframes fill{0%,38%{stroke-dashoffset:76}78%,to{stroke-dashoffset:0}}@keyframes lit{0%,76%{opacity:0}80%,to{opacity:1}}${STILL}</style>
<rect width="300" height="150" rx="16" fill="${down('#E2F6F1', '#F3F6F7')}"/>
<path d="${box(64, 16, 78, 134, 14)}" fill="#20292F"/><path d="${box(69, 21, 68, 134, 10)}" fill="#fff"/>
<g stroke-width="5" stroke-linecap="round">${row(42, 30)}${row(104, 34)}${row(124, 24)}<path d="M80 42h.01M80 104h.01M80 124h.01" stroke="#C3CED4" stroke-width="8"/></g>
<g class="o"><path d="${box(73, 58, 60, 28, 8)}" fill="#E4FBF6"/>${emblem(84, 72, 12, '#00B090')}<path d="M94 72h12M117 67l9 10M126 67l-9 10" stroke="#F2452F" stroke-width="3" stroke-linecap="round"/></g>
<path d="M154 66l9 9-9 9" fill="none" stroke="#00B090" stroke-width="4" stroke-linecap="round" stroke-linejoin="round"/>
${at(168, 2, 0.78, grip('black'))}<circle cx="227" cy="116" r="9" fill="#11171B" stroke="#4A555D"/><circle class="b" cx="227" cy="116" r="7" fill="#7FDFFF"/><circle class="r" cx="227" cy="116" r="12" transform="rotate(-90 227 116)" fill="none" stroke="#7FDFFF" stroke-width="3" stroke-dasharray="76"/>
<g class="f">${at(233, 121, 0.6, finger(), -30)}</g>`;
});

/** A press on the pad's upper key, and its stick finds the middle again. */
const calibrate = picture(
  140,
  140,
  () =>
    `<style>.p{animation:tap 4s infinite}.t{animation:turn 4s infinite}@keyframes tap{0%,to{translate:10px -4px}10%,20%{translate:0}32%,90%{translate:10px -4px}}@keyframes turn{0%,24%{stroke-dashoffset:107}70%,to{stroke-dashoffset:0}}${STILL}</style>
${at(4, -2, 0.76, grip('black'))}<circle cx="54.2" cy="48.2" r="17" transform="rotate(-90 54.2 48.2)" fill="none" stroke="${ACCENT}" stroke-opacity=".25" stroke-width="4"/><circle class="t" cx="54.2" cy="48.2" r="17" transform="rotate(-90 54.2 48.2)" fill="none" stroke="${ACCENT}" stroke-width="4" stroke-dasharray="107" stroke-linecap="round"/>
<g class="p">${at(60, 17, 0.62, finger(), -62)}</g>`,
);

/**
 * Both unbind names share one drawing, so a change to it shows under both. The ek41 earbud is
 * placed by hand because ek41 takes a flag instead of a finish, which single would pass, and
 * because it needs another position and scale.
 */
export const images = {
  gamepad_calibrate_v3: calibrate,
  gamepad_unbind: unbind,
  gamepad_unbind_oversea: unbind,
  ek41_tws_box_course_img: caseLesson('black'),
  img_tws_nr_single_black_left: left(vu40, 'black'),
  img_tws_nr_single_space_left: left(vu40, 'space'),
  img_tws_nr_single_white_left: left(vu40, 'white'),
  img_tws_nr_single_black_right: single(vu40, 'black'),
  img_tws_nr_single_space_right: single(vu40, 'space'),
  img_tws_nr_single_white_right: single(vu40, 'white'),
  nr_tws_box_course_img: caseLesson('white'),
  tws_course_single_earphone: single(ek38, 'black'),
  tws_course_yyj: guide,
  voice,
  tws_ek41_course_single_earphone: picture(92, 130, () => at(49, 64, 0.9, ek41(true))),
};

/**
 * With an empty style the rings rest at .3. While measuring, they swing between .15 and .8 without
 * end, with crests at 30% of 2.4 seconds: 0.72, 1.02 and 1.32 seconds after the start for the
 * three rings. Until its delay is over, a ring still shows the resting .3.
 */
export const svg = {
  img_tws_nr_fit: fit(''),
  img_tws_nr_fit_measuring: fit(
    '.w{animation:listen 2.4s infinite}@keyframes listen{0%,to{opacity:.15}30%{opacity:.8}}',
  ),
  tws_touch_course_img: success,
};
