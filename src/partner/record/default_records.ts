import { LONG, SHORT } from '../pad/record_reader';
import { GamepadSet30 } from './gamepad_set30';

/** How sticks and motion answer, in both forms. */
const usual = {
  ...{ 5: 255, 20: 1, 22: 30, 23: 30, 24: 70, 25: 70, 28: 1, 30: 30, 31: 30, 32: 70, 33: 70 },
  ...{ 45: 10, 46: 60, 47: 60, 48: 42, 53: 10, 54: 60, 55: 60, 56: 42 },
  ...{ 61: 10, 62: 60, 63: 60, 64: 42 },
};
const short = { 10: 10, 11: 5, 12: 10, 13: 5, 16: 15, 18: 15, 38: 2, 39: 2 };
const long = { 10: 5, 11: 10, 12: 5, 13: 10, 16: 12, 17: 5, 18: 12, 19: 5, 38: 32, 39: 32 };

/** What a pad does that nobody has set up. */
export function defaultSet(configLength: number) {
  const isShort = configLength === SHORT;
  const record = Array<number>(isShort ? SHORT : LONG).fill(0);
  const set = new GamepadSet30(Object.assign(record, usual, isShort ? short : long));
  set.map = set.map.map((_, key) => key);
  return set;
}
