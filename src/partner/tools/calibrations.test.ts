import { Subject } from 'rxjs';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type Calibration, endingsOf, motionCalibration, stickCalibration } from './calibrations';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const reply = (status: number) => [0xa5, 7, 0x1b, 0, status, 0, 0];

test.each<[string, Calibration, number[][], string[]]>([
  ['sticks succeed', stickCalibration, [reply(5), reply(5)], ['success']],
  ['sticks fail once', stickCalibration, [reply(6), reply(4), reply(6)], ['failure']],
  ['sticks seem to fail, then succeed', stickCalibration, [reply(4), reply(5)], ['success']],
  ['sticks fail, and succeed late', stickCalibration, [reply(6), reply(5)], ['failure', 'success']],
  ['a reply counts by its command', stickCalibration, [[0xa5, 9, 0x1b, 9, 5, 9, 9]], ['success']],
  ['the sensor succeeds', motionCalibration, [reply(5), reply(6), reply(4)], ['success']],
  ['the sensor fails', motionCalibration, [reply(3), reply(3)], ['failure']],
  [
    'nothing ends',
    stickCalibration,
    [reply(3), reply(5).slice(1), [...reply(5), 0], [0xa5, 7, 0xfc, 0, 5, 0, 0]],
    [],
  ],
])('%s', async (_, calibration, replies, endings) => {
  const told = new Subject<Uint8Array>();
  const seen: string[] = [];
  endingsOf(told, calibration).subscribe((ending) => seen.push(ending));
  for (const bytes of replies) {
    told.next(Uint8Array.from(bytes));
    await vi.advanceTimersByTimeAsync(50);
  }
  await vi.advanceTimersByTimeAsync(1000);
  expect(seen).toEqual(endings);
});
