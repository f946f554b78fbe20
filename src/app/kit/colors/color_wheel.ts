import { type Color, colorOf, lightColorOf } from './color';

/** Hue in degrees from 0 up to 360, saturation and value from 0 to 1. */
export interface HsvColor {
  hue: number;
  saturation: number;
  value: number;
}

export function hsvOf(color: Color): HsvColor {
  const { red, green, blue } = lightColorOf(color);
  const most = Math.max(red, green, blue);
  const span = most - Math.min(red, green, blue);
  const sixth = (from: number, to: number, turn: number) => (to - from) / span + turn;
  let hue = 0;
  if (span === 0) hue = 0;
  else if (most === red) hue = sixth(blue, green, 6) % 6;
  else if (most === green) hue = sixth(red, blue, 2);
  else hue = sixth(green, red, 4);
  return { hue: hue * 60, saturation: most && span / most, value: most / 255 };
}

export function colorOfHsv({ hue, saturation, value }: HsvColor): Color {
  const part = (offset: number) => {
    const turn = (offset + hue / 60) % 6;
    const paleness = Math.max(0, Math.min(turn, 4 - turn, 1));
    return Math.round(255 * value * (1 - saturation * paleness));
  };
  return colorOf({ red: part(5), green: part(3), blue: part(1) });
}

/** A place beside the middle of a wheel: to the right and down. */
export type WheelPlace = readonly [x: number, y: number];

/** The hue runs against the clock from red at the right; the colours fade to white in the middle. */
export function colorAt([x, y]: WheelPlace, radius: number, value: number): Color {
  const hue = ((Math.atan2(-y, x) * 180) / Math.PI + 360) % 360;
  return colorOfHsv({ hue, saturation: Math.min(1, Math.hypot(x, y) / radius), value });
}

export function placeOf(color: Color, radius: number): WheelPlace {
  const { hue, saturation } = hsvOf(color);
  const angle = (hue * Math.PI) / 180;
  return [Math.cos(angle) * saturation * radius, -Math.sin(angle) * saturation * radius];
}

/** The place itself, or the nearest one on the rim. */
export function placeWithin([x, y]: WheelPlace, radius: number): WheelPlace {
  const scale = Math.min(1, radius / Math.hypot(x, y));
  return scale < 1 ? [x * scale, y * scale] : [x, y];
}
