import { beforeEach, expect, test, vi } from 'vitest';
import { firstRecord, sealed } from '../../../simulator/accessories/partner_pads/pad_record';
import { padTypes } from '../../../simulator/accessories/partner_pads/pad_types';
import { PartnerPad } from '../../../simulator/accessories/partner_pads/partner_pad';
import { serveBluetoothLe } from '../../../simulator/phone/bluetooth_le';
import { createPhone } from '../../../simulator/phone/create_phone';
import { standardUuid } from '../../../simulator/phone/simulated_link';
import { CacheDeviceManager } from '../../app/bluetooth/cache_device_manager';
import { pause } from '../../app/kit/pause';
import { SpUtil } from '../../app/kit/sp_util';
import { BleDevice } from '../../plugins/bluetooth_le/bluetooth_le';
import { connectHost } from '../../plugins/channel';
import { GamepadBleModel } from '../gamepad_ble_model';
import { GamepadSet30 } from '../record/gamepad_set30';
import type { Device } from './devices';
import { Pad } from './pad';
import { valuesIn } from './pad_frames';
import { RecordReader } from './record_reader';

const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

let made = 0;
let phone: ReturnType<typeof createPhone>;
let gp71: PartnerPad;
let gp72: PartnerPad;
/** Another GP72. */
let twin: PartnerPad;
let model: GamepadBleModel;

beforeEach(async () => {
  vi.useFakeTimers();
  phone = createPhone();
  connectHost(phone);
  await SpUtil.getInstance();
  void SpUtil.putString('devices', '{}');
  [gp71, gp72, twin] = [...padTypes, ...padTypes.slice(-1)].map(
    (type) => new PartnerPad(type, `71:0${made++}`),
  ) as [PartnerPad, PartnerPad, PartnerPad];
  serveBluetoothLe(phone, [gp71, gp72, twin]);
  model = new GamepadBleModel();
});

const connect = ({ address, name }: PartnerPad) => {
  const device = new BleDevice(address);
  device.lastAdvertisedName = name;
  return model.connect(device);
};
/** The frames that a pad gets from now on. */
const framesTo = (accessory: PartnerPad) => {
  const frames: string[] = [];
  const receive = accessory.receive.bind(accessory);
  vi.spyOn(accessory, 'receive').mockImplementation((frame) => {
    frames.push(Buffer.from(frame).toString('hex'));
    receive(frame);
  });
  return frames;
};
const FRAME = [0xa5, 4, 4, 0xad];

async function failWritesFor(seconds: number) {
  gp72.failsWrites = true;
  await pause(seconds * 1000);
  gp72.failsWrites = false;
}

test('a connected pad is asked for all that it tells of itself', async () => {
  const frames = framesTo(gp72);
  await connect(gp72);
  await pass(1);
  expect(frames).toEqual([
    'a5040bb4',
    'a50cef0000000000000000a0',
    'a504d47d',
    'a50404ad',
    'a504d67f',
    'a505fc8026',
  ]);
  expect(model.pad).toMatchObject({
    curDevice: 'devPrismo2Lite',
    zkmVersion: 55,
    devUuid: Buffer.from(gp72.id).toString('hex'),
    firmwareVersion: 'GP72_2.1.4',
    battery: '87%',
    isXinput: true,
    configLength: 240,
    motorSpeedIdx: 51,
  });
  expect(await model.pad?.known).toBe(model.pad?.devUuid);
});

test('a NUL behind the version of a pad’s firmware is no part of it', async () => {
  gp72.memory.change({ version: 'GP72_2.1.4\0' });
  await connect(gp72);
  await pass(1);
  expect(model.pad?.firmwareVersion).toBe('GP72_2.1.4');
});

test.each<[Device, number, packet: number, step: number]>([
  ['devPrismo2', 48, 20, 7],
  ['devPrismo2', 54, 20, 10],
  ['devPrismo2Lite', 49, 48, 6],
  ['devPrismo2Lite', 52, 48, 6],
  ['devPrismo2Lite', 53, 48, 10],
  ['devPrismo2Lite', 54, 72, 10],
])(
  '%s with protocol %i takes packets of %i and steps of %i bytes',
  (device, zkmVersion, ...lengths) => {
    const pad = Object.assign(new Pad(device), { zkmVersion });
    expect([pad.subpackageLength, pad.macrosItemLen]).toEqual(lengths);
  },
);

