import { expect, test, vi } from 'vitest';
import { Log } from '../../app/kit/log';
import { unmapped } from '../record/key_remap_t';
import { isBlocked, tapKeyboardKey, tapPadKey, tapStepKey } from './key_taps';

const [A, B, X, Y, LB, UP, DOWN, LEFT] = [0, 1, 3, 4, 6, 16, 17, 18] as const;
const [L_LEFT, L_RIGHT, L_LEFT_UP, R_LEFT] = [38, 39, 46, 34] as const;

test.each<[rule: string, taps: number[], held: number[]]>([
  ['a stick points one way', [L_LEFT, L_RIGHT, L_LEFT_UP, R_LEFT], [L_LEFT, R_LEFT]],
  ['and another way once it is free', [L_LEFT, L_LEFT, L_RIGHT], [L_RIGHT]],
  ['arrows make a diagonal, but are not pressed against each other', [UP, DOWN, LEFT], [UP, LEFT]],
  ['four keys are enough, in the order of the taps', [Y, A, B, X, LB], [Y, A, B, X]],
  ['one of four can be replaced', [A, B, X, Y, B, LB], [A, X, Y, LB]],
])('a step of a macro: %s', (_, taps, held) => {
  const tap = (keys: number[], key: number) =>
    isBlocked(keys, key) ? keys : tapStepKey(keys, key);
  expect(taps.reduce(tap, [])).toEqual(held);
});

const NONE = 255;
const [K_A, K_B, K_C, CTRL, SHIFT] = [4, 5, 6, 100, 101] as const;
const pad = (...keys: number[]) => keys.map((key) => ({ key }));
const keyboard = (...codes: number[]) => codes.map((code) => ({ code }));

test.each<[taps: ({ key: number } | { code: number })[], entry: number[]]>([
  [pad(A), [0, 0, 0, 0]],
  [pad(B, X), [1, B, X, NONE]],
  [pad(B, X, B), [1, NONE, X, NONE]],
  [pad(B, X, B, Y), [1, Y, X, NONE]],
  [pad(B, X, B, X), [0, 0, 0, 0]],
  [pad(B, A), [1, B, A, NONE]],
  [pad(B, A, B), [0, 0, 0, 0]],
  [pad(B, X, Y, LB), [1, B, X, Y]],
  [keyboard(CTRL, SHIFT, K_A, K_B, K_C), [2, 1, K_A, K_B]],
  [keyboard(K_A, K_B, K_A, CTRL), [2, 1, 0, K_B]],
  [keyboard(K_A, K_A), [0, 0, 0, 0]],
  [keyboard(SHIFT, SHIFT), [0, 0, 0, 0]],
  [
    [...pad(B), ...keyboard(K_A)],
    [2, 0, K_A, 0],
  ],
  [
    [...keyboard(CTRL, K_A), ...pad(B)],
    [1, B, NONE, NONE],
  ],
])('the A key after the taps %j', (taps, entry) => {
  const { mapType, mapBuf } = taps.reduce(
    (mapping, tap) =>
      'key' in tap ? tapPadKey(mapping, tap.key, A) : tapKeyboardKey(mapping, tap.code),
    unmapped,
  );
  expect([mapType, ...mapBuf]).toEqual(entry);
});

test('the log has what a key does after a tap on the keyboard', () => {
  const log = vi.spyOn(Log, 'd');
  tapKeyboardKey({ mapType: 2, mapBuf: [1, K_A, 0] }, K_B);
  expect(log).toHaveBeenCalledWith('KeyboardMappingAlert', `2,1,${K_A},${K_B}`);
});

test('modifiers that a pad holds together stay together', () => {
  const entry = { mapType: 2, mapBuf: [3, K_A, 0] };
  expect(tapKeyboardKey(entry, CTRL)).toEqual(entry);
});
