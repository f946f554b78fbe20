import { highFirstAt } from '../two_bytes';
import { padKeys } from './pad_controls';

const HEAD = 10;
const NO_KEY = 5;
/** Milliseconds in a unit of a macro's times. */
const UNIT = 8;

const hex = (bytes: number[]) => bytes.map((byte) => byte.toString(16).padStart(2, '0')).join('');
const parts = (bytes: number[], length: number) =>
  Array.from({ length: Math.floor(bytes.length / length) }, (_, index) =>
    bytes.slice(index * length, (index + 1) * length),
  );

const keysIn = (bytes: number[]) => {
  const mask = Number.parseInt(hex(bytes), 16);
  return Object.entries(padKeys).flatMap(([key, name]) => (mask & (1 << Number(key)) ? name : []));
};
const shortTime = ([low = 0, high = 0]: number[]) => (high << 4) | (low >> 4);
const stick = (name: string, bytes: number[]) =>
  bytes.some(Boolean) ? [`${name} ${hex(bytes)}`] : [];

/** How long a step is, and how it is read, in each protocol from the given one on. */
const stepForms = [
  {
    from: 53,
    length: 10,
    time: shortTime,
    pressed: (step: number[]) => [...keysIn(step.slice(2, 6)), ...stick('sticks', step.slice(6))],
  },
  {
    from: 49,
    length: 6,
    time: shortTime,
    pressed: (step: number[]) => [
      ...keysIn(step.slice(3)),
      ...stick('directions', step.slice(2, 3)),
    ],
  },
  {
    from: 0,
    length: 7,
    time: (step: number[]) => highFirstAt(step, 1),
    pressed: ([isStick, , , ...bytes]: number[]) =>
      isStick ? stick('sticks', bytes) : keysIn(bytes),
  },
];

export function describeMacro(macro: number[] | undefined, protocol: number) {
  if (!macro || macro[6] === NO_KEY) return 'nothing';
  const form = stepForms.find(({ from }) => protocol >= from);
  if (!form) return '';
  const steps = parts(macro.slice(HEAD), form.length).map(
    (step) => `${form.pressed(step).join(' + ') || 'rest'} ${form.time(step) * UNIT} ms`,
  );
  return `${steps.join(', ')} (mode ${macro[7]}, every ${highFirstAt(macro, 8) * UNIT} ms)`;
}

export function describeLight(light: number[] | undefined) {
  if (!light) return 'as it came';
  const [, , , , effect, , speed, brightness, , ...colors] = light;
  const shown = parts(colors, 3).map((color) => `#${hex(color)}`);
  return `${shown.join(' ')}, effect ${effect}, speed ${speed}, brightness ${brightness}`;
}

export const describeRecord = (record: number[]) =>
  `${record.length} bytes, sum ${hex(record.slice(0, 2))}`;

/** Where a record has a stick's dead zone, and the points of its curve. */
const sticks = { left: { deadzone: 16, curve: 22 }, right: { deadzone: 18, curve: 30 } };
const TURNED = 15;

export function describeSticks(record: number[]) {
  const each = Object.entries(sticks).map(([name, { deadzone, curve }]) => {
    const [x1, y1, x2, y2] = record.slice(curve);
    return `${name} from ${record[deadzone]}% over (${x1},${y1}) and (${x2},${y2})`;
  });
  return `${each.join(', ')}, turned ${record[TURNED]}`;
}

export function describeTriggers(record: number[]) {
  const [fast, left, leftRest = 0, right, rightRest = 0] = record.slice(9);
  return `left from ${left}% to ${100 - leftRest}%, right from ${right}% to ${100 - rightRest}%, fast ${fast}`;
}

export function describeMotion(record: number[]) {
  const [mode, direction] = record.slice(36);
  const [ratio, sensitivity, , curve] = record.slice(45);
  const keys = keysIn(record.slice(40, 44)).join(' + ') || 'no key';
  return `mode ${mode} with ${keys}, direction ${direction}, sensitivity ${sensitivity}, ratio ${ratio}, curve ${curve} from ${record[68]}`;
}

const SHORT = 144;

/** The level of its motors. Protocol 52 has it in the long form where the short one does. */
export const describeVibration = (record: number[], protocol: number) =>
  `${record[record.length === SHORT || protocol === 52 ? 4 : 93]}`;

/** Where a record has the keys with turbo, and what each key does. */
const TURBO = 81;
const KEY_MAP = 112;
const NOTHING = 255;

const nameOf = (key: number) => padKeys[key] ?? `${key}`;

/** What a key does that is mapped to others. */
const meanings: Record<number, (bytes: number[]) => string> = {
  1: (keys) =>
    keys
      .filter((key) => key !== NOTHING)
      .map(nameOf)
      .join(' + '),
  2: (bytes) => `keyboard ${hex(bytes)}`,
};

export function describeKeys(record: number[]) {
  const map = record.slice(KEY_MAP);
  const entries =
    record.length === SHORT
      ? map.map((target, key) => (target === key ? [0] : [1, target]))
      : parts(map, 4);
  const mapped = entries.flatMap(([type = 0, ...bytes], key) => {
    const meaning = meanings[type]?.(bytes);
    return meaning ? `${nameOf(key)} = ${meaning}` : [];
  });
  const turbo = keysIn(record.slice(TURBO, TURBO + 4)).map((key) => `turbo ${key}`);
  return [...mapped, ...turbo].join(', ') || 'as they came';
}
