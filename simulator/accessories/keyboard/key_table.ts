import type { Point } from '../../phone/touches';
import { highFirstAt } from '../two_bytes';

/** The firmware's names of its keys. */
export const keyNames: Record<number, string> = {
  26: 'W',
  4: 'A',
  22: 'S',
  7: 'D',
  41: 'Esc',
  58: 'F1',
  59: 'F2',
  60: 'F3',
  61: 'F4',
  62: 'F5',
  53: '~',
  30: '1',
  31: '2',
  32: '3',
  33: '4',
  34: '5',
  35: '6',
  43: 'Tab',
  20: 'Q',
  8: 'E',
  21: 'R',
  23: 'T',
  57: 'Caps',
  9: 'F',
  10: 'G',
  225: 'Shift',
  29: 'Z',
  27: 'X',
  6: 'C',
  25: 'V',
  5: 'B',
  224: 'Ctrl',
  226: 'Alt',
  44: 'Space',
  36: 'G1',
  37: 'G2',
  38: 'G3',
  39: 'G4',
  240: 'Left button',
  241: 'Right button',
  243: 'Lower side button',
  244: 'Upper side button',
};

const TAP = 0;
const VISION = 17;
const STICK = 50;

/** What the key table lets the keyboard do, by the number of each mode. */
const modes: Record<number, string> = {
  [TAP]: 'tap',
  3: 'end of the mouse',
  [VISION]: 'turn the view at',
  31: 'macro',
  [STICK]: 'stick',
  51: 'mouse',
  53: 'wheel',
};

export interface KeyEntry {
  key: number;
  mode: number;
  /** On the phone's screen as it lies, in pixels. */
  x: number;
  y: number;
  radius: number;
  delay: number;
}

export interface KeyTable {
  width: number;
  height: number;
  bytes: number[];
}

const UNITS = 4096;

/** Reads the entries of a table, which is told in parts of the upright screen. */
export function entriesOf({ width, height, bytes }: KeyTable) {
  const entries: KeyEntry[] = [];
  for (let at = 0; at + 7 <= bytes.length; ) {
    const [key = 0, form = 0] = bytes.slice(at, at + 2);
    const isLong = (form & 3) === 1;
    entries.push({
      key,
      mode: form >> 2,
      x: Math.round((highFirstAt(bytes, at + 5) * width) / UNITS),
      y: Math.round(height - (highFirstAt(bytes, at + 3) * height) / UNITS),
      radius: isLong ? highFirstAt(bytes, at + 7) : 0,
      delay: isLong ? highFirstAt(bytes, at + 9) : 0,
    });
    at += isLong ? 11 : 7;
  }
  return entries;
}

export function describe({ mode, x, y, radius, delay }: KeyEntry) {
  const size = radius ? `, size ${radius}` : '';
  const pause = delay ? `, pause ${delay}` : '';
  return `${modes[mode] ?? `mode ${mode}`} ${x}, ${y}${size}${pause}`;
}

/** Where the keys W, A, S and D push the stick. */
const directions: Record<number, Point> = { 26: [0, -1], 4: [-1, 0], 22: [0, 1], 7: [1, 0] };
/** The stick's size is told in parts of the short side. */
const STICK_UNITS = 127;

/** What a key does on the screen: one way of the finger after the other. */
export function waysOf(key: number, table: KeyTable): Point[][] {
  const { width, height } = table;
  const entries = entriesOf(table);
  const own = entries.filter((entry) => entry.key === key && [TAP, VISION].includes(entry.mode));
  const stick = entries.find(({ mode }) => mode === STICK);
  const direction = directions[key];
  if (own.length || !stick || !direction) return own.map(({ x, y }) => [[x / width, y / height]]);
  const reach = (stick.radius * height) / STICK_UNITS / 2;
  const [right, down] = direction;
  return [
    [
      [stick.x / width, stick.y / height],
      [(stick.x + right * reach) / width, (stick.y + down * reach) / height],
    ],
  ];
}
