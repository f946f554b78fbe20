import { lowFirst, lowFirstAt } from '../../bluetooth/two_bytes';
import { type Color, colorOf, lightColorOf } from '../../kit/colors/color';
import { coolerFrame, Group } from '../cooler_frames';

/** Operations of the group `light`. */
export const LightOperation = { turn: 8, readState: 16, read: 24, write: 32 } as const;

/** The settings of a light, as all coolers write and report them. */
export interface LightFrame {
  effect: number;
  /** The effect of the outer light, on coolers that have one. */
  outSideEffect: number;
  outSideSpeed: number;
  speed: number;
  colorCount: number;
  colors: Color[];
}

const FIRST_COLOR = 11;

/** The command that sets a light. Its frame is `length` bytes long, whatever the number of colours. */
export function lightCommand(length: number, light: LightFrame) {
  const room = { length: (length - FIRST_COLOR) / 3 };
  const colors = Array.from(room, (_, slot) => light.colors[slot] ?? 0);
  return coolerFrame(
    Group.light,
    LightOperation.write,
    light.effect,
    light.outSideEffect,
    ...lowFirst(light.outSideSpeed),
    ...lowFirst(light.speed),
    light.colorCount,
    ...colors.map(lightColorOf).flatMap(({ red, green, blue }) => [red, green, blue]),
  );
}

/** Reads a reply of any length: what it lacks is 0, and only whole colours count. */
export function lightOf(reply: Uint8Array): LightFrame {
  const at = (index: number) => reply[index] ?? 0;
  const colors: Color[] = [];
  for (let i = FIRST_COLOR; i + 3 <= reply.length; i += 3)
    colors.push(colorOf({ red: at(i), green: at(i + 1), blue: at(i + 2) }));
  return {
    effect: at(4),
    outSideEffect: at(5),
    outSideSpeed: lowFirstAt(reply, 6),
    speed: lowFirstAt(reply, 8),
    colorCount: at(10),
    colors,
  };
}
