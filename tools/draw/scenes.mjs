/** The app's mark and the larger pictures: cards, the empty hangar, the launch screen, lessons. */
import { STILL } from './badges.mjs';
import { COOLERS, cooler } from './coolers.mjs';
import { charger, ek38, ek44, ek50, pair } from './earbuds.mjs';
import { gamepad } from './pads.mjs';
import { ACCENT, at, box, down, glow, lettering, mirrored, picture, shadow } from './svg.mjs';

/** A kite of four panes, about 40 by 56 around its crossing. */
export const kite = `<path d="M0-24 18 0H0Z" fill="#7FF3DA"/><path d="M0-24V0H-18Z" fill="${ACCENT}"/><path d="M0 32 18 0H0Z" fill="#00B090"/><path d="M0 32V0H-18Z" fill="#008A72"/>`;

/**
 * The kite holds nothing but plain colours, so it can be a constant that many pictures insert.
 * Here it is scaled to about 22 by 31 and overlaps the arc because it is drawn last.
 */
export const favicon = picture(
  64,
  64,
  () =>
    `<rect width="64" height="64" rx="15" fill="${down('#26363F', '#0C1216')}"/><path d="M9 54C11 43 20 38 32 38S53 43 55 54" fill="none" stroke="#fff" stroke-width="6" stroke-linecap="round"/>${at(34, 20, 0.56, kite, 20)}`,
);

/** Product cards: 368 wide, the upper 264 of 335. */
const card = (draw) => picture(368, 264, draw);
/**
 * The back of a phone lying on its side, with two camera lenses. The outer shape exceeds the inner
 * by 2 on each side, which shows as a rim.
 */
const phone = (light, dark) =>
  `<path d="${box(26, 56, 316, 152, 30)}" fill="#5C6872"/><path d="${box(28, 58, 312, 148, 28)}" fill="${down(light, dark)}"/><path d="${box(44, 74, 34, 72, 15)}" fill="#0002"/>${[92, 124].map((y) => `<circle cx="61" cy="${y}" r="12" fill="#171D21"/><circle cx="61" cy="${y}" r="5" fill="#33505E"/>`).join('')}`;
/**
 * The remaining arguments are the phone's two colours, upper first. The cooler is drawn last
 * because it sits on the phone's back.
 */
const onPhone = (model, ...body) =>
  card(
    () =>
      `${shadow(184, 244, 150, 10)}${phone(...body)}${at(92, 38, 0.98, cooler(COOLERS[model]))}`,
  );
const overCase = (draw, finish, y) =>
  card(() => {
    const bud = draw(finish);
    // The positions add up to the card's width, 118 + 250 = 368, so the pair is symmetrical about
    // 184, where the case stands. One drawing serves both sides. The height comes from the caller,
    // since the models differ: 62 for ek44, 86 for ek50.
    const buds = mirrored(118, y, 1.15, bud, 10) + at(250, y, 1.15, bud, 10);
    return `${shadow(184, 246, 110, 10)}${charger(finish, { x: 184, y: 188, scale: 1.4 })}${buds}`;
  });

/**
 * An open arch standing on y, where w is half its width. The sides rise to 0.45 of h and the curve
 * peaks at about 0.86 of h, since h sets its control points and not its top. With 184, 280, 110
 * and 250 it spans x 74 to 294, has sides up to 167.5 and peaks near 64.
 */
const arch = (x, y, w, h) =>
  `M${x - w} ${y}V${y - h * 0.45}C${x - w * 0.8} ${y - h} ${x + w * 0.8} ${y - h} ${x + w} ${y - h * 0.45}V${y}`;

