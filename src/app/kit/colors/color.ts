/** Red, green and blue as 0xRRGGBB. */
export type Color = number;

/** One colour of a light, each part from 0 to 255. */
export interface LightColor {
  red: number;
  green: number;
  blue: number;
}

export const colorOf = ({ red, green, blue }: LightColor): Color =>
  (red << 16) | (green << 8) | blue;

export const lightColorOf = (color: Color): LightColor => ({
  red: (color >> 16) & 0xff,
  green: (color >> 8) & 0xff,
  blue: color & 0xff,
});

/** Six digits, such as "00DDAA". */
export const colorToHexTriplet = (color: Color) =>
  color.toString(16).padStart(6, '0').toUpperCase();

export const cssOf = (color: Color) => `#${colorToHexTriplet(color)}`;
