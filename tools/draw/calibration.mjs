/** The pictures of a pad's calibration; those that show a movement repeat it. */
import { STILL } from './badges.mjs';
import { finger } from './lessons.mjs';
import { gamepad } from './pads.mjs';
import {
  ACCENT,
  at,
  box,
  down,
  FINISH,
  mirrored,
  picture,
  round,
  shadow,
  solid,
  well,
} from './svg.mjs';

const INK = '#00896F';

/** The top of a stick, its middle at 0, 0. */
const cap = () =>
  `${solid(round(0, 0, 25), { ...FINISH.black, light: '#76838D' })}<path d="${round(0, 0, 15)}" fill="#0004"/>`;
const stickWell = () => `${solid(round(0, 0, 46), FINISH.white)}${well(round(0, 0, 39))}`;
/**
 * The circle has no centre of its own, so it sits round 0, 0 and a turn needs no pivot. The caller
 * places it with at().
 */
const circle = (r, more) => `<circle r="${r}" fill="none" stroke-linecap="round" ${more}/>`;

/**
 * The way round at radius 32 is about 201, and four times 34 plus 16.3 fills it, so four equal
 * arcs come out. The offset of 17 is half an arc, which centres them on right, down, left and up.
 * A new radius needs new dashes.
 */
const stick = picture(100, 100, () =>
  at(
    50,
    50,
    0.9,
    `${stickWell()}${cap()}${circle(32, `stroke="${ACCENT}" stroke-width="4" stroke-dasharray="34 16.3" stroke-dashoffset="17"`)}`,
  ),
);

const gyroscope = picture(100, 100, () => {
  const ring = (rx, ry, turn, colour) =>
    `<ellipse rx="${rx}" ry="${ry}" transform="rotate(${turn})" fill="none" stroke="${colour}" stroke-width="6"/>`;
  // Painted from back to front, with the ball over all. The axis runs from -18, -34 to 18, 34,
  // which leans by 28 degrees like the two inner rings.
  return at(
    50,
    50,
    1,
    `${ring(42, 42, 0, down('#76838D', '#171D21'))}${ring(39, 14, -28, down('#D3DCE1', '#8C9AA4'))}<path d="M-18-34 18 34" stroke="#293037" stroke-width="5" stroke-linecap="round"/>${ring(15, 37, -28, ACCENT)}${solid(round(0, 0, 12), FINISH.mint)}`,
  );
});

/** Both sticks go round close to the edge three times, and their way is drawn. */
const turnSticks = picture(280, 120, () => {
  // The outer turn carries the shifted cap round, and the inner one turns it back by the same
  // angle, so its shading stays upright. The dash of 271 just exceeds the ring's length of about
  // 270, so one dash can hide or show it whole.
  const turning = `${stickWell()}<g class="t"><g class="o"><g class="t b">${cap()}</g></g></g>${circle(43, `class="w" transform="rotate(-90)" stroke="${ACCENT}" stroke-width="5" stroke-dasharray="271"`)}`;
  // A turn takes 25% of the cycle, from 10% to 85% for three, and the line is drawn from 10% to
  // 35%, in step with the first. Whole turns make the jump back to 0 invisible.
  return `<style>.t{animation:turn 6s linear infinite}.b{--way:-1080deg}.o{translate:0 -13px;animation:reach 6s infinite}.w{animation:draw 6s linear infinite}@keyframes turn{0%,10%{rotate:0deg}85%,to{rotate:var(--way,1080deg)}}@keyframes reach{0%,4%,91%,to{translate:0}10%,85%{translate:0 -13px}}@keyframes draw{0%,10%{stroke-dashoffset:271}35%,91%{stroke-dashoffset:0;opacity:1}to{stroke-dashoffset:0;opacity:0}}${STILL}</style>${at(72, 60, 1.15, turning)}${at(208, 60, 1.15, turning)}`;
});

/** Both triggers go down to the stop three times. */
const pullTriggers = picture(280, 120, () => {
  const trigger = `<g class="p">${solid('M-24 30V6Q-24-8-10-8H2Q18-8 22 6L30 30Z', FINISH.mint)}${at(-4, -10, 0.5, finger(), 168)}</g>`;
  // Three pulls fill the first 60% of the 4 seconds, and the rest is a pause. The pad is painted
  // last, over the triggers.
  return `<style>.p{animation:pull 4s infinite}@keyframes pull{0%,20%,40%,60%,to{translate:0 -8px}10%,30%,50%{translate:0 5px}}${STILL}</style>${at(98, 62, 1, trigger)}${mirrored(182, 62, 1, trigger)}${at(40, 28, 1, gamepad('white'))}`;
});

/** The pad lies on a table, and the level's bubble comes to rest in the middle. */
const lieStill = picture(
  200,
  200,
  () =>
    `<style>.b{animation:settle 4s ease-in-out 5}@keyframes settle{0%{translate:-34px}18%{translate:22px}34%{translate:-10px}46%{translate:4px}56%,to{translate:0}}${STILL}</style>
<path d="M34 92H166L196 172H4Z" fill="${down('#E2F6F1', '#BFE9DE')}"/><path d="M4 172H196V182H4Z" fill="#93CFC0"/>${shadow(100, 160, 84, 10)}<g transform="translate(20 66)scale(.8 .56)">${gamepad('white')}</g>
${solid(box(40, 26, 120, 34, 17), FINISH.black)}${well(box(50, 33, 100, 20, 10), ACCENT, INK)}<circle class="b" cx="100" cy="43" r="8" fill="#fff" fill-opacity=".9"/><path d="M88 33v20M112 33v20" stroke="#063B31" stroke-width="2"/>`,
);

const dots = picture(15, 15, () => {
  // Delays of 0, 0.2 and 0.4 seconds let the brightness run from left to right.
  const dot = (x, i) =>
    `<circle cx="${x}" cy="11" r="1.6" fill="${INK}" style="animation-delay:${i * 0.2}s"/>`;
  return `<style>circle{animation:wait 1.2s infinite}@keyframes wait{0%,60%,to{opacity:.25}30%{opacity:1}}${STILL}</style>${[2.5, 7.5, 12.5].map(dot).join('')}`;
});

export const images = {
  yaogan: stick,
  tuoluoyi: gyroscope,
  gif_yaogan: turnSticks,
  gif_banji: pullTriggers,
  gif_tuoluoyi: lieStill,
  gif_san_dian: dots,
};
