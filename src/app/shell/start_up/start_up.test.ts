import { beforeEach, expect, test, vi } from 'vitest';
import { createPhone } from '../../../../simulator/phone/create_phone';
import type { SimulatedPhone } from '../../../../simulator/phone/simulated_phone';

const granted = {
  storage: 'granted',
  locationWhenInUse: 'granted',
  bluetooth: 'granted',
  bluetoothScan: 'granted',
  bluetoothConnect: 'granted',
  bluetoothAdvertise: 'granted',
} as const;

let phone: SimulatedPhone;

beforeEach(() => {
  vi.useFakeTimers();
  phone = createPhone({ permissions: granted, network: 'wifi', language: 'zh-TW' });
});

/** Runs the program from its first line until the interface may start. */
async function boot() {
  vi.resetModules();
  (await import('../../../plugins/channel')).connectHost(phone);
  const { startUp } = await import('./start_up');
  const { StorageManager } = await import('../../kit/storage_manager');
  const { S } = await import('../../text/s');
  const began = Date.now();
  const starting = startUp().then((permitted) => ({ permitted, took: Date.now() - began }));
  await vi.runAllTimersAsync();
  return { ...(await starting), StorageManager, S };
}

const prefer = (key: string, value: unknown) =>
  phone.invoke('phone/preferences', 'set', { key, value });
const preferred = async () =>
  (await phone.invoke('phone/preferences', 'getAll')) as Record<string, unknown>;
const keyValueFile = async () =>
  new TextDecoder().decode(
    (await phone.invoke('phone/files', 'read', '/documents/VkGearhold')) as Uint8Array,
  );

test('without consent the app starts at once, in the phone’s language, and keeps nothing', async () => {
  const { permitted, took, StorageManager, S } = await boot();
  expect(permitted).toBe(true);
  expect(took).toBeLessThan(100);
  expect(StorageManager).toMatchObject({
    deviceId: '5f0c2e9a71d84b36',
    model: 'Bench One',
    display: 'BENCH.14.0617',
  });
  expect(S.equipment).toBe('装备');
  expect(await preferred()).toEqual({});
  expect(await keyValueFile()).toBe('{}');
});

test('with consent the app waits a second, keeps the device id and counts its starts', async () => {
  await prefer('agree_privacy_policy', true);
  await prefer('app_token', 'old');
  expect((await boot()).took).toBeGreaterThanOrEqual(1000);
  expect(JSON.parse(await keyValueFile())).toEqual({
    DEVICE_ID: '5f0c2e9a71d84b36',
    DEVICE_OAID: '',
  });
  expect(await preferred()).toEqual({ agree_privacy_policy: true, flag_first_launch: 1 });

  phone.change({ network: 'none' });
  expect((await boot()).took).toBeLessThan(100);
  await boot();
  expect(await preferred()).toMatchObject({ flag_first_launch: 2 });
});

test.each([
  [{}, true],
  [{ storage: 'denied', bluetooth: 'permanentlyDenied' }, true],
  [{ locationWhenInUse: 'denied' }, false],
  [{ bluetoothScan: 'limited' }, false],
  [{ bluetoothAdvertise: 'restricted' }, false],
] as const)('with the answers %j the app is permitted: %s', async (answers, permitted) => {
  phone.change({ permissions: { ...granted, ...answers } });
  expect((await boot()).permitted).toBe(permitted);
});

test('a damaged key-value file counts as empty and is written anew', async () => {
  await prefer('agree_privacy_policy', true);
  const bytes = new TextEncoder().encode('{"DEVICE_ID":"5f0');
  await phone.invoke('phone/files', 'write', { path: '/documents/VkGearhold', bytes });
  await boot();
  expect(JSON.parse(await keyValueFile())).toMatchObject({ DEVICE_ID: '5f0c2e9a71d84b36' });
});

test.each([
  'device_id_plugin',
  'com.varnelkiet.plumage_gearhold/channel',
  'com.varnelkite.gearhold/floating_window',
  'com.varnelkite.gearhold/floating_window_game_pad',
  'phone/preferences',
  'phone/files',
  'phone/device_info',
  'phone/system',
])('a phone whose channel %s fails still starts the app', async (channel) => {
  phone.serve(channel, {});
  expect((await boot()).permitted).toBe(true);
});

test('consent is remembered, also when the phone fails to tell it at first', async () => {
  const getAll = vi.fn().mockRejectedValueOnce(new Error('Busy'));
  getAll.mockResolvedValue({ agree_privacy_policy: true });
  phone.serve('phone/preferences', { getAll });
  expect((await boot()).took).toBeGreaterThanOrEqual(1000);
});
