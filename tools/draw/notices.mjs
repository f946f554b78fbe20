/** Pictures that stand beside a notice or an instruction. */
import { kite } from './scenes.mjs';
import { ACCENT, at, box, down, lamp, picture, shadow } from './svg.mjs';

const card = (y, opacity) =>
  `<g opacity="${opacity}"><path d="${box(22, y, 88, 26, 8)}" fill="#fff" stroke="#C9D6DB"/><path d="${box(29, y + 6, 14, 14, 4)}" fill="#DCE6EA"/><path d="M51 ${y + 10}H84M51 ${y + 17}H72" stroke="#C9D6DB" stroke-width="3" stroke-linecap="round"/></g>`;

/**
 * The fainter card at 92 lies below the clearer one at 62; with a height of 26 they leave a gap of
 * 4.
 */
const emptyList = () =>
  `<circle cx="66" cy="66" r="60" fill="${down('#E6FAF5', '#F4F7F8')}"/>${card(92, 0.45)}${card(62, 0.9)}<path d="M74 34C66 48 86 52 76 62" fill="none" stroke="#00B090" stroke-width="1.5"/>${at(82, 24, 0.62, kite, 18)}`;

/** A phone from the front, its screen 132 wide from 94/26 on. */
const phone = (screen) =>
  `${shadow(160, 226, 90, 8)}<path d="${box(88, 14, 144, 210, 22)}" fill="#20292F"/><path d="${box(94, 20, 132, 198, 17)}" fill="#fff"/><path d="${box(146, 25, 28, 6, 3)}" fill="#20292F"/>${screen}`;
/**
 * A row has three forms: without a second argument it is a plain line up to 172, while true or
 * false shortens the line to 160 and adds a switch. The knob sits 6 to either side of the switch's
 * middle at 200.
 */
const setting = (y, on) =>
  `<path d="M106 ${y}H${on === undefined ? 172 : 160}" stroke="#AEBBC2" stroke-width="6" stroke-linecap="round"/>${
    on === undefined
      ? ''
      : `<path d="${box(186, y - 8, 28, 16, 8)}" fill="${on ? ACCENT : '#D5DCE0'}"/><circle cx="${on ? 206 : 194}" cy="${y}" r="6" fill="#fff"/>`
  }`;

/**
 * The marked box spans 118 to 150, so its middle is the row at 134. It is drawn before that row,
 * which would otherwise be hidden, and the pointing hand comes last.
 */
const developerOptions = () =>
  phone(
    `<path d="M106 50H150" stroke="#20292F" stroke-width="8" stroke-linecap="round"/>${setting(78)}${setting(104, false)}<path d="${box(98, 118, 124, 32, 8)}" fill="#E6FAF5" stroke="${ACCENT}" stroke-width="2"/>${setting(134, true)}${setting(166, false)}${setting(192)}<circle cx="208" cy="140" r="15" fill="${ACCENT}" opacity=".25"/><path d="M208 146l-2 30 8-7 6 13 7-3-6-13h10Z" fill="#20292F" stroke="#fff" stroke-width="2" stroke-linejoin="round"/>`,
  );

/**
 * The phone's middle lands at 160 x 0.85 + 24 = 160, where the plug is centred too. The plug
 * starts at 190, just above the phone's lower edge at about 192, so the two touch.
 */
const activator = () =>
  `${at(
    24,
    2,
    0.85,
    phone(
      `<path d="${box(106, 74, 108, 84, 12)}" fill="#F2F5F6"/><path d="M118 92H196M118 106H180" stroke="#AEBBC2" stroke-width="6" stroke-linecap="round"/><path d="${box(160, 126, 44, 20, 10)}" fill="${ACCENT}"/><path d="M176 136l4 4 8-8" fill="none" stroke="#fff" stroke-width="3" stroke-linecap="round" stroke-linejoin="round"/>`,
    ),
  )}<path d="${box(150, 190, 20, 16, 3)}" fill="#AEBBC2"/><path d="${box(134, 204, 52, 32, 9)}" fill="${down('#3A464E', '#171D21')}"/>${lamp('M152 220h16', ACCENT, 4)}`;

export const images = {
  activator: picture(320, 240, activator),
  developer_options: picture(320, 240, developerOptions),
  empty_list: picture(132, 132, emptyList),
};
