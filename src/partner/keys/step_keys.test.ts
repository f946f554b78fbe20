import { expect, test } from 'vitest';
import { isBlocked, toggleStepKey } from './step_keys';

const [A, B, X, Y, LB, UP, DOWN, LEFT] = [0, 1, 3, 4, 6, 16, 17, 18] as const;
const [L_LEFT, L_RIGHT, L_LEFT_UP, R_LEFT] = [38, 39, 46, 34] as const;

test.each<[rule: string, taps: number[], held: number[]]>([
  ['a stick points one way', [L_LEFT, L_RIGHT, L_LEFT_UP, R_LEFT], [L_LEFT, R_LEFT]],
  ['and another way once it is free', [L_LEFT, L_LEFT, L_RIGHT], [L_RIGHT]],
  ['arrows make a diagonal, but are not pressed against each other', [UP, DOWN, LEFT], [UP, LEFT]],
  ['four keys are enough, in the order of the taps', [Y, A, B, X, LB], [Y, A, B, X]],
  ['one of four can be replaced', [A, B, X, Y, B, LB], [A, X, Y, LB]],
])('%s', (_, taps, held) => {
  const tap = (keys: number[], key: number) =>
    isBlocked(keys, key) ? keys : toggleStepKey(keys, key);
  expect(taps.reduce(tap, [])).toEqual(held);
});
