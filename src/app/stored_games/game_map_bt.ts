import { Log } from '../kit/log';

/** One button of a layout, or one step of a macro. A field that a stored button lacks is absent. */
export interface GameMapBt {
  parentGameBtId?: string;
  /** The button's name within its layout. */
  sName?: string;
  /** Its picture, and that of its moving part. */
  sBg?: string;
  sInnermovebg?: string;
  /** Place and size on the canvas, in logical pixels and as parts of the canvas. */
  sDx?: number;
  sDy?: number;
  sWidth?: number;
  sHeight?: number;
  dDxscale?: number;
  dDyscale?: number;
  dWidthscale?: number;
  dHeightscale?: number;
  sIscopy?: boolean;
  /** The accessory's control that the button stands for, such as "lt_bt". */
  sBttype?: string;
  advanceType?: string;
  /** Clicks a second, of a button of "type_continuous". */
  continuesClickTimes?: number;
  /** Whether this is the half of a pair that is tapped on press, not on release. */
  tapRelase?: boolean;
  /** Shared by both halves of a pair, and by nothing else. */
  tapReleaseSourceId?: number;
  isMarcro?: boolean;
  /** Whether it can't be edited; never stored. */
  disable?: boolean;
  /** The step's number in its macro, from 1, and the pause after it in milliseconds. */
  index?: number;
  deley?: number;
  /** How a button of "type_bodily" follows the accessory's motion. */
  reverseDirection?: boolean;
  sensitivity?: number;
  mouseRadius?: number;
}

export const newGameMapBt = (given: GameMapBt = {}): GameMapBt => ({
  advanceType: 'type_ordinary',
  continuesClickTimes: 0,
  tapRelase: true,
  isMarcro: false,
  index: 1,
  deley: 50,
  reverseDirection: false,
  sensitivity: 0,
  ...given,
});

const areas = ['rocker_bt', 'mouse', 'mouse_roller'];

/** These are no keys: a layout can't do without them, they take no other tasks and start no macro. */
export const isArea = ({ sBttype = '' }: GameMapBt) => areas.includes(sBttype);

/** Puts a button onto a canvas, and notes its place there as parts of the canvas too. */
export function setposition<Button extends GameMapBt>(
  button: Button,
  place: { left: number; top: number; width: number; height: number },
  canvas: { width: number; height: number },
) {
  return Object.assign(button, {
    sDx: place.left,
    sDy: place.top,
    sWidth: place.width,
    sHeight: place.height,
    dDxscale: place.left / canvas.width,
    dDyscale: place.top / canvas.height,
    dWidthscale: place.width / canvas.width,
    dHeightscale: place.height / canvas.height,
  });
}

type Kind = 'text' | 'real' | 'integer' | 'boolean' | 'truth text';

/** The stored keys in their order. */
const keys: [key: string, field: Exclude<keyof GameMapBt, 'disable'>, kind: Kind][] = [
  ['parentGameBtId', 'parentGameBtId', 'text'],
  ['sName', 'sName', 'text'],
  ['bg', 'sBg', 'text'],
  ['innerMoveBg', 'sInnermovebg', 'text'],
  ['dYScale', 'dDyscale', 'real'],
  ['height', 'sHeight', 'real'],
  ['isCopy', 'sIscopy', 'truth text'],
  ['_widthScale', 'dWidthscale', 'real'],
  ['_dx', 'sDx', 'real'],
  ['_dxScale', 'dDxscale', 'real'],
  ['_dy', 'sDy', 'real'],
  ['_heightScale', 'dHeightscale', 'real'],
  ['_width', 'sWidth', 'real'],
  ['_btType', 'sBttype', 'text'],
  ['_advanceType', 'advanceType', 'text'],
  ['_continuesClickTimes', 'continuesClickTimes', 'integer'],
  ['_tap_relase', 'tapRelase', 'boolean'],
  ['_tap_release_source_id', 'tapReleaseSourceId', 'integer'],
  ['_isMarcro', 'isMarcro', 'boolean'],
  ['_index', 'index', 'integer'],
  ['_deley', 'deley', 'integer'],
  ['_reverseDirection', 'reverseDirection', 'truth text'],
  ['_sensitivity', 'sensitivity', 'integer'],
  ['mouseRadius', 'mouseRadius', 'integer'],
];

/** A JSON text that can't be a list of buttons, or a button that could not be read again. */
const wrong = (what: string, value: unknown) =>
  new TypeError(`${what} can't be ${JSON.stringify(value)}`);

const writers: Record<Kind, (value: unknown) => string | undefined> = {
  text: (value) => (typeof value === 'string' ? JSON.stringify(value) : undefined),
  real(value) {
    if (!Number.isFinite(value)) return undefined;
    const digits = String(value);
    return /[.e]/.test(digits) ? digits : `${digits}.0`;
  },
  integer: (value) => (Number.isSafeInteger(value) ? String(value) : undefined),
  boolean: (value) => (typeof value === 'boolean' ? String(value) : undefined),
  'truth text': (value) => (typeof value === 'boolean' ? `"${value}"` : undefined),
};

/** Reals come in a list of one, see `parse`. */
const readers: Record<Kind, (value: unknown) => string | number | boolean | undefined> = {
  text: (value) => (typeof value === 'string' ? value : undefined),
  real: (value) => (Array.isArray(value) && typeof value[0] === 'number' ? value[0] : undefined),
  integer: (value) => (typeof value === 'number' ? value : undefined),
  boolean: (value) => (typeof value === 'boolean' ? value : undefined),
  'truth text': (value) => (typeof value === 'string' ? value === 'true' : undefined),
};

function write(button: GameMapBt) {
  const members = keys.map(([key, field, kind]) => {
    const value = button[field];
    const written = value === undefined ? 'null' : writers[kind](value);
    if (written === undefined) throw wrong(key, value);
    return `"${key}":${written}`;
  });
  return `{${members.join()}}`;
}

function read(stored: unknown): GameMapBt {
  if (!isObject(stored)) throw wrong('A button', stored);
  const fields = keys.flatMap(([key, field, kind]) => {
    const value = stored[key];
    if (value === undefined || value === null) return [];
    const known = readers[kind](value);
    if (known === undefined) throw wrong(key, value);
    return [[field, known]];
  });
  return Object.fromEntries(fields);
}

const isObject = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Reads JSON in which 12.0 and 12 are of different kinds: a real becomes a list that holds it. */
const parse = (text: string): unknown =>
  JSON.parse(
    text.replace(/"(?:[^"\\]|\\.)*"|-?\d[\d.eE+-]*/g, (token) =>
      token[0] !== '"' && /[.eE]/.test(token) ? `[${token}]` : token,
    ),
  );

/** The buttons in a stored text, if it can be read. */
export function readButtons(text: string) {
  try {
    return GameMapBtList.getMapBtList(text);
  } catch (error) {
    Log.i('GameMapBtList', error);
    return undefined;
  }
}

/** The JSON text that layouts and macros keep their buttons in. */
export const GameMapBtList = {
  /** The buttons in a stored text. Throws where it holds none that can be trusted. */
  getMapBtList(text: string): GameMapBt[] {
    const stored = parse(text);
    if (!isObject(stored)) throw wrong('A layout', stored);
    const buttons = stored.gameMapBtList ?? [];
    if (!Array.isArray(buttons)) throw wrong('A list of buttons', buttons);
    return buttons.map(read);
  },
  toText: (buttons: GameMapBt[]) => `{"gameMapBtList":[${buttons.map(write).join()}]}`,
};