test('a frame that comes too early waits until the pad can take it', async () => {
  const frames = framesTo(gp71);
  const pad = new Pad('devPrismo2');
  const { address } = gp71;
  const device = new BleDevice(address);
  await device.connect();
  const ends = [pad.open(device), pad.write(FRAME)];
  await pass(1);
  await Promise.all(ends);
  expect(frames[0]).toBe('a50404ad');
});

test('nothing waits for a pad that can never be spoken to', async () => {
  delete gp71.services[standardUuid('0000')]?.[standardUuid('ffe2')];
  const device = new BleDevice(gp71.address);
  await device.connect();
  const pad = new Pad('devPrismo2');
  const ends = [pad.open(device), pad.write(FRAME), pad.known];
  const fails = Promise.allSettled(ends);
  await pass(6);
  expect((await fails).map(({ status }) => status)).toEqual(Array(3).fill('rejected'));
});

test('nothing of one pad is taken for that of the next', async () => {
  await connect(gp72);
  await pass(1);
  const { pad: first } = model;
  model.lookFor('devPrismo2Lite');
  await connect(gp71);
  await pass(0);
  expect([first?.closed, model.curDevice]).toEqual([true, 'devPrismo2']);
  expect(model.pad).toMatchObject({ zkmVersion: 0, devUuid: '', configLength: 0 });
  await expect(first?.write(FRAME)).rejects.toThrow();
  await pass(1);
  expect(model.pad).toMatchObject({ zkmVersion: 49, configLength: 144 });
});

test.each<[string, leave: () => unknown, goesOn: boolean]>([
  ['comes back soon', () => gp72.restart(3000), true],
  ['takes nothing at first when it is back', () => [gp72.restart(3000), failWritesFor(6)], true],
  [
    'comes back soon, though another known one is on',
    () => [CacheDeviceManager.addDevice(twin.name, twin.address), gp72.restart(3000)],
    true,
  ],
  ['stays away for long', () => gp72.restart(30_000), false],
  ['makes room for another', () => [gp72.restart(9000), connect(gp71)], false],
])('whether an editor goes on with a pad that drops and %s', async (_, leave, goesOn) => {
  await connect(gp72);
  await pass(1);
  const pad = model.pad as Pad;
  const { record } = pad;
  const set = new GamepadSet30(record);
  set.pa.stickTurn = 1;
  pad.beginTrial();
  await pad.tryOut(() => pad.writeDeviceConfig(set));
  const told = vi.fn(() => pad.isAway);
  pad.addListener(told);
  leave();
  await pass(40);
  expect(told).toHaveNthReturnedWith(1, true);
  expect(told).toHaveLastReturnedWith(false);
  expect([model.pad === pad, !pad.closed]).toEqual([goesOn, goesOn]);
  expect(gp72.held.record[15]).toBe(goesOn ? 1 : 0);
  // The pad isn't asked for its configuration: it may still tell the former one.
  expect(pad.record).toBe(record);
});

test('another known pad is looked for anew when the edited one stays away', async () => {
  await connect(gp72);
  await pass(1);
  model.pad?.beginTrial();
  gp72.restart(90_000);
  await pass(19);
  const invoke = vi.spyOn(phone, 'invoke');
  await pass(2);
  // Phones may tell only once of those that they have heard.
  expect(invoke.mock.calls.map(([, method]) => method)).toContain('startScan');
});

test('a search that has ended is not taken up again by the sheet that still leaves', async () => {
  model.lookFor('devPrismo2Lite');
  model.endSearch();
  model.lookOn();
  expect(model.scanning).toBe(false);
});

test('what the pad leaves unanswered holds up nothing else, and is asked again', async () => {
  gp72.answers([0x04], () => []);
  gp72.answers([0xd6], (own) => [own.subarray(0, 30)]);
  await connect(gp72);
  await pass(1);
  const { pad } = model;
  expect(pad).toMatchObject({ battery: '', configLength: 0, isXinput: true });
  expect(await pad?.known).not.toBe('');
  await pass(9);
  expect(pad).toMatchObject({ battery: '87%', configLength: 240 });
});

