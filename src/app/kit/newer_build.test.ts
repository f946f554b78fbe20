import { expect, test, vi } from 'vitest';
import { SimulatedPhone } from '../../../simulator/phone/simulated_phone';
import { connectHost } from '../../plugins/channel';
import { bringNewerBuild, keepRunning } from './newer_build';

test('a newer build comes once, with a network, and never into a game or unfinished work', async () => {
  const phone = new SimulatedPhone();
  connectHost(phone);
  const reload = vi.fn();
  const fetch = vi.fn(async () => ({ ok: true }));
  vi.stubGlobal('location', { reload });
  vi.stubGlobal('sessionStorage', {});
  vi.stubGlobal('fetch', fetch);
  const fail = () => bringNewerBuild({ payload: new Error('link') } as VitePreloadErrorEvent);
  const starts = async () => {
    await new Promise((resolve) => setTimeout(resolve));
    return reload.mock.calls.length;
  };

  fail();
  expect(await starts()).toBe(0);
  fetch.mockRejectedValueOnce(new TypeError('offline'));
  fail();
  expect(await starts()).toBe(0);

  const finish = keepRunning();
  fail();
  expect(await starts()).toBe(0);
  phone.emit('phone/lifecycle', 'paused');
  finish();
  fail();
  expect(await starts()).toBe(0);
  phone.emit('phone/lifecycle', 'resumed');
  expect(await starts()).toBe(1);

  fail();
  expect(await starts()).toBe(1);
  vi.unstubAllGlobals();
});
