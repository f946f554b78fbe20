import { beforeEach, expect, test, vi } from 'vitest';
import { padTypes } from '../../../simulator/accessories/partner_pads/pad_types';
import { PartnerPad } from '../../../simulator/accessories/partner_pads/partner_pad';
import { serveBluetoothLe } from '../../../simulator/phone/bluetooth_le';
import { createPhone } from '../../../simulator/phone/create_phone';
import { frameOf } from '../../app/bluetooth/packets';
import { SpUtil } from '../../app/kit/sp_util';
import { BleDevice } from '../../plugins/bluetooth_le/bluetooth_le';
import { connectHost } from '../../plugins/channel';
import { GamepadBleModel } from '../gamepad_ble_model';
import { GamepadSet30 } from '../record/gamepad_set30';
import './pad'; // or it would come late
import type { Pad } from './pad';
import { Command } from './pad_frames';

const pass = (time: number) => vi.advanceTimersByTimeAsync(time);

let made = 0;
/** What the pad gets, each frame with the time that has passed since the one before. */
let frames: { frame: number[]; after: number }[];

/** A pad that is connected and has been read. */
async function connect(model = 'GP72', change: Partial<(typeof padTypes)[number]> = {}) {
  const type = padTypes.find(({ name }) => name.includes(model));
  if (!type) throw new Error('No such pad');
  const accessory = new PartnerPad({ ...type, ...change }, `72:0${made++}`);
  const phone = createPhone();
  connectHost(phone);
  await SpUtil.getInstance();
  serveBluetoothLe(phone, [accessory]);
  const ble = new GamepadBleModel();
  const device = new BleDevice(accessory.address);
  device.lastAdvertisedName = accessory.name;
  await ble.connect(device);
  await pass(1000);
  const receive = accessory.receive.bind(accessory);
  let last = Date.now();
  frames = [];
  vi.spyOn(accessory, 'receive').mockImplementation((frame) => {
    frames.push({ frame: [...frame], after: Date.now() - last });
    last = Date.now();
    receive(frame);
  });
  return { accessory, pad: ble.pad as Pad };
}

/** What the pad holds, with another stick turned. */
const turned = (pad: Pad, stickTurn: number) => {
  const set = new GamepadSet30(pad.record);
  set.pa.stickTurn = stickTurn;
  return set;
};
const turnIn = (record: readonly number[]) => record[15];

beforeEach(() => void vi.useFakeTimers());

test.each([
  ['GP71', '144', '49', 10, 14],
  ['GP72', '144', '53', 4, 20],
  ['GP72', '144', '55', 3, 15],
  ['GP71', '240', '49', 17, 6],
  ['GP72', '240', '52', 6, 30],
  ['GP72', '240', '55', 4, 44],
])(
  'a %s takes %s bytes with protocol %s in %i packets, the last of %i bytes',
  async (model, recordLength, protocol, count, last) => {
    const { accessory, pad } = await connect(model, { recordLength, protocol });
    await pad.writeDeviceConfig(turned(pad, 2));
    expect([frames.length, frames.at(-1)?.frame.length]).toEqual([count, last]);
    expect(turnIn(accessory.held.record)).toBe(2);
    accessory.restart();
    expect(turnIn(accessory.held.record)).toBe(0);
  },
);

test('an applied configuration outlives the pad, though the page has gone', async () => {
  const { accessory, pad } = await connect();
  const applied = pad.apply(turned(pad, 2));
  await pass(1000);
  expect(turnIn(await applied)).toBe(2);
  const steps = frames.map(({ frame: [, , command], after }) => [command, after >= 200]);
  expect(steps.slice(3)).toEqual([
    [Command.writeRecord, false],
    [Command.commit, true],
    [Command.readRecord, true],
  ]);
  accessory.restart();
  expect(turnIn(accessory.held.record)).toBe(2);
});

test('of quick changes the newest is sent, as it stands when its turn comes', async () => {
  const { accessory, pad } = await connect();
  const set = turned(pad, 0);
  const writes = [1, 2, 16, 32].map((turn) => {
    set.pa.stickTurn = turn;
    return pad.writeDeviceConfig(set);
  });
  await Promise.all(writes);
  expect([turnIn(accessory.held.record), frames.length <= 8]).toEqual([32, true]);
});

test('a macro has pauses between its packets, and nothing comes between them', async () => {
  const { pad } = await connect();
  const macro = pad.alone(() => pad.sendInPackets(Command.writeMacro, Array(134).fill(1), 4));
  const write = pad.writeDeviceConfig(turned(pad, 1));
  await pass(100);
  await Promise.all([macro, write]);
  expect(
    frames.slice(0, 4).map(({ frame: [, length, command], after }) => [command, length, after]),
  ).toEqual([
    [Command.writeMacro, 72, 0],
    [Command.writeMacro, 72, 4],
    [Command.writeMacro, 5, 4],
    [Command.writeRecord, 72, 4],
  ]);
});

/** Takes the data out of an answer. */
const bare = ([, , command = 0]: Uint8Array) => [frameOf(command)];

test.each<[string, (accessory: PartnerPad) => void, isTaken: boolean]>([
  ['doubles its answer', (pad) => pad.answers([Command.writeRecord], (own) => [own, own]), true],
  ['answers without data', (pad) => pad.answers([Command.writeRecord], bare), true],
  ['keeps it and answers without data', (pad) => pad.answers([Command.commit], bare), true],
  ['loses a packet of its record', (pad) => pad.answers([Command.readRecord], () => []), true],
  ['does not answer', (pad) => pad.answers([Command.writeRecord], () => []), false],
  ['does not keep it', (pad) => pad.answers([Command.commit], () => []), false],
  ['goes in the middle', (pad) => setTimeout(() => pad.restart(), 100), false],
  ['cannot be reached', (pad) => Object.assign(pad, { failsWrites: true }), false],
])('who applies a configuration learns that the pad %s', async (_, disturb, isTaken) => {
  const { accessory, pad } = await connect();
  disturb(accessory);
  const applied = Promise.allSettled([pad.apply(turned(pad, 2))]);
  await pass(6000);
  expect((await applied)[0].status).toBe(isTaken ? 'fulfilled' : 'rejected');
  // What it tells then is true.
  if (!pad.closed && !accessory.failsWrites) expect(pad.record).toEqual(accessory.held.record);
  // The next one isn't held up.
  const next = Promise.allSettled([pad.apply(turned(pad, 1))]);
  await pass(1000);
  expect((await next)[0].status).toBe(
    pad.closed || accessory.failsWrites ? 'rejected' : 'fulfilled',
  );
});

test.each([
  [0.3, 2],
  [20, 2],
  [100, 0],
])('a pad that takes nothing for %d s gets a configuration later, or never', async (time, turn) => {
  const { accessory, pad } = await connect();
  accessory.failsWrites = true;
  pad.apply(turned(pad, 2)).catch(() => {});
  await pass(time * 1000);
  accessory.failsWrites = false;
  await pass(60_000);
  expect([accessory.held.record, pad.record].map(turnIn)).toEqual([turn, turn]);
});

test('nothing is written to a pad whose configuration is not known, or has another form', async () => {
  const other = (await connect()).pad;
  const { accessory, pad } = await connect('GP72', { recordLength: '144' });
  const { record } = accessory.held;
  await expect(pad.writeDeviceConfig(turned(other, 1))).rejects.toThrow();
  expect(accessory.held.record).toBe(record);
});
