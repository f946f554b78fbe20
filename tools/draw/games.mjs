/** What lies behind a layout of touch buttons: a scene of the kind of game, calm enough for them. */
import { kite } from './scenes.mjs';
import { at, down, glow, picture } from './svg.mjs';

/**
 * The scenes below also contain 812 and 375 as plain numbers, and the phone in guides.mjs uses
 * them for its viewBox, so a new size has to be carried there too.
 */
const W = 812;
const H = 375;
/** It covers any screen. */
const scene = (draw) => picture(W, H, draw, { more: ' preserveAspectRatio="xMidYMid slice"' });
const ground = (...colours) => `<path d="M0 0H${W}V${H}H0Z" fill="${down(...colours)}"/>`;
/**
 * The line starts at the left edge at `y`, and the heights then rise from it at equal steps, the
 * last one at the right edge. With seven heights the first peak stands at x 116, and a height of
 * 44 over 268 puts it at y 224.
 */
const ridge = (y, heights, colour) =>
  `<path d="M0 ${H}V${y}${heights.map((height, i) => `L${Math.round(((i + 1) * W) / heights.length)} ${y - height}`).join('')}V${H}Z" fill="${colour}"/>`;
const many = (count, draw) => Array.from({ length: count }, (_, i) => draw(i)).join('');

/** It fills 812 x 375. */
export const kitesOverHills = () =>
  `${ground('#14313F', '#2A6A70 55', '#8CCFB8 72', '#8CCFB8')}<ellipse cx="560" cy="262" rx="260" ry="120" fill="${glow('#EFFFE6AA', '#0DA0')}"/>${ridge(268, [44, 10, 62, 20, 48, 4, 30], '#2C6E6C')}${ridge(300, [10, 46, 14, 30, 2, 52, 16], '#1C4E52')}${ridge(338, [20, 4, 26, 12, 30, 8], '#0F3138')}<g fill="none" stroke="#DFFFF4" opacity=".5"><path d="M470 96C452 190 400 240 380 318M600 70C640 160 560 250 548 322"/></g>${at(470, 84, 0.9, kite, -18)}${at(604, 60, 0.6, kite, 22)}`;

const lanes = () => {
  // Products cut by a remainder scatter the trees, yet each run gives the same picture. For i = 5
  // the tree stands at 143, 355 with a radius of 17.
  const tree = (i) =>
    `<circle cx="${(i * 191) % W}" cy="${(i * i * 53 + i * 31) % H}" r="${12 + (i % 4) * 5}"/>`;
  const tower = (x, y, colour) =>
    `<ellipse cx="${x}" cy="${y + 16}" rx="24" ry="9" fill="#0003"/><path d="M${x - 13} ${y + 14}L${x - 8} ${y - 20}H${x + 8}L${x + 13} ${y + 14}Z" fill="#C9C2A8"/><circle cx="${x}" cy="${y - 26}" r="9" fill="${colour}"/>`;
  // River and road are painted over the trees in their way. The road is drawn twice, 64 and then
  // 44 wide, which leaves an edge of 10 on both sides, and the towers stand along it.
  return `${ground('#4F8A4C', '#2E6440')}<g fill="#245237">${many(34, tree)}</g><path d="M-40 60C220 80 520 260 860 330" fill="none" stroke="#3E93A8" stroke-width="52"/><path d="M-30 400 850-30" stroke="#CDBB86" stroke-width="64"/><path d="M-30 400 850-30" stroke="#DCCB98" stroke-width="44"/>${tower(196, 266, '#57B9FF')}${tower(310, 214, '#57B9FF')}${tower(520, 108, '#FF7A66')}${tower(640, 54, '#FF7A66')}`;
};

const island = () => {
  // 0, 0 is the middle of the canopy's lower edge, where the lines begin. They meet at 34, just
  // above the jumper.
  const chute = (x, y, size, colour) =>
    at(
      x,
      y,
      size,
      `<path d="M-20 0 0 34 20 0M0 0V34" stroke="#fff" fill="none"/><path d="M-22 0C-20-24 20-24 22 0 14-6 8-6 0 0-8-6-14-6-22 0Z" fill="${colour}"/><circle cy="38" r="4" fill="#22303A"/>`,
    );
  return `${ground('#5FA6CF', '#BFE0E6 46', '#4C93A8 47', '#2F7186')}${ridge(178, [30, 62, 26, 48, 12], '#7FA08C')}<path d="M0 200C160 168 300 190 430 178S700 160 812 190V375H0Z" fill="${down('#A8B06C', '#6C7F48')}"/><path d="M0 300C180 250 330 330 812 262V300C400 350 200 290 0 340Z" fill="#C9B98A"/><g fill="#5B6B3C">${many(22, (i) => `<path d="M${(i * 137) % W} ${214 + ((i * 61) % 130)}l11 22h-22Z"/>`)}</g><path d="M536 214h54v34h-54ZM530 214l33-20 33 20Z" fill="#D8CDB6"/><path d="M556 248v-18h14v18Z" fill="#6E5B45"/>${chute(300, 70, 1, '#FF8A5C')}${chute(404, 44, 0.7, '#FFD166')}${chute(500, 92, 0.55, '#F2F5F7')}`;
};

