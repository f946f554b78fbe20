import { beforeEach, expect, test, vi } from 'vitest';
import { GattRequestManager } from './gatt_request_manager';

const REPLY = Uint8Array.of(6, 9, 8, 0, 2, 0);
let requests: GattRequestManager;
let log: string[];

beforeEach(() => {
  vi.useFakeTimers();
  requests = new GattRequestManager();
  log = [];
});

const command = (name: string) => ({
  send: () => void log.push(`${name} sent`),
  onResponse: () => void log.push(`${name} answered`),
});

test('one command is on the air, the next follows 100 ms after its reply', () => {
  for (const name of ['a', 'b', 'c']) requests.addRequest(command(name));
  expect(log).toEqual([]);
  requests.startRequest();
  requests.request(command('d'));
  expect(log).toEqual(['a sent']);

  requests.onResponse(REPLY);
  requests.onResponse(REPLY);
  vi.advanceTimersByTime(99);
  expect(log).toEqual(['a sent', 'a answered']);
  vi.advanceTimersByTime(1);
  requests.onResponse(REPLY.subarray(0, 5));
  vi.advanceTimersByTime(100);
  requests.onResponse(REPLY);
  vi.advanceTimersByTime(100);
  expect(log.slice(2)).toEqual(['b sent', 'c sent', 'c answered', 'd sent']);
});

test('neither an unreadable reply nor a failed sending breaks the queue', async () => {
  const unreadable = () => {
    throw new Error('garbled');
  };
  requests.request({ ...command('a'), onResponse: unreadable });
  requests.request({ ...command('b'), send: () => Promise.reject(new Error('closed')) });
  requests.request(command('c'));
  requests.onResponse(REPLY);
  await vi.advanceTimersByTimeAsync(100);
  requests.onResponse(REPLY);
  await vi.advanceTimersByTimeAsync(100);
  expect(log).toEqual(['a sent', 'b answered', 'c sent']);
});

test('a command given in the pause leaves at once, and again at its end if still unanswered', () => {
  requests.request(command('a'));
  requests.onResponse(REPLY);
  vi.advanceTimersByTime(50);
  requests.request(command('b'));
  expect(log).toEqual(['a sent', 'a answered', 'b sent']);
  vi.advanceTimersByTime(50);
  expect(log.slice(2)).toEqual(['b sent', 'b sent']);
});

test('after a clear, a late reply belongs to nobody', () => {
  requests.request(command('a'));
  requests.clear();
  requests.onResponse(REPLY);
  requests.request(command('b'));
  expect(log).toEqual(['a sent', 'b sent']);
});
