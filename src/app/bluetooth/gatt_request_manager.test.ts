import { beforeEach, expect, test, vi } from 'vitest';
import { GattRequestManager } from './gatt_request_manager';

let requests: GattRequestManager;
let log: string[];

beforeEach(() => {
  vi.useFakeTimers();
  log = [];
  requests = new GattRequestManager(() => log.push('all read anew'));
});

/** A command that is answered by a frame with its own letter. */
const command = (name: string, send: () => unknown = () => {}) => ({
  send() {
    log.push(`${name} sent`);
    return send();
  },
  isReply: ([letter]: Uint8Array) => letter === name.charCodeAt(0),
  onResponse: () => void log.push(`${name} answered`),
  onFailure: () => void log.push(`${name} failed`),
});
const reply = (name: string) => requests.onResponse(Uint8Array.of(name.charCodeAt(0)));

test('one command is on the air, the next follows 100 ms after its own reply', () => {
  for (const name of ['a', 'b', 'c']) requests.addRequest(command(name));
  expect(log).toEqual([]);
  requests.startRequest();
  requests.request(command('d'));
  expect(['b', '', 'a', 'a', 'b'].map(reply)).toEqual([false, false, true, false, false]);
  vi.advanceTimersByTime(99);
  expect(log).toEqual(['a sent', 'a answered']);
  vi.advanceTimersByTime(1);
  for (const name of ['b', 'c', 'd']) {
    reply(name);
    vi.advanceTimersByTime(5000);
  }
  expect(log.slice(2)).toEqual(
    ['b', 'c', 'd'].flatMap((name) => [`${name} sent`, `${name} answered`]),
  );
});

test('an unreadable reply lets the next command out', () => {
  const unreadable = () => {
    throw new Error('garbled');
  };
  requests.request({ ...command('a'), onResponse: unreadable });
  requests.request(command('b'));
  reply('a');
  vi.advanceTimersByTime(100);
  expect(log).toEqual(['a sent', 'b sent']);
});

test.each([
  ['goes unanswered', 10_000, undefined],
  ["can't be sent", 0, () => Promise.reject(new Error('closed'))],
])(
  'after a command that %s, all have failed and everything is read anew',
  async (_, time, send) => {
    requests.request(command('a', send));
    requests.request(command('b'));
    await vi.advanceTimersByTimeAsync(time);
    expect(log).toEqual(['a sent', 'a failed', 'b failed', 'all read anew']);
    reply('a');
    requests.request(command('c'));
    reply('c');
    await vi.advanceTimersByTimeAsync(20_000);
    expect(log.slice(4)).toEqual(['c sent', 'c answered']);
  },
);

test('where nothing is read anew, the other commands follow', async () => {
  requests = new GattRequestManager();
  requests.request(command('a', () => Promise.reject(new Error('closed'))));
  requests.request(command('b'));
  requests.request(command('c'));
  await vi.advanceTimersByTimeAsync(10_000);
  reply('c');
  expect(log).toEqual(['a sent', 'a failed', 'b sent', 'b failed', 'c sent', 'c answered']);
});

test('a command given in the pause leaves at once, and only once', () => {
  requests.request(command('a'));
  reply('a');
  vi.advanceTimersByTime(50);
  requests.request(command('b'));
  vi.advanceTimersByTime(50);
  expect(log).toEqual(['a sent', 'a answered', 'b sent']);
});
