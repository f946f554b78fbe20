import { beforeEach, expect, test } from 'vitest';
import { coolerFrame, Group } from './cooler_frames';
import { RequestManage } from './request_manage';

const fanMode = coolerFrame(Group.fanMode, 16, 0);
const temperature = coolerFrame(Group.temperature, 0, 0);
const protection = coolerFrame(Group.temperature, 40, 250);
const version = coolerFrame(Group.firmware, 48, 0);

let written: number[][];
let heard: string[];
let requests: RequestManage;

const add = (name: string, bytes: number[]) =>
  requests.addCommand(bytes, (reply) => heard.push(`${name} ${reply[4]}`));
const reply = ([, group = 0, operation = 0]: number[], value: number) =>
  requests.response(Uint8Array.of(5, group, operation, 0, value));

beforeEach(() => {
  written = [];
  heard = [];
  requests = new RequestManage();
  requests.open((bytes) => written.push(bytes));
});

test('each reply lets the next command out, even when its taker fails', () => {
  add('mode', fanMode);
  requests.addCommand(temperature, () => {
    throw new Error('unreadable');
  });
  add('version', version);
  requests.request();
  expect(written).toEqual([fanMode]);
  requests.response(new Uint8Array());
  expect(written).toEqual([fanMode]);
  reply(fanMode, 1);
  reply(temperature, 2);
  expect(written).toEqual([fanMode, temperature, version]);
  reply(version, 3);
  reply(version, 4);
  expect(written).toHaveLength(3);
  expect(heard.slice(0, 2)).toEqual(['mode 1', 'version 3']);
});

test('replies find their commands when several are on their way', () => {
  add('first poll', temperature);
  requests.request();
  add('protection', protection);
  requests.request();
  add('second poll', temperature);
  requests.request();
  add('version', version);
  requests.request();
  for (const [command, value] of [
    [temperature, 1],
    [temperature, 2],
    [protection, 3],
    [coolerFrame(Group.light, 24), 4], // nothing of its group was asked
  ] as const)
    reply(command, value);
  expect(heard).toEqual(['second poll 1', 'first poll 2', 'protection 3', 'version 4']);
});

test('nothing of an ended connection is written or answered in the next', () => {
  add('mode', fanMode);
  requests.request();
  add('version', version);
  requests.close();
  reply(fanMode, 1);
  requests.open((bytes) => written.push(bytes));
  expect([written, heard]).toEqual([[fanMode], []]);
});

test('commands wait for the way to the cooler, and keep their order', () => {
  requests.close();
  add('mode', fanMode);
  requests.request();
  add('version', version);
  requests.request();
  expect(written).toEqual([]);
  requests.open((bytes) => written.push(bytes));
  reply(fanMode, 1);
  expect(written).toEqual([fanMode, version]);
});
