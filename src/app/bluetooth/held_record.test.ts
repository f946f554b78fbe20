import { beforeEach, expect, test } from 'vitest';
import { HeldRecord } from './held_record';

const unknown = { mode: -1, volume: -1 };
let record: HeldRecord<typeof unknown>;

beforeEach(() => {
  record = new HeldRecord({ ...unknown });
  record.hold({ mode: 0, volume: 5 });
});

test.each([
  [true, 1],
  [false, 0],
])('a wish is seen at once; taken: %s, then the mode is %i', (isTaken, mode) => {
  const end = record.wish({ mode: 1 });
  record.hold({ mode: 0, volume: 6 });
  expect(record.bean).toEqual({ mode: 1, volume: 6 });
  end(isTaken);
  expect(record.bean).toEqual({ mode, volume: 6 });
});

test('of several wishes the newest is seen, then what the accessory took last', () => {
  const [first, second, third] = [1, 2, 3].map((mode) => record.wish({ mode }));
  first?.(true);
  second?.(true);
  expect(record.bean.mode).toBe(3);
  third?.(false);
  expect(record.bean.mode).toBe(2);
});

test('nothing of an accessory that has gone is said of the next', () => {
  const { bean } = record;
  const end = record.wish({ mode: 1 });
  record.forget();
  end(true);
  expect(bean).toEqual(unknown);
  expect(record.bean).toBe(bean);
});
