import { expect, test } from 'vitest';
import { fanModeToSend, selectedTile } from './cooler_fan_modes';

test.each([
  ['Varnel Kite Gripfrost 3Pro', 91, 0, [91, 50, 250]],
  ['Varnel Kite Gripfro', 50, 1, [91, 50, 250]],
  ['Varnel Kite Chillvane 3Pro', 250, 1, [80, undefined]],
  ['Varnel Kite Chillvane 3Pro', 100, 0, [undefined, 250]],
  ['Varnel Kite Chillvane 2Pro', 250, 0, [250, 45, 20]],
  ['Varnel Kite Chillvane Pro', 20, 2, [250, 45, 20]],
  ['Varnel Kite Chillvane Plus', -1, 0, [250, 45, 20]],
])('%s at fan mode %i selects tile %i', (deviceName, fanMode, tile, sent) => {
  const cooler = { deviceName, fanMode };
  expect(selectedTile(cooler)).toBe(tile);
  expect(sent.map((_, index) => fanModeToSend(cooler, index))).toEqual(sent);
});