/** The hangar with nothing parked in it: gear comes and goes over the pad. */
const emptyHangar = picture(375, 400, () => {
  // Three drawings at steps of 4 seconds fill the 12 second round of the show animation; another
  // number of them needs new timing.
  const gear = [
    at(68, 62, 1.2, gamepad('white')),
    at(72, 66, 1.15, pair(ek38('white'))),
    at(75, 70, 1.12, cooler(COOLERS.chillvane_pro)),
  ];
  // The outer group fades and the inner one hovers, so the two animations don't compete for one
  // element. The first drawing runs 2.1 rounds: it is back by about 24 seconds, just as the third
  // has faded, and its own opacity of 1 then keeps it there. The wrapper around the gear matters,
  // because first-of-type counts among siblings and would otherwise hit an earlier group. The
  // rings grow from 188, 312, the middle of the pad, half a round apart.
  return `<style>.g{opacity:0;animation:show 12s 2}.g:first-of-type{opacity:1;animation-iteration-count:2.1}.g>g{animation:hover 4s ease-in-out 6 alternate}.r{opacity:0;transform-origin:188px 312px;animation:ring 4s ease-out 6}@keyframes show{0%,36%,to{opacity:0}4%,32%{opacity:1}}@keyframes hover{to{translate:0 -8px}}@keyframes ring{0%{opacity:.9;scale:.4}to{opacity:0;scale:1.25}}${STILL}</style>
<ellipse cx="188" cy="200" rx="190" ry="190" fill="${glow('#0DA5', '#0DA1 55', '#0DA0')}"/>
<g fill="none" stroke="${ACCENT}">${[0, 1, 2, 3].map((i) => `<path d="${arch(187.5, 312 + i * 18, 96 + i * 30, 230 + i * 48)}" opacity="${0.5 - i * 0.12}"/>`).join('')}<path d="M112 312 20 400M263 312l92 88M160 312 126 400M215 312l34 88" opacity=".2"/></g>
<ellipse cx="188" cy="312" rx="92" ry="17" fill="${glow('#0DA9', '#0DA2')}" stroke="${ACCENT}" stroke-width="2"/>
${[0, 2].map((delay) => `<ellipse class="r" style="animation-delay:${delay}s" cx="188" cy="312" rx="130" ry="25" fill="none" stroke="${ACCENT}" stroke-width="1.5"/>`).join('')}
<g>${gear.map((drawing, i) => `<g class="g" style="animation-delay:${i * 4 - 0.5}s"><g>${drawing}</g></g>`).join('')}</g>`;
});

const star = (x, y, r) => `<circle cx="${x}" cy="${y}" r="${r}"/>`;
const launch = picture(390, 844, () => {
  // Places come from the index instead of chance, so each run gives the same sky. Star 3 lands at
  // 447 % 390 = 57 and 333 % 330 = 3 with radius 0.6. No star lies lower than 330.
  const stars = Array.from({ length: 26 }, (_, i) =>
    star((i * 149) % 390, (i * i * 37) % 330, 0.6 + (i % 3) * 0.4),
  ).join('');
  // Stops at 60.6 and 60.7 make a hard horizon near 512. The ground group is moved up by 130, so
  // its hills, which end at 642, meet that line; shift both or neither. The kite and its string
  // stand outside the group and keep their own coordinates.
  return `<rect width="390" height="844" fill="${down('#050B10', '#0A2A30 32', '#14756A 52', '#7FD8C0 60.6', '#0B1A1E 60.7', '#050A0C')}"/><g fill="#fff" opacity=".5">${stars}</g>
<g transform="translate(0 -130)"><ellipse cx="195" cy="640" rx="260" ry="190" fill="${glow('#BFFFEF99', '#0DA3 50', '#0DA0')}"/>
<path d="M0 642V604L46 582 92 606 150 574 214 604 270 580 330 606 390 586V642Z" fill="#0B3B3A"/>
<path d="M30 676V580C56 472 334 472 360 580V676Z" fill="${down('#2B3B43', '#0C1418')}"/><path d="M30 580C56 472 334 472 360 580" fill="none" stroke="#BFFFEF" stroke-width="2.5" opacity=".8"/>
<path d="M68 676V596C92 520 298 520 322 596V676Z" fill="${down('#EFFFFA', '#5DE8CB 40', '#0B8F78')}"/><path d="M110 676V574M152 676V551M195 676V544M238 676V551M280 676V574M72 618H318" stroke="#0A4A42" stroke-width="2" opacity=".35"/>
<path d="M68 676H322L540 974H-150Z" fill="${down('#3FD9BC99', '#0DA0')}"/><path d="M195 690v18M195 726v26M195 774v38M195 838v54" stroke="#EFFFFA" stroke-width="4" stroke-linecap="round" opacity=".7"/></g>
<path d="M199 238C186 276 236 292 216 326 206 344 195 352 195 369" fill="none" stroke="#BFFFEF" stroke-width="2"/><path d="M205 268l-15-4 4 14ZM223 306l-15 5 12 10ZM206 342l-14-6 3 14Z" fill="${ACCENT}"/>
${at(215, 180, 1.9, kite, 16)}`;
});

