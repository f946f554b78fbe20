import { expect, test } from 'vitest';
import { follow, type KeyReport, readKeyReport, released } from './key_report';

const report = (keys: number[], axes: number[], triggers = [0, 0]) =>
  Uint8Array.of(0xa5, 18, 0xd2, ...keys, ...axes, ...triggers, 0);
const centred = [0, 0, 0, 0, 0, 0, 0, 0];

test.each<[string, Uint8Array, KeyReport | undefined]>([
  ['all keys are held', report([255, 255, 255, 255], centred), { ...released, keys: 0xffffffff }],
  ['M4 is held', report([4, 0, 0, 0], centred), { ...released, keys: 2 ** 26 }],
  [
    'sticks are at their stops',
    report([0, 0, 0, 0], [128, 0, 127, 255, 0, 1, 255, 255]),
    { ...released, sticks: [-32768, 32767, 1, -1] },
  ],
  [
    'triggers are pulled',
    report([0, 0, 0, 0], centred, [3, 255]),
    { ...released, triggers: { left: 3, right: 255 } },
  ],
  ['it answers something else', Uint8Array.of(0xa5, 7, 0x1b, 0, 5, 0, 0xcc), undefined],
  ['the report is cut off', report([0, 0, 0, 1], centred).subarray(0, 16), undefined],
])('a pad says that %s', (_, bytes, read) => {
  // As it arrives: within a larger buffer.
  const received = new Uint8Array([9, 9, ...bytes]).subarray(2);
  expect(readKeyReport(received)).toEqual(read);
});

test('what trembles is not drawn, until it has moved by a hundredth in all', () => {
  const at = (x: number): KeyReport => ({ ...released, sticks: [x, 0, 0, 0] });
  expect(follow(released, at(327))).toBe(released);
  expect(follow(released, at(328))).toEqual(at(328));
  expect(follow(at(300), at(600))).toEqual(at(300));
  expect(follow(released, { ...at(300), keys: 1 })).toEqual({ ...released, keys: 1 });
});
