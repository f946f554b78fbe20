import { beforeEach, expect, test, vi } from 'vitest';
import { coolerFrame, Group } from './cooler_frames';
import { type Reading, RequestManage } from './request_manage';

const version = coolerFrame(Group.firmware, 48, 0);

let written: number[][];
let told: string[];
let requests: RequestManage;

const reading = (name: string, command: number[]): Reading => ({
  command,
  take: (reply) => void told.push(`${name} ${reply[4]}`),
});
const fanMode = reading('fan mode', coolerFrame(Group.fanMode, 16, 0));
const temperature = reading('temperature', coolerFrame(Group.temperature, 0, 0));

const pass = (time: number) => vi.advanceTimersByTimeAsync(time);
async function reply([, group = 0, operation = 0]: number[], value: number, length = 5) {
  requests.response(Uint8Array.of(length, group, operation, 0, value));
  await pass(0);
}
const write = async (bytes: number[]) => written.push(bytes) > 0;

beforeEach(() => {
  vi.useFakeTimers();
  written = [];
  told = [];
  requests = new RequestManage();
  requests.open(write);
});

test('each command waits for its own, whole reply', async () => {
  requests.want(fanMode);
  requests.want(temperature);
  requests.readUnread();
  const answer = requests.ask(version);
  requests.readUnread(); // they are asked for already
  requests.response(new Uint8Array());
  await reply(version, 1);
  await reply(fanMode.command, 2, 6);
  expect([written, told]).toEqual([[fanMode.command], []]);
  await reply(fanMode.command, 3);
  await reply(temperature.command, 4);
  await reply(version, 5);
  expect(written).toEqual([fanMode.command, temperature.command, version]);
  expect([told, (await answer)?.[4]]).toEqual([['fan mode 3', 'temperature 4'], 5]);
});

test('what was not told is asked for again, and all after a lost change or a late reply', async () => {
  const asked = async () => {
    const before = written.length;
    requests.readUnread();
    for (let i = before; i < written.length; i++) await reply(written[i] ?? [], 1);
    return written.slice(before);
  };
  void requests.read(fanMode);
  void requests.read(temperature);
  await reply(fanMode.command, 1);
  await pass(2000);
  expect(await asked()).toEqual([temperature.command]);
  expect(await asked()).toEqual([]);
  void requests.ask(version);
  await pass(2000);
  expect(await asked()).toEqual([fanMode.command, temperature.command]);
  await reply(version, 1);
  expect(await asked()).toEqual([fanMode.command, temperature.command]);
});

test('a reply may bear another operation, until its command has been answered with its own', async () => {
  const change = coolerFrame(Group.fanMode, 0, 4);
  const other = coolerFrame(Group.fanMode, 24);
  void requests.read(fanMode);
  await reply(other, 1);
  requests.readUnread(); // that may have been meant for another command
  await reply(fanMode.command, 2);
  void requests.ask(change);
  await reply(other, 3);
  requests.readUnread(); // and so may that
  await reply(change, 4);
  await reply(fanMode.command, 5);
  expect(told).toEqual(['fan mode 1', 'fan mode 2', 'fan mode 5']);
});

test('a command that is no longer answered with its own operation may be answered with another', async () => {
  void requests.read(fanMode);
  await reply(fanMode.command, 1);
  void requests.read(fanMode);
  await reply(coolerFrame(Group.fanMode, 24), 2);
  await pass(2000);
  void requests.read(fanMode);
  await reply(coolerFrame(Group.fanMode, 24), 3);
  expect(told).toEqual(['fan mode 1', 'fan mode 3']);
});

test('a change may be answered otherwise than a question of the same operation', async () => {
  void requests.read(reading('protection', coolerFrame(Group.temperature, 40, 250)));
  await reply(coolerFrame(Group.temperature, 40), 0);
  void requests
    .ask(coolerFrame(Group.temperature, 40, 255))
    .then((answer) => told.push(`${answer}`));
  await reply(coolerFrame(Group.temperature, 0), 1);
  expect(told).toEqual(['protection 0', '5,6,0,0,1']);
});

test('what the cooler keeps to itself is asked for ever more seldom', async () => {
  requests.want(fanMode);
  for (let round = 1; round <= 40; round++) {
    written = [];
    requests.readUnread();
    if (written.length) told.push(`${round}`);
    await pass(2000);
  }
  expect(told).toEqual(['1', '2', '3', '4', '6', '8', '16', '24', '32', '40']);
});

test('commands wait for the way to the cooler, and end with its connection', async () => {
  requests.close();
  const answers = [requests.ask(version), requests.read(fanMode)];
  expect(written).toEqual([]);
  requests.open(write);
  expect(written).toEqual([version]);
  requests.close();
  expect(await Promise.all(answers)).toEqual([undefined, undefined]);
  await reply(version, 1);
  requests.open(write);
  requests.readUnread();
  expect([written, told]).toEqual([[version], []]);
});
