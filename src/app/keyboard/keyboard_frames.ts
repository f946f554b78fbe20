import { frameOf, packetsOf, sumOf } from '../bluetooth/packets';
import { highFirst } from '../bluetooth/two_bytes';
import { Log } from '../kit/log';
import type { KeyboardMappingData, Macro } from './keyboard_mapping_data';

export const Command = {
  battery: 0x04,
  runNewImage: 0x80,
  reportKeys: 0xb2,
  sync: 0xb4,
  orientation: 0xb6,
  screen: 0xc0,
  keys: 0xc1,
} as const;

const LONGEST_SHORT = 16;
const PACKET = 20;
const LONGEST_TABLE = 1000;
/** The keyboard's screen has as many units a side. */
const UNITS = 4096;

const say = (message: string) => Log.i('KeyboardDataConvert', message);

export const keyboardFrames = (command: number, data: number[] = []) =>
  data.length > LONGEST_SHORT ? packetsOf(command, data, PACKET) : [frameOf(command, data)];

/** Whether the keyboard answers a command with this. */
export const isReplyTo = (command: number, { length, 2: answered }: Uint8Array) =>
  length === 5 && answered === command;

interface Entry {
  key: number;
  mode: number;
  attributes?: number;
  place: { x: number; y: number };
  radius?: number;
  delay?: number;
}

const Mode = { tap: 0, mouseEnd: 3, vision: 17, macro: 31, rocker: 50, mouse: 51, wheel: 53 };
const keyModes = new Map([
  ['normal', Mode.tap],
  ['vision', Mode.vision],
]);

function entriesOf(layout: KeyboardMappingData, macros: Macro[], screenY: number): Entry[] {
  const { rocker, mouse, mouseScroller, keyList } = layout;
  for (const { keyCode, x, y, keyType } of keyList)
    say(`keyCode: ${keyCode.code}, x: ${x}, y: ${y}, keyType: ${keyType}`);
  const entries: Entry[] = keyList.flatMap((key) => {
    const mode = keyModes.get(key.keyType);
    return mode === undefined ? [] : [{ key: key.keyCode.code, mode, place: key }];
  });
  if (rocker) {
    const radius = Math.trunc((rocker.radius * 127) / screenY);
    say(`Rocker x: ${rocker.x}, y: ${rocker.y}, radius: ${rocker.radius}`);
    say(`Rocker radius is ${radius}`);
    entries.push({ key: 26, mode: Mode.rocker, place: rocker, radius });
  }
  if (mouse) {
    const { x, y, radius } = mouse;
    say(`Mouse key: 254, x: ${x} y: ${y}, radius: ${radius}`);
    entries.push({ key: 254, mode: Mode.mouse, attributes: 2, place: mouse, radius, delay: 10 });
    entries.push({ key: 242, mode: Mode.mouseEnd, attributes: 2, place: mouse });
  }
  if (mouseScroller)
    entries.push({ key: 247, mode: Mode.wheel, place: mouseScroller, radius: 20, delay: 30 });
  for (const { name, key, points, enabled } of macros) {
    say(`Macro: ${name}, ${key.code}, x: ${enabled}`);
    if (!enabled) continue;
    entries.push({ key: key.code, mode: Mode.macro, attributes: 1, place: { x: 0, y: 0 } });
    for (const place of points) {
      const delay = Math.trunc(place.interval / 33);
      entries.push({ key: key.code, mode: Mode.tap, attributes: 0x80, place, delay });
    }
  }
  return entries;
}

/**
 * What the keyboard takes of a layout: first the screen with the length and the sum of the table of
 * keys, then the table. Its screen stands upright, so the places are turned.
 */
export function layoutFrames(
  layout: KeyboardMappingData,
  macros: Macro[],
  screenX: number,
  screenY: number,
) {
  if (!screenX || !screenY) throw new Error('The screen has no size');
  const entries = entriesOf(layout, macros, screenY);
  say(`btnMapList length is ${entries.length}`);
  const table = entries.flatMap((entry) => {
    const { key, mode, attributes = 0, place, radius = 0, delay = 0 } = entry;
    const { x, y } = place;
    const staysUnset = mode === Mode.mouseEnd && x === 0 && y === 0;
    const across = staysUnset ? 0 : Math.trunc(((screenY - y) * UNITS) / screenY);
    const down = Math.trunc((x * UNITS) / screenX);
    const isLong = radius !== 0 || delay !== 0;
    const tail = isLong ? [...highFirst(radius), ...highFirst(delay)] : [];
    return [
      key,
      mode * 4 + Number(isLong),
      attributes,
      ...highFirst(across),
      ...highFirst(down),
      ...tail,
    ];
  });
  const keys = table.slice(0, LONGEST_TABLE);
  const screen = [
    0,
    0,
    ...highFirst(screenY),
    ...highFirst(screenX),
    0,
    sumOf(keys),
    ...highFirst(keys.length),
  ];
  return {
    screen: keyboardFrames(Command.screen, [...screen, ...Array(14).fill(0)]),
    keys: keyboardFrames(Command.keys, keys),
  };
}
