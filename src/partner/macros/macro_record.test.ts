import { expect, test } from 'vitest';
import { macroRecord, type PadMacro } from './macro_record';
import { type MacroRow, macroJsonOf } from './macro_row';

const row = (mapList: number[], times: Partial<MacroRow> = {}): MacroRow => ({
  index: 0,
  keyText: '',
  mapList,
  keyNameList: [],
  duration: 200,
  interval: 100,
  showUpLine: false,
  showDownLine: true,
  showInterval: true,
  showAdd: true,
  ...times,
});
const macroOf = (...rows: MacroRow[]): PadMacro => ({
  inUse: true,
  runKey: 25,
  isRepeat: 3,
  repeatTime: 1000,
  macroJson: macroJsonOf(rows),
});
const hex = (bytes: number[]) => Buffer.from(bytes).toString('hex');
const stepsIn = (...[macro, length]: Parameters<typeof macroRecord>) =>
  hex(macroRecord(macro, length).slice(11)).match(new RegExp(`.{${length * 2}}`, 'g'));

const [A, RIGHT_UP, RIGHT_UP_LEFT, LEFT_LEFT, LEFT_UP] = [0, 36, 42, 38, 40];

test.each<[string, 6 | 7 | 10, MacroRow[], string[]]>([
  ['a key', 10, [row([A])], ['90010000000100000000', 'c0000000000000000000']],
  ['two sticks', 10, [row([LEFT_LEFT, RIGHT_UP], { interval: 0 })], ['900100000000007f8000']],
  ['a slant', 10, [row([RIGHT_UP_LEFT], { interval: -1 })], ['900100000000a55a0000']],
  ['a part of a unit', 10, [row([4], { duration: 15, interval: 0 })], ['10000000001000000000']],
  ['the longest time', 10, [row([], { duration: 32000, interval: 0 })], ['00fa0000000000000000']],
  [
    'no key and no time',
    10,
    [row([], { duration: 0 }), row([4], { duration: 0, interval: 0 })],
    ['c0000000000000000000', '00000000001000000000'],
  ],
  ['a key and a stick', 6, [row([A, LEFT_UP])], ['900101000001', 'c00000000000']],
  ['a slant', 6, [row([RIGHT_UP_LEFT], { interval: 0 })], ['900150000000']],
  [
    'a key and a stick',
    7,
    [row([A, LEFT_UP])],
    ['00001900000001', '80002500000000', '00000c00000000'],
  ],
  ['a slant', 7, [row([RIGHT_UP_LEFT])], ['800019807f0000', '00002500000000', '80000c00000000']],
  ['the last row', 7, [row([A], { showInterval: false })], ['00001900000001']],
])('%s in steps of %i bytes', (_, length, rows, steps) => {
  expect(stepsIn(macroOf(...rows), length)).toEqual(steps);
});

test('a macro says how long it is, which key runs it and how', () => {
  const macro = macroOf(row([A], { interval: 0 }));
  expect(hex(macroRecord(macro, 10))).toMatch(/^02....001400021903007d/);
  const off = { ...macro, inUse: false };
  expect(hex(macroRecord(off, 10))).toMatch(/^02....000a000005000000$/);
  expect(hex(macroRecord(off, 6))).toMatch(/^02....0010000005000000000000000000$/);
  expect(hex(macroRecord(off, 7))).toMatch(/^02....001100000500000000000000000000$/);
});

test.each<[string, Partial<PadMacro>]>([
  ['another key', { runKey: 99 }],
  ['another mode', { isRepeat: 4 }],
  ['too long a pause', { repeatTime: 32001 }],
  ['too many rows', { macroJson: macroJsonOf(Array(17).fill(row([A]))) }],
  ['too long a row', { macroJson: macroJsonOf([row([A], { duration: 1e9 })]) }],
  ['no rows', { macroJson: '{}' }],
  ['half a row', { macroJson: '["{}"]' }],
  ['keys without numbers', { macroJson: macroJsonOf([row(['A'] as never)]) }],
])('no pad is sent a macro with %s', (_, change) => {
  expect(() => macroRecord({ ...macroOf(row([A])), ...change }, 6)).toThrow();
});
