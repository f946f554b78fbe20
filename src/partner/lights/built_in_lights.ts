import { type Color, lightColorOf } from '../../app/kit/colors/color';
import { S } from '../../app/text/partner_s';
import type { LightData } from './light_data';

export const GRADIENT = 3;

const gradient = (left: Color[], right: Color[]): LightData => ({
  mode: GRADIENT,
  speed: 255,
  bright: 255,
  same: false,
  leftList: left.map(lightColorOf),
  rightList: right.map(lightColorOf),
});

/** What a new light of the user's own begins with. */
export const newLight = gradient([0x0000ff], [0xff00ff]);

/** The lights that every pad can show. Their places in the list are stored. */
export const builtInLights: { name: () => string; light: LightData }[] = [
  {
    name: () => S.prismo_newconfig_light_color00,
    light: gradient(
      [0xff4500, 0xff0600, 0xff2100, 0xff2100, 0xff0500, 0xff0b00],
      [0xff0000, 0xff6700, 0xff1000, 0xff0200],
    ),
  },
  {
    name: () => S.prismo_newconfig_light_color01,
    light: gradient(
      [0xff5100, 0xff4e00, 0xff6e00, 0xff7800, 0xff7d00, 0xffac00],
      [0xff1e00, 0xff8900, 0xff4500, 0xff6400, 0xff8c00, 0xffb300, 0xffcc00],
    ),
  },
  {
    name: () => S.prismo_newconfig_light_color02,
    light: gradient(
      [0x0bff8a, 0x10ff5f, 0x97ff00, 0xcfffff],
      [0xfff900, 0xbdff00, 0x5dff19, 0x14ff00],
    ),
  },
  {
    name: () => S.prismo_newconfig_light_color03,
    light: gradient(
      [0x03fff4, 0x004aff, 0x0efffc, 0x00ffa2],
      [0x01ffea, 0x0027ff, 0x00ffc0, 0x00d2ff],
    ),
  },
  {
    name: () => S.prismo_newconfig_light_color04,
    light: gradient(
      [0xf100ff, 0x5900ff, 0x7b00ff, 0x3000ff],
      [0x3600ff, 0x8f00ff, 0x4e00ff, 0xbd00ff],
    ),
  },
  {
    name: () => S.prismo_newconfig_light_color05,
    light: gradient(
      [0xc900ff, 0xff00c2, 0xff0300, 0xff00c2],
      [0xc200ff, 0xff00be, 0xff003c, 0xff00be],
    ),
  },
];
