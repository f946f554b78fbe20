import { beforeEach, expect, test, vi } from 'vitest';
import { serveQualcomm } from '../../../simulator/accessories/vu40/qualcomm';
import { Vu40Earbuds } from '../../../simulator/accessories/vu40/vu40_earbuds';
import { serveClassicBluetooth } from '../../../simulator/phone/classic_bluetooth';
import { SimulatedPhone } from '../../../simulator/phone/simulated_phone';
import { connectHost } from '../channel';
import { plumageQualcomm, QualcommConnection } from './plumage_qualcomm';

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

test('a chip that connects right after a failure is connected', async () => {
  const phone = new SimulatedPhone();
  const tell = (state: string) => phone.emit('plumage_qualcomm/state', { state });
  phone.serve('plumage_qualcomm/method', {
    disconnect() {},
    connect() {
      tell('connectFailed');
      setTimeout(tell, 2500, 'connectSuccess');
    },
  });
  connectHost(phone);
  const connecting = expect(QualcommConnection.toAddress('earbuds')).resolves.toBeDefined();
  await vi.advanceTimersByTimeAsync(4000);
  await connecting;
});

test('a chip that needs longer after a failure is given longer the next time', async () => {
  const phone = new SimulatedPhone();
  const tell = (state: string) => phone.emit('plumage_qualcomm/state', { state });
  let connecting: ReturnType<typeof setTimeout> | undefined;
  phone.serve('plumage_qualcomm/method', {
    disconnect: () => clearTimeout(connecting),
    connect() {
      tell('connectFailed');
      connecting = setTimeout(tell, 5000, 'connectSuccess');
    },
  });
  connectHost(phone);
  const first = expect(QualcommConnection.toAddress('earbuds')).rejects.toThrow();
  await vi.advanceTimersByTimeAsync(3000);
  await first;
  const second = expect(QualcommConnection.toAddress('earbuds')).resolves.toBeDefined();
  await vi.advanceTimersByTimeAsync(6000);
  await second;
});