test('a pad that says nothing, or has no version, gets no id', async () => {
  gp72.answers([0xef], () => [], { times: 9 });
  delete gp71.services[standardUuid('180a')];
  for (const accessory of [gp72, gp71]) {
    await connect(accessory);
    await pass(1);
    const known = expect(model.pad?.known).rejects.toThrow();
    await pass(6);
    await known;
  }
});

test.each<[string, (own: Uint8Array) => Uint8Array[], isTaken: boolean]>([
  ['as it is', (own) => [own], true],
  ['with a packet doubled', (own) => [own, own], true],
  ['without its first packet', () => [], false],
])('a record that comes %s', async (_, reply, isTaken) => {
  await connect(gp71);
  await pass(1);
  const { pad } = model;
  const turbo = gp71.rows().find(({ label }) => label === 'Turbo of A on or off');
  gp71.answers([0xd6], reply);
  (turbo as { press(): void }).press();
  await pass(1);
  expect(`${pad?.record}` === `${gp71.held.record}`).toBe(isTaken);
});

test('a report rate outlives the pad, and one that is not sent is told', async () => {
  await connect(gp71);
  await pass(1);
  await model.pad?.writeDpiConfig(2);
  await pass(1);
  gp71.failsWrites = true;
  await expect(model.pad?.writeDpiConfig(1)).rejects.toThrow();
  gp71.failsWrites = false;
  gp71.restart();
  await pass(5);
  expect([model.pad?.dpiLevel, gp71.held.rate]).toEqual([2, 2]);
});

test('a report rate is the chosen one, though the pad tells the former one at first', async () => {
  await connect(gp71);
  await pass(1);
  const pad = model.pad as Pad;
  const shown: number[] = [];
  pad.addListener(() => shown.push(pad.dpiLevel));
  const start = Date.now();
  const slowly = (own: Uint8Array) => [Date.now() - start < 900 ? own.with(4, 0) : own];
  gp71.answers([0xfc], slowly, { times: 9, late: 30 });
  await pad.writeDpiConfig(2);
  await pass(3);
  expect(shown).toEqual([2]);
});

test('a slow pad that was asked twice still owes its configuration once', async () => {
  await connect(gp72);
  await pass(1);
  const pad = model.pad as Pad;
  expect(pad.owed).toBe(0);
  const slowly = (own: Uint8Array) => [own];
  gp72.answers([0xd6], slowly, { times: 2, late: 3000 });
  const known = pad.getDeviceConfig();
  await pass(3.5);
  await known;
  expect(pad.owed).toBe(1);
  await pass(3);
  expect(pad.owed).toBe(0);
});

test('a pad keeps its own vibration and turbo speed, whatever is applied', async () => {
  const [TURN, TURBO_SPEED] = [15, 80];
  for (const [accessory, vibration] of [
    [gp71, 4],
    [gp72, 93],
  ] as const) {
    const { kept } = accessory.memory.value;
    const record = sealed(kept.record.with(TURBO_SPEED, 2).with(vibration, 49));
    accessory.become({ kept: { ...kept, record } });
    await connect(accessory);
    await pass(1);
    const set = new GamepadSet30(kept.record);
    set.pa.stickTurn = 1;
    const applied = model.pad?.apply(set);
    await pass(1);
    await applied;
    const places = [TURN, TURBO_SPEED, vibration];
    expect(places.map((at) => accessory.held.record[at])).toEqual([1, 2, 49]);
  }
});

test('a pad is understood whatever length its frames state', () => {
  expect(valuesIn(Uint8Array.of(0xa5, 20, 4, 87, 0))).toEqual({ battery: '87%' });
  expect(valuesIn(Uint8Array.of(0xa5, 5, 4, 255, 0))).toEqual({ battery: '--' });
  const record = firstRecord(144);
  const packet = Uint8Array.of(0xa4, 0, 0xd6, 1, ...record, 0);
  const reader = new RecordReader();
  expect(reader.take(packet)).toEqual(record);
  // What is left of a packet that got lost brings no record back.
  expect(reader.take(packet.subarray(0, 3))).toBeUndefined();
});
