import { expect, test, vi } from 'vitest';
import { fanModeAt, positionOf } from './fan_positions';
import { LowTempAlert } from './low_temp_alert';

test('the slider sets a fan mode and finds its place again', () => {
  expect([0, 1, 2, 3, 4, 5].map(fanModeAt)).toEqual([100, 100, 84, 80, 75, 64]);
  expect([64, 75, 80, 84, 100, 250, 0, -1].map(positionOf)).toEqual([5, 4, 3, 2, 1, 1, 1, 0]);
});

test.each([
  ['once, until it is warmer', 'always', true, [-7, -8, -9, -7, -8], '-w-c-'],
  ['also without protection', 'always', false, [-8], 'w'],
  ['of a protected plate', 'protected', true, [-8, -7], 'wc'],
  ['never of an unprotected plate', 'protected', false, [-8, -7, -8], '---'],
  ['never where cold is no harm', 'never', true, [-20], '-'],
] as const)(
  'the page warns of cold %s',
  (_, coldAlert, lowTempProtection, temperatures, expected) => {
    const close = vi.fn();
    const show = vi.fn(() => ({ closed: new Promise<undefined>(() => {}), close }));
    const alert = new LowTempAlert(show);
    const bean = { deviceName: '', firmwareVersion: '', fanMode: -1, lowTempProtection };
    const seen = temperatures.map((temperature) => {
      show.mockClear();
      close.mockClear();
      alert.follow(coldAlert, { ...bean, temperature });
      if (show.mock.calls.length) return 'w';
      return close.mock.calls.length ? 'c' : '-';
    });
    expect(seen.join('')).toBe(expected);
  },
);

test('the page warns of cold as soon as it knows that the plate is protected', () => {
  const show = vi.fn(() => ({ closed: new Promise<undefined>(() => {}), close() {} }));
  const alert = new LowTempAlert(show);
  const bean = { deviceName: '', firmwareVersion: '', fanMode: -1, temperature: -8 };
  alert.follow('protected', bean);
  expect(show).not.toHaveBeenCalled();
  alert.follow('protected', { ...bean, lowTempProtection: true });
  expect(show).toHaveBeenCalledOnce();
});
