import { type KeyCode, KeyInfo } from '../stored_games/key_info';
import { asList, asObject, readRows } from '../web/record';

// A keyboard's layouts as the overlay and the preferences hold them, in JSON: every field is
// written, in this order, and what is missing is null. All places are the centres of things on the
// phone's screen, in physical pixels, with the long side lying.

interface Point {
  x: number;
  y: number;
}

/** The stick that the keys W, A, S and D stand for. */
export interface Rocker extends Point {
  radius: number;
}

/** Where the mouse turns the view. */
export interface Mouse extends Point {
  /** Its sensitivity. */
  radius: number;
}

export interface Key extends Point {
  keyCode: KeyCode;
  /** `vision` keeps the view turning while the key is held. The keyboard knows no others. */
  keyType: 'normal' | 'vision' | (string & {});
}

export interface KeyboardMappingData {
  rocker: Rocker | null;
  mouse: Mouse | null;
  /** Where the wheel acts. */
  mouseScroller: Point | null;
  keyList: Key[];
}

export interface MacroPoint extends Point {
  /** The pause after the tap in milliseconds. */
  interval: number;
}

/** Taps that one key plays. */
export interface Macro {
  key: KeyCode;
  points: MacroPoint[];
  name: string | null;
  desc: string | null;
  enabled: boolean | null;
}

/** What one game has for the keyboard. */
export interface KeyboardConfigures {
  /** The game's package. */
  appId: string;
  /** The index of the layout in force. */
  current: number;
  mappingList: KeyboardMappingData[];
  macroList: Macro[];
  gameName: string | null;
}

export const newKeyboardConfigures = (): KeyboardConfigures => ({
  appId: '',
  current: 0,
  mappingList: [],
  macroList: [],
  gameName: '',
});

export const newKeyboardMappingData = (): KeyboardMappingData => ({
  rocker: { x: 0, y: 0, radius: 1 },
  mouse: { x: 0, y: 0, radius: 1 },
  mouseScroller: { x: 0, y: 0 },
  keyList: [],
});

export const inForce = ({ mappingList, current }: KeyboardConfigures) =>
  mappingList[current] ?? newKeyboardMappingData();

export const newMacro = (key: KeyCode): Macro => ({
  key,
  points: [],
  name: '',
  desc: '',
  enabled: true,
});

/** The layout of a game that has none, for a screen with these sides in logical pixels. */
export function defaultMappingData(
  longSide: number,
  shortSide: number,
  pixelRatio: number,
): KeyboardMappingData {
  const physical = (length: number) => Math.trunc(length * pixelRatio);
  const x = physical(longSide / 2);
  const y = physical(shortSide / 2);
  const size = physical(30);
  const column = physical(14) + size;
  const row = physical(19) + size;
  const columns = [x - 2 * column - size, x - column - size, x - size, x + column - size];
  const [first = 0] = columns;
  const rows = [
    ['mouse_left', 'mouse_right', 'E', 'Q'],
    ['Z', 'X', 'C'],
    ['1', '2', '3'],
  ];
  return {
    rocker: { x: Math.trunc(first / 2) - Math.trunc(physical(140) / 2), y, radius: 70 },
    mouse: { x: x + 2 * column - size, y, radius: 10 },
    mouseScroller: { x: first - column, y: y - row },
    keyList: rows.flatMap((names, index) =>
      names.map((name, at) => ({
        keyCode: KeyInfo.fromName(name).keyCode,
        x: columns[at] ?? 0,
        y: y - (2 - index) * row,
        keyType: 'normal',
      })),
    ),
  };
}

type Reader<T> = (value: unknown) => T;

const integer: Reader<number> = (value) => {
  if (!Number.isSafeInteger(value)) throw new TypeError(`No whole number: ${value}`);
  return value as number;
};
const text: Reader<string> = (value) => {
  if (typeof value !== 'string') throw new TypeError(`No text: ${value}`);
  return value;
};
const truth: Reader<boolean> = (value) => {
  if (typeof value !== 'boolean') throw new TypeError(`No truth value: ${value}`);
  return value;
};
const maybe =
  <T>(read: Reader<T>): Reader<T | null> =>
  (value) =>
    value == null ? null : read(value);
const listOf =
  <T>(read: Reader<T>): Reader<T[]> =>
  (value) =>
    asList(value).map(read);
const record =
  <T extends object>(fields: { [Name in keyof T]: Reader<T[Name]> }): Reader<T> =>
  (value) => {
    const given = asObject(value);
    const read = Object.entries<Reader<unknown>>(fields).map(([name, read]) => [
      name,
      read(given[name]),
    ]);
    return Object.fromEntries(read);
  };

/** The code tells the key: whoever adds one over the game may leave out its name, or have another. */
const keyCode: Reader<KeyCode> = (value) => {
  const { code, name } = record({ code: integer, name: maybe(text) })(value);
  return KeyInfo.has(code) ? KeyInfo.fromCode(code).keyCode : { code, name: name ?? '' };
};
const point = { x: integer, y: integer };
const circle = record<Rocker>({ ...point, radius: integer });

const mapping = record<KeyboardMappingData>({
  rocker: maybe(circle),
  mouse: maybe(circle),
  mouseScroller: maybe(record<Point>(point)),
  keyList: listOf(
    record<Key>({ keyCode, ...point, keyType: (value) => maybe(text)(value) ?? 'normal' }),
  ),
});
const macro = record<Macro>({
  key: keyCode,
  points: listOf(record<MacroPoint>({ ...point, interval: integer })),
  name: maybe(text),
  // Isn't stored: an overlay that describes its macros has changed nothing by that.
  desc: () => '',
  enabled: maybe(truth),
});

const configures = record<KeyboardConfigures>({
  appId: text,
  current: integer,
  mappingList: listOf(mapping),
  macroList: listOf(macro),
  gameName: maybe(text),
});

/** Reads a JSON text. Throws where the keyboard could not be given the layout in force. */
export function readKeyboardConfigures(text: string) {
  const read = configures(JSON.parse(text));
  if (!read.appId || !read.mappingList[read.current]) throw new TypeError('No layout in force');
  return read;
}

/** Reads all that can be read of what a game had, the layout in force first. Throws if none can. */
export function readKeptConfigures(appId: string, text: string): KeyboardConfigures {
  const { current, mappingList, macroList } = asObject(JSON.parse(text));
  const layouts = asList(mappingList);
  const used = layouts[Number(current)];
  const others = layouts.filter((layout) => layout !== used);
  return {
    ...newKeyboardConfigures(),
    appId,
    mappingList: readRows([used, ...others], mapping),
    // Without a readable macro, the layouts still count.
    macroList: readRows([null, macroList].flat(), maybe(macro)).filter((row) => !!row),
  };
}
