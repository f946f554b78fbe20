import { Subject } from 'rxjs';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type KeyReport, released, shownReports } from './key_report';

const report = (keys: number[], axes: number[], triggers = [0, 0]) =>
  Uint8Array.of(0xa5, 18, 0xd2, ...keys, ...axes, ...triggers, 0);
const none = [0, 0, 0, 0];
const centred = [...none, ...none];

const frames: (() => void)[] = [];
const draw = () => {
  for (const frame of frames.splice(0)) frame();
};
beforeEach(() => {
  vi.stubGlobal('requestAnimationFrame', (frame: () => void) => frames.push(frame));
  vi.stubGlobal('cancelAnimationFrame', () => {});
});
afterEach(() => void vi.unstubAllGlobals());

/** What is shown of each frame's reports. */
function show(...reports: Uint8Array[][]) {
  const told = new Subject<Uint8Array>();
  const shown: KeyReport[] = [];
  shownReports(told).subscribe((report) => shown.push(report));
  for (const frame of reports) {
    // As they arrive: within a larger buffer.
    for (const bytes of frame) told.next(new Uint8Array([9, 9, ...bytes]).subarray(2));
    draw();
  }
  return shown;
}

test.each<[string, Uint8Array, KeyReport[]]>([
  ['all keys are held', report([255, 255, 255, 255], centred), [{ ...released, keys: 0xffffffff }]],
  ['M4 is held', report([4, 0, 0, 0], centred), [{ ...released, keys: 2 ** 26 }]],
  [
    'sticks are at their stops',
    report(none, [128, 0, 127, 255, 2, 0, 255, 255]),
    [{ ...released, sticks: { left: { x: -32768, y: 32767 }, right: { x: 512, y: -1 } } }],
  ],
  [
    'triggers are pulled',
    report(none, centred, [3, 255]),
    [{ ...released, triggers: { left: 3, right: 255 } }],
  ],
  ['something else', Uint8Array.of(0xa5, 7, 0x1b, 0, 5, 0, 0xcc), []],
  ['half a report', report([0, 0, 0, 1], centred).subarray(0, 16), []],
])('a pad says: %s', (_, bytes, shown) => {
  expect(show([bytes])).toEqual(shown);
});

test('a stick that trembles stays where it is, until it has moved by a hundredth in all', () => {
  const at = (x: number) => report([0, 0, 0, 1], [x >> 8, x & 255, ...none, 0, 0]);
  const shown = show([at(300)], [at(327)], [at(328)], [at(600)]);
  expect(shown.map(({ sticks }) => sticks.left.x)).toEqual([0, 0, 328, 328]);
  expect(shown[0]?.keys).toBe(1);
});

test('of several reports the last is drawn, once a frame', () => {
  const held = [1, 2, 3].map((keys) => report([0, 0, 0, keys], centred));
  expect(show(held, []).map(({ keys }) => keys)).toEqual([3]);
});
