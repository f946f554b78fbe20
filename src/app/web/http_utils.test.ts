import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import type { Condition } from '../../../simulator/backends/switches';
import { createPhone } from '../../../simulator/phone/create_phone';
import type { SimulatedPhone } from '../../../simulator/phone/simulated_phone';
import { connectHost } from '../../plugins/channel';
import { http } from '../../plugins/http/http';
import { files } from '../../plugins/phone/files';
import { HttpUtils } from './http_utils';
import { NetApi } from './net_api';
import { NewUpgradeRepository } from './new_upgrade_repository';

const HOST = 'https://files.kitehangar.example';
const PACKAGE = `${HOST}/updates/kite_hangar.apk`;
const PATH = '/documents/firmwares/kite_hangar.apk';

let phone: SimulatedPhone;

// Loading takes real time, which a test with a stopped clock would not wait for.
beforeAll(() =>
  Promise.all([import('../../../simulator/backends/backends'), import('./encrypt_util')]),
);

beforeEach(() => {
  vi.useFakeTimers();
  phone = createPhone();
  connectHost(phone);
});

afterEach(() => vi.useRealTimers());

function switchAllTo(condition: Condition) {
  const switches = { signedConfiguration: condition, gameSearch: condition, files: condition };
  phone.texts.setItem('phone/services', JSON.stringify(switches));
}

/** What a promise comes to within this time. */
async function within(time: number, promise: Promise<unknown>) {
  let outcome: unknown = 'pending';
  void promise.then((value) => {
    outcome = value;
  });
  await vi.advanceTimersByTimeAsync(time);
  return outcome;
}

test('a download reports its progress and stands at its path once it is whole', async () => {
  const reports: [number, number][] = [];
  const download = () =>
    HttpUtils.downloadFirmware(PACKAGE, PATH, (...report) => reports.push(report));
  const running = download();
  expect(await within(100, running)).toBe('pending');
  expect(await files.exists(PATH)).toBe(false);
  expect(await within(2000, running)).toBe(true);
  const length = await files.length(PATH);
  expect(reports.length).toBeGreaterThan(3);
  expect(reports.at(-1)).toEqual([length, length]);

  switchAllTo('unannounced');
  expect(await within(2000, download())).toBe(true);
  expect(reports.at(-1)).toEqual([length, -1]);
});

test('what cannot become the whole file is refused and leaves the old one', async () => {
  await files.writeText(PATH, 'old');
  const downloads: [url: string, path: string][] = [
    [`${HOST}/missing.zip`, PATH],
    ['kite_hangar.apk', PATH],
    ['data:text/plain,new', PATH],
    ['', PATH],
    [`${HOST}/`, '/documents/firmwares/'],
    [`${HOST}/.`, '/documents/firmwares/.'],
    [`${HOST}/..`, '/documents/firmwares/..'],
  ];
  for (const [url, path] of downloads)
    expect(await within(50, HttpUtils.downloadFirmware(url, path)), url).toBe(false);

  const cancelling = new AbortController();
  const cancelled = http.download(PACKAGE, PATH, undefined, cancelling.signal);
  expect(await within(50, cancelled)).toBe('pending');
  cancelling.abort();
  expect(await within(0, cancelled)).toBe(false);

  const interrupted = HttpUtils.downloadFirmware(PACKAGE, PATH);
  expect(await within(50, interrupted)).toBe('pending');
  phone.change({ network: 'none' });
  expect(await within(50, interrupted)).toBe(false);
  expect(await within(50, HttpUtils.downloadFirmware(PACKAGE, PATH))).toBe(false);
  expect(await files.readText(PATH)).toBe('old');
});

test.each<[Condition, checked: unknown, searched: unknown, downloaded: boolean]>([
  ['works', undefined, 0, true],
  ['slow', undefined, 'receiveTimeout', true],
  ['silent', 'receiveTimeout', 'receiveTimeout', false],
  ['broken', 'connection', 'connection', false],
  ['away', 'connection', 'connection', false],
  ['damaged', 'other', 'other', true],
  ['refuses', 'other', -1001, false],
])('a service in the condition "%s" lets nobody wait for ever', async (condition, ...outcomes) => {
  switchAllTo(condition);
  const check = NewUpgradeRepository.checkVersion('', 'target without an update').catch(
    (error) => error.type,
  );
  const search = new Promise((tell) => {
    NetApi.searchGameFromServer('kite', (error) => tell(error.type)).then(
      ({ Code }) => tell(Code),
      () => {},
    );
  });
  const download = HttpUtils.downloadFirmware(PACKAGE, PATH);
  expect(await within(46_000, Promise.all([check, search, download]))).toEqual(outcomes);
  expect(await files.exists(PATH)).toBe(outcomes[2]);
});

test('a path takes its parts from the data', async () => {
  const send = vi.spyOn(http, 'send').mockRejectedValue(new Error('offline'));
  await HttpUtils.request('/games/:id/x', {
    method: 'POST',
    data: { id: '$&7', no: '1' },
    onError() {},
  });
  expect(send.mock.lastCall?.[0]).toMatchObject({
    url: expect.stringMatching(/\/games\/\$&7\/x$/),
    body: '{"id":"$&7","no":"1"}',
  });
  send.mockRestore();
});
