import { highFirst, longHighFirst } from '../../app/bluetooth/two_bytes';
import type { MacroRow } from './macro_row';

/** Milliseconds in a unit of the pad's time. */
const UNIT = 8;
export const unitsOf = (time: number) => Math.max(0, Math.trunc(time / UNIT));

/**
 * The directions of the sticks, which are numbered like keys, in each form of steps: a byte for each axis
 * (the right stick's across and up, then the left one's), or a bit for each way.
 */
const directions: Record<number, [whole: number, split: number, short: number]> = {
  34: [0x80000000, 0x80000000, 0x40],
  35: [0x7f000000, 0x7f000000, 0x80],
  36: [0x007f0000, 0x007f0000, 0x10],
  37: [0x00800000, 0x00800000, 0x20],
  38: [0x00008000, 0x00008000, 0x04],
  39: [0x00007f00, 0x00007f00, 0x08],
  40: [0x0000007f, 0x0000007f, 0x01],
  41: [0x00000080, 0x00000080, 0x02],
  42: [0xa55a0000, 0x807f0000, 0x50],
  43: [0x5a5a0000, 0x7f7f0000, 0x90],
  44: [0xa5a50000, 0x80800000, 0x60],
  45: [0x5aa50000, 0x7f800000, 0xa0],
  46: [0x0000a55a, 0x0000807f, 0x05],
  47: [0x00005a5a, 0x00007f7f, 0x09],
  48: [0x0000a5a5, 0x00008080, 0x06],
  49: [0x00005aa5, 0x00007f80, 0x0a],
};
const [WHOLE, SPLIT, SHORT] = [0, 1, 2] as const;

const sticksIn = (keys: number[], form: 0 | 1 | 2) =>
  keys.reduce((word, key) => word | (directions[key]?.[form] ?? 0), 0);
const keysIn = (keys: number[]) =>
  keys.reduce((word, key) => word | (key >= 0 && key < 32 ? 1 << key : 0), 0);

/** The keys of each row, and none while it rests. */
const holdsOf = (rows: MacroRow[]) =>
  rows.flatMap(({ mapList, duration, interval }) => [
    { keys: mapList, time: duration },
    ...(interval > 0 ? [{ keys: [], time: interval }] : []),
  ]);

const shortTime = (time: number) => {
  const units = unitsOf(time);
  return [(units << 4) & 0xf0, units >> 4];
};

const wholeSteps = (rows: MacroRow[]) =>
  holdsOf(rows)
    .filter(({ keys, time }) => keys.length || time > 0)
    .map(({ keys, time }) => [
      ...shortTime(time),
      ...longHighFirst(keysIn(keys)),
      ...longHighFirst(sticksIn(keys, WHOLE)),
    ]);

const shortSteps = (rows: MacroRow[]) =>
  holdsOf(rows).map(({ keys, time }) => [
    ...shortTime(time),
    ...longHighFirst(keysIn(keys) | (sticksIn(keys, SHORT) << 24)),
  ]);

const KEYS = 0;
const STICKS = 0x80;

/** Keys and sticks go side by side, each with times of their own. A row with keys moves no stick. */
const splitSteps = (rows: MacroRow[]) =>
  rows.flatMap(({ mapList, duration, interval, showInterval }) => {
    const step = (type: number, time: number, moved = 0) => [
      type,
      ...highFirst(time),
      ...longHighFirst(moved),
    ];
    const keys = keysIn(mapList);
    const [type, other] = keys ? [KEYS, STICKS] : [STICKS, KEYS];
    const [held, rest] = [unitsOf(duration), unitsOf(interval)];
    return [
      step(type, held, keys || sticksIn(mapList, SPLIT)),
      ...(showInterval && interval > 0 ? [step(other, held + rest), step(type, rest)] : []),
    ];
  });

/** By the length of a step, which follows from the pad's protocol. */
export const stepForms = {
  6: { maxRows: 16, steps: shortSteps, idle: [Array<number>(6).fill(0)] },
  7: { maxRows: 16, steps: splitSteps, idle: [Array<number>(7).fill(0)] },
  10: { maxRows: 50, steps: wholeSteps, idle: [] },
};
