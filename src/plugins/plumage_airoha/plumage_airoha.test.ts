import { beforeEach, expect, test, vi } from 'vitest';
import { serveAiroha } from '../../../simulator/accessories/ek38/airoha';
import { Ek38Earbuds } from '../../../simulator/accessories/ek38/ek38_earbuds';
import { serveClassicBluetooth } from '../../../simulator/phone/classic_bluetooth';
import { SimulatedPhone } from '../../../simulator/phone/simulated_phone';
import { connectHost } from '../channel';
import { plumageAiroha } from './plumage_airoha';

const VOICE = 9;
let earbuds: Ek38Earbuds;
let phone: SimulatedPhone;

beforeEach(async () => {
  vi.useFakeTimers();
  phone = new SimulatedPhone();
  connectHost(phone);
  earbuds = new Ek38Earbuds();
  serveClassicBluetooth(phone, [earbuds]);
  serveAiroha(phone, [earbuds]);
  for (const name of ['voice.bin', 'voice.nvr'])
    await phone.disk.change(name, () => new TextEncoder().encode('EK38 voice 3\n…'));
});

/** Installs a voice; answers the state and progress of every event, and the error at the end. */
function install(voiceFile = 'voice.bin') {
  const events: string[] = [];
  plumageAiroha.rofs(earbuds.address, voiceFile, 'voice.nvr').subscribe({
    next: ({ state, progress }) => events.push(`${state} ${progress}`),
    error: () => events.push('failed'),
  });
  return events;
}

test('a voice pack is told from the first step on and then held by the earbuds', async () => {
  const events = install();
  expect(await phone.callApp('plumage_airoha', 'anything')).toBe(true);
  await vi.advanceTimersByTimeAsync(10_000);
  expect(events[0]).toBe('ROFS 0');
  expect(events.at(-1)).toBe('SUCCESS 100');
  expect(earbuds.read(VOICE)).toEqual([3]);
});

test.each([
  ['a missing file', 'failed', { file: 'nowhere.bin' }],
  ['earbuds that go away', 'ERROR undefined', { trouble: () => earbuds.inReach.next(false) }],
  [
    'a broken transfer',
    'ERROR undefined',
    { trouble: () => Object.assign(earbuds, { transfers: 'fail' }) },
  ],
])('%s leaves the old voice', async (_, end, { file, trouble = () => {} }: Trouble) => {
  const events = install(file);
  await vi.advanceTimersByTimeAsync(1000);
  trouble();
  await vi.advanceTimersByTimeAsync(10_000);
  expect(events.at(-1)).toBe(end);
  expect(earbuds.read(VOICE)).toEqual([1]);
});

interface Trouble {
  file?: string;
  trouble?: () => unknown;
}
