import { expect, test, vi } from 'vitest';
import { DeviceKind } from '../../kit/util';
import { chosenFan, featuresOf } from './cooler_features';
import { fanModeAt, positionOf } from './fan_positions';
import { LowTempAlert } from './low_temp_alert';

test.each([
  ['chillvanePro', [45, 20], { 45: 45, 20: 20, 50: undefined, 250: undefined }],
  ['chillvane2Pro', [250, 45, 20], { 250: 250, 45: 45, 20: 20, 50: 20 }],
  ['chillvane3Pro', [80, 250], { 250: 250, 64: 80, 0: 80 }],
  ['gripfrost3Pro', [91, 50, 250], { 91: 91, 50: 50, 250: 250, 45: undefined }],
  ['chillvane4Pro', [45, 20, 250], { 45: 45, 20: 20, 250: 250, 91: undefined }],
] as const)('%s offers the fan modes %j and marks the reported one', (name, offered, marked) => {
  const { fan } = featuresOf(DeviceKind[name]);
  expect(fan.choices.map(({ mode }) => mode)).toEqual(offered);
  for (const [reported, mode] of Object.entries(marked))
    expect([reported, chosenFan(fan, Number(reported))?.mode]).toEqual([reported, mode]);
  expect(chosenFan(fan, -1)).toBeUndefined();
});

test('the slider sets a fan mode and finds its place again', () => {
  expect([0, 1, 2, 3, 4, 5].map(fanModeAt)).toEqual([100, 100, 84, 80, 75, 64]);
  expect([64, 75, 80, 84, 100, 250, 0, -1].map(positionOf)).toEqual([5, 4, 3, 2, 1, 1, 1, 0]);
});

const { gripfrost3Pro, gripfrost4Pro, chillvane4Pro } = DeviceKind;
test.each([
  ['once, until it is warmer', gripfrost3Pro, true, [-7, -8, -9, -7, -8], '-w-c-'],
  ['also without protection', gripfrost3Pro, false, [-8], 'w'],
  ['of a protected plate', gripfrost4Pro, true, [-8, -7], 'wc'],
  ['never of an unprotected plate', gripfrost4Pro, false, [-8, -7, -8], '---'],
  ['never where cold is no harm', chillvane4Pro, true, [-20], '-'],
])('the page warns of cold %s', (_, kind, lowTempProtection, temperatures, expected) => {
  const close = vi.fn();
  const show = vi.fn(() => ({ closed: new Promise<undefined>(() => {}), close }));
  const alert = new LowTempAlert(show);
  const bean = { deviceName: '', firmwareVersion: '', fanMode: -1, lowTempProtection };
  const seen = temperatures.map((temperature) => {
    show.mockClear();
    close.mockClear();
    alert.follow(kind, { ...bean, temperature });
    if (show.mock.calls.length) return 'w';
    return close.mock.calls.length ? 'c' : '-';
  });
  expect(seen.join('')).toBe(expected);
});
