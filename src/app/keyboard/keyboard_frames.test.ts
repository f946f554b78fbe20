import { expect, test } from 'vitest';
import { combinedKeyIn, pressedKeysIn } from './key_reports';
import { keyboardFrames, layoutFrames } from './keyboard_frames';
import type { KeyboardMappingData, Macro } from './keyboard_mapping_data';

const hex = (frames: number[][]) =>
  frames.map((frame) => frame.map((byte) => byte.toString(16).padStart(2, '0')).join(' '));

const empty: KeyboardMappingData = { rocker: null, mouse: null, mouseScroller: null, keyList: [] };
const key = (x: number, y: number, keyType = 'normal') => ({
  keyCode: { code: 4, name: 'A' },
  x,
  y,
  keyType,
});
const macro = (interval: number, enabled: boolean | null = true): Macro => ({
  key: { code: 36, name: 'G1' },
  points: [{ x: 0, y: 1080, interval }],
  name: '',
  desc: '',
  enabled,
});

test.each<[string, Partial<KeyboardMappingData>, Macro[], string]>([
  ['nothing', {}, [], ''],
  ['a key', { keyList: [key(1200, 540)] }, [], '04 00 00 08 00 08 00'],
  ['a key in the corner', { keyList: [key(0, 0)] }, [], '04 00 00 10 00 00 00'],
  ['a key below the screen', { keyList: [key(0, 1350)] }, [], '04 00 00 fc 00 00 00'],
  ['a key that turns the view', { keyList: [key(0, 1080, 'vision')] }, [], '04 44 00 00 00 00 00'],
  ['a key of an unknown type', { keyList: [key(0, 0, 'other')] }, [], ''],
  ['the stick', { rocker: { x: 0, y: 1080, radius: 100 } }, [], '1a c9 00 00 00 00 00 00 0b 00 00'],
  ['the wheel', { mouseScroller: { x: 0, y: 1080 } }, [], 'f7 d5 00 00 00 00 00 00 14 00 1e'],
  [
    'the mouse',
    { mouse: { x: 0, y: 0, radius: 10 } },
    [],
    'fe cd 02 10 00 00 00 00 0a 00 0a f2 0c 02 00 00 00 00',
  ],
  ['a macro', {}, [macro(100)], '24 7c 01 10 00 00 00 24 01 80 00 00 00 00 00 00 00 03'],
  ['a macro without a pause', {}, [macro(32)], '24 7c 01 10 00 00 00 24 00 80 00 00 00 00'],
  ['macros that are off', {}, [macro(32, false), macro(32, null)], ''],
])('%s becomes its part of the key table', (_, layout, macros, table) => {
  const { keys } = layoutFrames({ ...empty, ...layout }, macros, 2400, 1080);
  const data = keys.flatMap((frame) => frame.slice(frame[0] === 0xa4 ? 4 : 3, -1));
  expect(hex([data])).toEqual([table]);
});

test('commands go in one frame or in numbered parts, each with its sum', () => {
  const { screen, keys } = layoutFrames(empty, [], 2400, 1080);
  expect(hex([...screen, ...keys])).toEqual([
    'a4 14 c0 01 00 00 04 38 09 60 00 00 00 00 00 00 00 00 00 1e',
    'a4 0e c0 02 00 00 00 00 00 00 00 00 00 74',
    'a5 04 c1 6a',
  ]);
  const parts = hex(keyboardFrames(0xc1, Array(30).fill(0)));
  expect([parts.length, parts[2]]).toEqual([3, 'a4 05 c1 03 6d']);
  expect(keyboardFrames(0xc1, Array(16).fill(0))).toHaveLength(1);
});

test('a key table ends after 1000 bytes', () => {
  const keyList = Array.from({ length: 150 }, () => key(1200, 540));
  const { screen, keys } = layoutFrames({ ...empty, keyList }, [], 2400, 1080);
  expect(keys.flatMap((frame) => frame.slice(4, -1))).toHaveLength(1000);
  expect(screen[0]?.slice(12, 14)).toEqual([0x03, 0xe8]);
  expect(() => layoutFrames(empty, [], 0, 0)).toThrow();
});

test('reports tell which keys are pressed', () => {
  const report = (mouse: number, modifier: number, pressed: number) =>
    Uint8Array.from({ length: 18, 1: 18, 3: mouse, 9: modifier, 10: pressed } as ArrayLike<number>);
  expect(pressedKeysIn(report(1, 2, 4))).toEqual([4, 225, 240]);
  expect(pressedKeysIn(report(4, 3, 0))).toEqual([]);
  expect(pressedKeysIn(report(1, 2, 4).subarray(0, 17))).toEqual([]);
  const combined = [0xfa, 0xf9, 0xf8].map((code) =>
    combinedKeyIn(Uint8Array.of(165, 5, code, 1, 0)),
  );
  expect(combined.map((found) => found?.code)).toEqual([0xfa, 0xf9, 0xf8]);
  expect(combinedKeyIn(Uint8Array.of(165, 5, 0xf8, 0, 0))).toBeUndefined();
  expect(combinedKeyIn(Uint8Array.of(165, 5, 0xfa, 0, 0))).toEqual({ code: 0xfa, data: 0 });
});
