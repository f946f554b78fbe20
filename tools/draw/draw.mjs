import { mkdirSync, writeFileSync } from 'node:fs';
import * as badges from './badges.mjs';
import { COOLERS, cooler } from './coolers.mjs';
import { charger, ek38, ek41, ek44, ek50, pair, vu40 } from './earbuds.mjs';
import * as icons from './icons.mjs';
import { gamepad, headset, keyboard, leftGrip } from './pads.mjs';
import * as scenes from './scenes.mjs';
import { product } from './svg.mjs';

const SMALL = { y: 56, apart: 46, scale: 0.94 };
const images = {
  ...badges.images,
  ...icons.images,
  ...scenes.images,
  tws_earphone_white: product(() => pair(ek38('white'))),
  tws_earphone_black: product(() => pair(ek38('black'))),
  tws_earphone_korvane: product(() => pair(ek38('mint', '#FFD166'))),
  tws_nr_earphone_white: product(() => pair(vu40('white'))),
  tws_nr_earphone_black: product(() => pair(vu40('black'))),
  tws_nr_earphone_space: product(() => pair(vu40('space', '#FFB35C'))),
  tws_ek41_earphone: product(() => pair(ek41(true), SMALL) + charger('black')),
  tws_ek41_earphone_off: product(() => pair(ek41(false), SMALL) + charger('black')),
  ek44_product_white: product(() => pair(ek44())),
  tws_ek50_earphone: product(() => pair(ek50(), { y: 104, apart: 48, scale: 1.08 })),
  device_manager_cooler: product(() => cooler(COOLERS.chillvane_pro)),
  device_manager_cooler_plus: product(() => cooler(COOLERS.chillvane_plus)),
  device_manager_cooler_ai: product(() => cooler(COOLERS.chillvane_2pro)),
  cooler_3pro_bg: product(() => cooler(COOLERS.chillvane_3pro)),
  cooler_dov_3pro_bg: product(() => cooler(COOLERS.gripfrost_3pro)),
  cooler_4pro_bg: product(() => cooler(COOLERS.chillvane_4pro)),
  cooler_dov_4pro_bg: product(() => cooler(COOLERS.gripfrost_4pro)),
  device_prismo_k7_pro: product(() => gamepad('black')),
  dev_prismo_pro: product(() => gamepad('black')),
  dev_gloam_heron: product(() => gamepad('white')),
  device_manager_left_gamepad_v3: product(() => leftGrip('black')),
  device_manager_earphone: product(() => headset('black')),
  device_manager_keyboard: product(() => keyboard('silver')),
  ek44_box: product(() => charger('white', { scale: 1.3, y: 100, open: true })),
};
const root = new URL('../../assets/', import.meta.url);
for (const [folder, files] of Object.entries({ images, svg: icons.svg })) {
  for (const [name, svg] of Object.entries(files)) {
    const file = new URL(`${folder}/${name}.svg`, root);
    mkdirSync(new URL('.', file), { recursive: true });
    writeFileSync(file, svg);
  }
}
writeFileSync(new URL('favicon.svg', root), scenes.favicon);
