import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { DragProgressViewModel } from './drag_progress_view_model';

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

function bar(times: number, maxProgress = 30) {
  const reported: number[] = [];
  return {
    reported,
    model: new DragProgressViewModel(times, maxProgress, (n) => reported.push(n)),
  };
}

test.each([
  { start: 5, by: 1, gives: 6 },
  { start: 30, by: 1, gives: 30 },
  { start: 0, by: -1, gives: 0 },
  { start: 80, by: 1, gives: 30 },
])('a step of $by from $start reports $gives', ({ start, by, gives }) => {
  const { model, reported } = bar(start);
  model.step(by);
  expect(reported).toEqual([gives]);
});

test.each(['release', 'dispose'] as const)('a held button repeats until its %s', (end) => {
  const { model, reported } = bar(10);
  model.press(-1);
  vi.advanceTimersByTime(500 + 300);
  model[end]();
  vi.advanceTimersByTime(1000);
  expect(reported).toEqual([9, 8, 7]);
});

test('a short press does not repeat', () => {
  const { model, reported } = bar(10);
  model.press(1);
  vi.advanceTimersByTime(499);
  model.release();
  vi.advanceTimersByTime(1000);
  expect([reported, model.hasRepeated]).toEqual([[], false]);
});

test('a drag shows the whole part of its place and reports it once, at its end', () => {
  const { model, reported } = bar(0);
  model.drag(12.5);
  model.drag(29.97);
  expect([model.times, reported]).toEqual([29, []]);
  model.drop();
  expect(reported).toEqual([29]);
});
