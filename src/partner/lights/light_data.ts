import type { LightColor } from '../../app/kit/colors/color';
import { asObject } from '../../app/web/record';

export const MOST_COLORS = 7;

export type Colors = readonly LightColor[];
export type Zone = 'left' | 'right';

/** What the lights on both sides of a pad show. It is replaced, never changed. */
export interface LightData {
  mode: number;
  speed: number;
  bright: number;
  /** Both sides show the left one's colours. */
  same: boolean;
  leftList: Colors;
  rightList: Colors;
}

export const colorsOf = ({ same, leftList, rightList }: LightData, zone: Zone) =>
  zone === 'left' || same ? leftList : rightList;

const textOf = (colors: Colors) =>
  colors.map(({ red, green, blue }) => `[${red}, ${green}, ${blue}]`).join('-');

/** As the profile server keeps it. */
export const toJson = ({ mode, speed, bright, same, leftList, rightList }: LightData) =>
  JSON.stringify({
    mode,
    speed,
    bright,
    same,
    leftList: textOf(leftList),
    rightList: textOf(rightList),
  });

function byte(value: unknown) {
  if (!Number.isInteger(value) || Number(value) < 0 || Number(value) > 255)
    throw new TypeError(`${value} is no byte`);
  return Number(value);
}

function colorsIn(text: unknown): Colors {
  const colors = String(text).split('-');
  if (colors.length > MOST_COLORS) throw new TypeError('Too many colours');
  return colors.map((color) => {
    const [red, green, blue] = JSON.parse(color);
    return { red: byte(red), green: byte(green), blue: byte(blue) };
  });
}

/** Answers nothing for a text that is no light. */
export function fromJson(text: string): LightData | undefined {
  try {
    const { mode, speed, bright, same, leftList, rightList } = asObject(JSON.parse(text));
    return {
      mode: byte(mode),
      speed: byte(speed),
      bright: byte(bright),
      same: same === true,
      leftList: colorsIn(leftList),
      rightList: colorsIn(rightList),
    };
  } catch {
    return undefined;
  }
}
