import { beforeEach, expect, test, vi } from 'vitest';
import { serveQualcomm } from '../../../simulator/accessories/vu40/qualcomm';
import { Vu40Earbuds } from '../../../simulator/accessories/vu40/vu40_earbuds';
import { serveClassicBluetooth } from '../../../simulator/phone/classic_bluetooth';
import { SimulatedPhone } from '../../../simulator/phone/simulated_phone';
import { connectHost } from '../channel';
import { plumageQualcomm } from './plumage_qualcomm';

const VERSION = 1;
let earbuds: Vu40Earbuds;

beforeEach(async () => {
  vi.useFakeTimers();
  const phone = new SimulatedPhone();
  connectHost(phone);
  earbuds = new Vu40Earbuds();
  serveClassicBluetooth(phone, [earbuds]);
  serveQualcomm(phone, [earbuds]);
  await phone.disk.change('vu40.bin', () => new TextEncoder().encode('VU40 firmware NEW\n…'));
});

test.each([
  ['succeeds', 'vu40.bin', () => {}, 'success', 'NEW'],
  ['fails for a missing file', 'nowhere.bin', () => {}, 'failed', 'VU40220101V0'],
  [
    'fails when the earbuds go',
    'vu40.bin',
    () => earbuds.inReach.next(false),
    'error',
    'VU40220101V0',
  ],
])('an update %s', async (_, file, trouble, end, version) => {
  const events: (string | null)[] = [];
  plumageQualcomm.ota(earbuds.address, file).subscribe({
    next: ({ state }) => events.push(state),
    error: () => events.push('failed'),
  });
  await vi.advanceTimersByTimeAsync(1000);
  trouble();
  await vi.advanceTimersByTimeAsync(10_000);
  expect(events.at(-1)).toBe(end);
  expect(String.fromCharCode(...earbuds.read(VERSION))).toBe(version);
});