/** The head of the equipment tab, fading into the page. */
const head = picture(
  375,
  300,
  () =>
    `<rect width="375" height="300" fill="${down('#B9F0E3', '#DDF5EF 45', '#F2F2F2')}"/><g fill="none" stroke="#fff" stroke-width="14" opacity=".55">${[0, 1, 2].map((i) => `<path d="${arch(275, 330, 92 + i * 44, 190 + i * 62)}"/>`).join('')}</g><path d="M292 104C282 128 306 136 294 158S270 178 280 204" fill="none" stroke="#00B090" stroke-width="1.5" opacity=".7"/>${at(300, 74, 0.95, kite, 18)}<rect y="190" width="375" height="110" fill="${down('#F2F2F200', '#F2F2F2')}"/>`,
);

/** Lies behind the product on its card. */
const cardGround = picture(
  368,
  280,
  () =>
    `<ellipse cx="184" cy="150" rx="184" ry="130" fill="${glow('#0DA3', '#0DA0')}"/><g fill="none" stroke="#00B896" opacity=".16">${[0, 1, 2].map((i) => `<path d="${arch(184, 280, 110 + i * 34, 250 + i * 40)}"/>`).join('')}</g>`,
);

/**
 * A square of 200 at 1.6 is 320 wide and leaves 24 on both sides of the card. The negative y cuts
 * nothing off, since the pad's drawing starts at about 40 in its square and so lands near 34.
 */
const padCard = (finish) =>
  card(() => shadow(184, 248, 120, 10) + at(24, -30, 1.6, gamepad(finish)));

/**
 * Made outside the callback because the canvas width depends on it.
 */
const name = lettering('KITE HANGAR', 3.6);
/**
 * The text starts at 18, so 20 plus its width leaves 2 at the right for the stroke.
 */
const wordmark = picture(
  20 + name.width,
  14,
  () =>
    `${at(6, 6, 0.25, kite, 18)}<g transform="translate(18 2)" fill="none" stroke="#fff" stroke-width="1.6" stroke-linecap="round" stroke-linejoin="round">${name.markup}</g>`,
);

const brand = lettering('VARNEL KITE', 3.6);
/**
 * Here the text starts at 24, which again leaves 2 at the right. The lettering brings no colour,
 * so the group's stroke decides it: dark here, white in the wordmark.
 */
const brandMark = picture(
  26 + brand.width,
  20,
  () =>
    `${at(8, 9, 0.34, kite, 18)}<g transform="translate(24 5)" fill="none" stroke="#181818" stroke-width="1.6" stroke-linecap="round" stroke-linejoin="round">${brand.markup}</g>`,
);

export const svg = { ic_varnelkite: brandMark };
export const images = {
  device_empty_bottom: wordmark,
  device_manager_head_bg: head,
  home_device: emptyHangar,
  home_product_image_cl61: onPhone('gripfrost_4pro', '#E6ECEF', '#A9B6BE'),
  home_product_image_cl62: onPhone('chillvane_4pro', '#4D6A78', '#1D2F3A'),
  home_product_image_ek44: overCase(ek44, 'white', 62),
  home_product_image_ek50: overCase(ek50, 'black', 86),
  home_product_image_gp71: padCard('black'),
  home_product_image_gp72: padCard('white'),
  home_product_image_mask: cardGround,
  icon_logo: favicon,
  launch_image: launch,
};
