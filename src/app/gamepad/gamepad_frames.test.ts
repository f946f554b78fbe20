import { expect, test } from 'vitest';
import { gamepadFrames, modeIn } from './gamepad_frames';
import { type GamepadKeyEntity, KeyType } from './gamepad_key_entity';

const hex = (bytes: ArrayLike<number>) =>
  Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
const bytes = (text: string) =>
  Uint8Array.from(text.match(/../g) ?? [], (byte) => Number.parseInt(byte, 16));

const at = { keySequence: 5, keyX: 258, keyY: -2 };
const keys: [GamepadKeyEntity, string][] = [
  [{ ...at, keyType: KeyType.none }, '05000201feff'],
  [{ ...at, keyType: KeyType.tap }, '05010201feff'],
  [{ ...at, keyType: KeyType.repeatedTaps, keyInterval: 300 }, '07022c010201feff'],
  [{ ...at, keyType: KeyType.press }, '05030201feff'],
  [
    {
      keySequence: 5,
      keyType: KeyType.pressAndRelease,
      keyPressX: 1,
      keyPressY: 2,
      keyUpX: 3,
      keyUpY: 4,
    },
    '09040100020003000400',
  ],
  [
    { ...at, keyType: KeyType.motion, bodilySensitivity: 0, bodilyDirection: 'false' },
    '070601010201feff',
  ],
  [
    { ...at, keyType: KeyType.motion, bodilySensitivity: 9, bodilyDirection: 'true' },
    '070609000201feff',
  ],
  [{ ...at, keyType: KeyType.touchScreenEvent }, '05070201feff'],
  [{ ...at, keyType: 5 }, ''],
];

test('each kind of action has its own record in the frame of its key', () => {
  const frames = keys.map(([action]) => hex(gamepadFrames.key([action])));
  expect(frames).toEqual(
    keys.map(([, record]) => `${hex([6 + record.length / 2])}0808000305${record}`),
  );
  expect(
    hex(
      gamepadFrames.key([
        { ...at, keyType: 0 },
        { ...at, keyType: 2 },
      ]),
    ),
  ).toBe('12080800030505010201feff05030201feff');
  expect(() => gamepadFrames.key([{ keySequence: 5, keyType: 0, keyX: 1 }])).toThrow();
});

test('the other frames', () => {
  expect(hex(gamepadFrames.askMode())).toBe('0508000001');
  expect(hex(gamepadFrames.mode(2))).toBe('060808000102');
  expect(hex(gamepadFrames.joystick(-1, 300, 40))).toBe('0b08080002ffff2c012800');
  expect(hex(gamepadFrames.macro(9, 3, 13, []))).toBe('0b08080003090405030d00');
  expect(
    hex(
      gamepadFrames.macro(9, 2, 13, [
        [1, 2],
        [3, 4],
      ]),
    ),
  ).toBe('1308080003090c05020d000100020003000400');
  expect(hex(gamepadFrames.direction(1))).toBe('060808000401');
  expect(hex(gamepadFrames.screen(1080, 2400, 1080, 2400))).toBe('0d080800053804600938046009');
  expect(hex(gamepadFrames.save())).toBe('0508080010');
  expect(hex(gamepadFrames.reset())).toBe('0508080011');
});

test('only a whole reply tells the mode', () => {
  const replies = [
    '560800000102',
    '860800000103',
    '56080000010200',
    '560000000102',
    '5608000001',
    '',
  ];
  expect(replies.map((reply) => modeIn(bytes(reply)))).toEqual([
    2,
    3,
    undefined,
    undefined,
    undefined,
    undefined,
  ]);
});
