import { Subject } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { successes } from './successes';

const TAP = 0;
const DOUBLE_TAP = 1;

test('the practised gesture is praised for three seconds, however often it is made', () => {
  vi.useFakeTimers();
  const reported = new Subject<number>();
  let isPraised: boolean | undefined;
  successes(DOUBLE_TAP, reported).subscribe((praised) => {
    isPraised = praised;
  });
  const steps: [wait: number, made: number | undefined, praised: boolean][] = [
    [0, undefined, false],
    [0, TAP, false],
    [0, DOUBLE_TAP, true],
    [2000, DOUBLE_TAP, true],
    [999, undefined, true],
    [1, undefined, false],
    [2000, DOUBLE_TAP, true],
  ];
  for (const [wait, made, praised] of steps) {
    vi.advanceTimersByTime(wait);
    if (made !== undefined) reported.next(made);
    expect(isPraised).toBe(praised);
  }
});