const city = () => {
  // Houses are 54 wide at steps of 62, so gaps of 8 remain. The first begins at -10 and the last
  // ends at 850, past both edges of the picture.
  const house = (i) => {
    const x = i * 62 - 10;
    // This gives 90 to 219, for example 163 for the second house, whose roof is then at y 142.
    const height = 90 + ((i * 73) % 130);
    // Six places in two columns and three rows; one stays dark where the sum divides by 4. The
    // lowest row ends 80 below the roof, which fits even the lowest house of 90.
    const windows = many(6, (n) =>
      (i * 5 + n * 3) % 4
        ? `<path d="M${x + 10 + (n % 2) * 22} ${H - 70 - height + 18 + Math.floor(n / 2) * 26}h12v10h-12Z"/>`
        : '',
    );
    return `<path d="M${x} ${H}V${H - 70 - height}h54V${H}Z" fill="#2A2357"/><g fill="#FF9BD2" opacity=".7">${windows}</g>`;
  };
  // The houses reach down to the picture's edge, and the street covers their feet from 316 on.
  return `${ground('#191240', '#5B2C86 50', '#FF7BA8 84', '#FFB38A')}<circle cx="560" cy="120" r="62" fill="#FFD9C2" opacity=".85"/>${many(14, house)}<path d="M0 ${H}V316H${W}V${H}Z" fill="${down('#3A2A73', '#150F36')}"/><path d="M0 316H${W}" stroke="#9BE8FF" stroke-width="2"/><path d="M250 300C330 150 520 130 620 236 520 176 370 190 250 300Z" fill="#9BF3FF" opacity=".75"/>`;
};

const depot = () => {
  // `x` and `y` are the upper left corner, and the frame and its diagonal keep 4 inside the side.
  const crate = (x, y, side) =>
    `<path d="M${x} ${y}h${side}v${side}h-${side}Z" fill="#A9824E"/><path d="M${x + 4} ${y + 4}h${side - 8}v${side - 8}h-${side - 8}ZM${x + 4} ${y + 4}l${side - 8} ${side - 8}" fill="none" stroke="#6F5230" stroke-width="4"/>`;
  // Walls, floor and ceiling run from the picture's corners to those of the back wall, 300 to 512
  // by 110 to 250, so these numbers must change together. The nearer crate on the left follows the
  // one it partly covers.
  return `${ground('#4B5660', '#2A3138')}<path d="M0 0 300 110V250L0 375Z" fill="#6C7882"/><path d="M812 0 512 110V250L812 375Z" fill="#59646D"/><path d="M300 110H512V250H300Z" fill="#8D9AA3"/><path d="M0 375 300 250H512L812 375Z" fill="#3B444C"/><path d="M366 250V162h80v88Z" fill="#2A3138"/><path d="M0 0 300 110H512L812 0Z" fill="#39424A"/><path d="M352 84h108M330 40h152" stroke="#FFF3C9" stroke-width="8" stroke-linecap="round"/><path d="M80 102v186M190 78v206M732 102v186M622 78v206" stroke="#0002" stroke-width="6"/>${crate(196, 236, 74)}${crate(150, 262, 92)}${crate(560, 232, 66)}`;
};

/**
 * The spectators' centres lie between 138 and 221, clear of the yellow barrier at 232, and the
 * court is painted over the lower part of the ground.
 */
const arena = () =>
  `${ground('#0B1530', '#1E3A6E 60', '#2B4E86')}<g fill="#BFD8FF" opacity=".16"><path d="M120 0 300 300H420ZM692 0 392 300H512Z"/></g><path d="M0 150C200 96 612 96 812 150V236H0Z" fill="#182B55"/><g fill="#8FB4E8" opacity=".55">${many(70, (i) => `<circle cx="${(i * 47) % W}" cy="${138 + ((i * 29) % 84)}" r="4"/>`)}</g><path d="M0 232H${W}V246H0Z" fill="#FFD166"/><path d="M0 246H${W}V${H}H0Z" fill="${down('#C8773E', '#7E4424')}"/><ellipse cx="406" cy="306" rx="250" ry="42" fill="none" stroke="#FFE3B8" stroke-width="5" opacity=".8"/><path d="M406 264v84M156 306h500" stroke="#FFE3B8" stroke-width="3" opacity=".4"/>`;

/**
 * The names become file names in assets/images. The icon is square and so does without scene(),
 * which crops to fill.
 */
export const images = {
  default_af_image: scene(arena),
  default_bh3_image: scene(city),
  default_cf_image: scene(depot),
  default_icon: picture(
    100,
    100,
    () =>
      `<rect width="100" height="100" rx="22" fill="${down('#2E4A55', '#12242B')}"/>${at(50, 47, 1.15, kite, 18)}`,
  ),
  default_pubg_image: scene(island),
  default_sgame_image: scene(lanes),
  gamebg: scene(kitesOverHills),
};
