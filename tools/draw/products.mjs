/** Every product by itself, in all its colours and states. */
import { COOLERS, cooler } from './coolers.mjs';
import { charger, ek38, ek41, ek44, ek50, pair, vu40 } from './earbuds.mjs';
import { gamepad, headset, keyboard, leftGrip, mouse } from './pads.mjs';
import { product } from './svg.mjs';

/**
 * Lifts the pair above its charging case. The ek41 pictures add the case after the earbuds, so it
 * covers them wherever they overlap.
 */
const overCase = { y: 56, apart: 46, scale: 0.94 };
/**
 * Pictures that go by several names are made once here and shared, so a change reaches each name
 * that refers to them.
 */
const special = product(() => pair(ek38('mint')));
const ek44Pair = product(() => pair(ek44('white')));
const headsetOn = product(() => headset('black'));
const keyboardAlone = product(() => keyboard('silver'));
const leftPad = product(() => leftGrip('black'));
const gp71 = product(() => gamepad('black'));
const chillvanePro = product(() => cooler(COOLERS.chillvane_pro));
const chillvanePlus = product(() => cooler(COOLERS.chillvane_plus));
const chillvane2Pro = product(() => cooler(COOLERS.chillvane_2pro));

/**
 * The keys are exact, including the capitals in EK44_product_detail. The two ek41 entries differ
 * just in the flag given to the earbuds; the case is the same in both. The disconnected headset is
 * the ordinary drawing with a grey light, which takes the accent colour from its ring and emblem
 * together. A cooler is picked by its key in COOLERS, and several names stand for the same model:
 * chillvane_pro, for example, serves the device manager, the detail background and the raiders
 * page.
 */
export const images = {
  tws_earphone_white: product(() => pair(ek38('white'))),
  tws_earphone_black: product(() => pair(ek38('black'))),
  tws_earphone_korvane: special,
  tws_earphone_ostrel: special,
  tws_nr_earphone_white: product(() => pair(vu40('white'))),
  tws_nr_earphone_black: product(() => pair(vu40('black'))),
  tws_nr_earphone_space: product(() => pair(vu40('space'))),
  tws_ek41_earphone: product(() => pair(ek41(true), overCase) + charger('black')),
  tws_ek41_earphone_off: product(() => pair(ek41(false), overCase) + charger('black')),
  ek44_product_white: ek44Pair,
  EK44_product_detail: ek44Pair,
  ek44_box: product(() => charger('white', { scale: 1.35, y: 124, open: true })),
  tws_ek50_earphone: product(() => pair(ek50('black'), { y: 104, apart: 48, scale: 1.08 })),

  device_manager_cooler: chillvanePro,
  device_manager_cooler_plus: chillvanePlus,
  device_manager_cooler_ai: chillvane2Pro,
  cooler_bg: chillvanePro,
  cooler_v2_plus_bg: chillvanePlus,
  cooler_ai_bg: chillvane2Pro,
  cooler_3pro_bg: product(() => cooler(COOLERS.chillvane_3pro)),
  cooler_dov_3pro_bg: product(() => cooler(COOLERS.gripfrost_3pro)),
  cooler_4pro_bg: product(() => cooler(COOLERS.chillvane_4pro)),
  cooler_dov_4pro_bg: product(() => cooler(COOLERS.gripfrost_4pro)),

  dev_gloam_heron: product(() => gamepad('white')),
  dev_prismo_pro: gp71,
  device_manager_left_gamepad_v3: leftPad,
  gamepad_detail_img: leftPad,
  device_manager_earphone: headsetOn,
  home_headset: headsetOn,
  headset_detail_bg: headsetOn,
  headset_detail_disconnect_bg: product(() => headset('black', '#5B6770')),
  device_manager_keyboard: keyboardAlone,
  raiders_cooler: chillvanePro,
  raiders_headset: headsetOn,
  raiders_keyboard: keyboardAlone,
  raiders_mouse: product(() => mouse('silver')),
};
