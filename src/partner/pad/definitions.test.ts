import { expect, test } from 'vitest';
import {
  deviceImageName,
  deviceName,
  deviceNameTitle,
  gamePadKeyName,
  keyBoardKeyName,
} from './definitions';
import { type Device, deviceCalled } from './devices';

test.each<[advertised: string, Device, ...texts: string[]]>([
  [
    'Varnel Kite Gamepad GP71',
    'devPrismo2',
    'Varnel Kite GP71',
    'dev_prismo_pro',
    'Varnel Kite Gamepad GP71',
  ],
  ['VarnelKite GP72_0a', 'devPrismo2Lite', 'Varnel Kite GP72', 'dev_gloam_heron', 'GLOAM HERON'],
  ['HQ19', 'devNone', 'Unknown', 'Unknown', 'Unknown'],
])('%s is %s', (advertised, device, ...texts) => {
  expect(deviceCalled(advertised)).toBe(device);
  expect([deviceNameTitle, deviceImageName, deviceName].map((text) => text(device))).toEqual(texts);
});

test('keys have their names, and other numbers none', () => {
  const ids = Array.from({ length: 28 }, (_, id) => id);
  expect(ids.filter((id) => !gamePadKeyName(id))).toEqual([5, 12, 15, 20, 21, 22, 27]);
  expect([2, 16, 26].map(gamePadKeyName)).toEqual(['NIL', '▲', 'M4']);
  const codes = [3, 4, 29, 30, 38, 39, 40, 42, 53, 79, 102, 107];
  expect(codes.map(keyBoardKeyName)).toEqual([
    '',
    'A',
    'Z',
    '1',
    '9',
    '0',
    'Enter',
    '',
    '`',
    'Right',
    '',
    'Win',
  ]);
});
