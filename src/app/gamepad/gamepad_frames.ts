import { lowFirst } from '../bluetooth/two_bytes';
import { type GamepadKeyEntity, KeyType } from './gamepad_key_entity';

const MARK = 8;
const ASK = 0;
const SET = 8;

const Command = {
  mode: 1,
  joystick: 2,
  key: 3,
  direction: 4,
  screen: 5,
  save: 16,
  reset: 17,
};

const MACRO = 5;

function numberOf(value: number | undefined) {
  if (value === undefined || !Number.isFinite(value)) throw new TypeError('A number is missing');
  return lowFirst(value);
}

const frame = (operation: number, command: number, ...data: number[]) => [
  5 + data.length,
  MARK,
  operation,
  0,
  command,
  ...data,
];

const keyRecords: Record<number, (action: GamepadKeyEntity) => number[]> = {
  [KeyType.none]: (action) => [0, ...pointOf(action)],
  [KeyType.tap]: (action) => [1, ...pointOf(action)],
  [KeyType.repeatedTaps]: (action) => [2, ...numberOf(action.keyInterval), ...pointOf(action)],
  [KeyType.press]: (action) => [3, ...pointOf(action)],
  [KeyType.pressAndRelease]: ({ keyPressX, keyPressY, keyUpX, keyUpY }) => [
    4,
    ...[keyPressX, keyPressY, keyUpX, keyUpY].flatMap(numberOf),
  ],
  [KeyType.motion]: (action) => [
    6,
    action.bodilySensitivity || 1,
    action.bodilyDirection === 'true' ? 0 : 1,
    ...pointOf(action),
  ],
  [KeyType.touchScreenEvent]: (action) => [7, ...pointOf(action)],
};
const pointOf = ({ keyX, keyY }: GamepadKeyEntity) => [...numberOf(keyX), ...numberOf(keyY)];

const counted = (record: number[]) => [record.length, ...record];

/** What the app says to the gamepad. A missing number is an error. */
export const gamepadFrames = {
  askMode: () => frame(ASK, Command.mode),
  mode: (mode: number) => frame(SET, Command.mode, mode),
  joystick: (x: number, y: number, r: number) =>
    frame(SET, Command.joystick, ...[x, y, r].flatMap(numberOf)),
  /** All that one key does. */
  key(actions: GamepadKeyEntity[]) {
    const [button = 0] = numberOf(actions[0]?.keySequence);
    const records = actions.map((action) => keyRecords[action.keyType ?? NaN]?.(action));
    return frame(
      SET,
      Command.key,
      button,
      ...records.flatMap((made) => (made ? counted(made) : [])),
    );
  },
  macro: (button: number, count: number, delay: number, positions: number[][]) =>
    frame(
      SET,
      Command.key,
      button,
      ...counted([MACRO, count, ...numberOf(delay), ...positions.flat().flatMap(numberOf)]),
    ),
  direction: (direction: number) => frame(SET, Command.direction, direction),
  screen: (...pixels: [width: number, height: number, ownWidth: number, ownHeight: number]) =>
    frame(SET, Command.screen, ...pixels.flatMap(numberOf)),
  save: () => frame(SET, Command.save),
  reset: () => frame(SET, Command.reset),
};

/** The mode that a notification tells, if it tells one. */
export function modeIn(bytes: Uint8Array) {
  const [first = 0, ...rest] = bytes;
  const isReply = [0x86, 0x56].includes(first) && `${rest.slice(0, 4)}` === `${[MARK, 0, 0, 1]}`;
  return isReply && bytes.length === 6 ? bytes[5] : undefined;
}
