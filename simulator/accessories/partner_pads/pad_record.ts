import { remainderOf } from '../remainder';
import { highFirst, highFirstAt } from '../two_bytes';

const KEY_MAP = 112;

/** What both lengths begin with: how sticks and motion answer. */
const usual = {
  ...{ 20: 1, 22: 30, 23: 30, 24: 70, 25: 70, 28: 1, 30: 30, 31: 30, 32: 70, 33: 70 },
  ...{ 45: 10, 46: 60, 47: 60, 48: 42, 53: 10, 54: 60, 55: 60, 56: 42 },
  ...{ 61: 10, 62: 60, 63: 60, 64: 42 },
};
const short = { 4: 51, 5: 255, 10: 10, 11: 5, 12: 10, 13: 5, 16: 15, 18: 15, 38: 2, 39: 2 };
const long = {
  ...{ 10: 5, 11: 10, 12: 5, 13: 10, 16: 12, 17: 5, 18: 12, 19: 5, 38: 32, 39: 32 },
  ...{ 89: 255, 90: 255, 91: 255, 92: 255, 93: 51 },
};

/** The record with the right sum at its head. */
export function sealed(record: number[]) {
  const [, , ...rest] = record;
  return [...highFirst(remainderOf(Uint8Array.from(rest))), ...rest];
}

/** Whether a record, or a macro, is as long as it says and fits its sum. */
export const isWhole = (record: number[]) =>
  highFirstAt(record, 2) === record.length && `${sealed(record)}` === `${record}`;

/** The configuration that a pad leaves the factory with. */
export function firstRecord(length: number) {
  const record = Array<number>(length).fill(0);
  Object.assign(record, usual, length === 144 ? short : long, { 3: length });
  // In the short one, each key stands for itself.
  if (length === 144) for (let key = 0; key < 32; key++) record[KEY_MAP + key] = key;
  return sealed(record);
}
