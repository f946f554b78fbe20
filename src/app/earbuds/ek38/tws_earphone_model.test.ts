import { beforeEach, expect, test, vi } from 'vitest';
import { Ek38Earbuds } from '../../../../simulator/accessories/ek38/ek38_earbuds';
import { serveClassicBluetooth } from '../../../../simulator/phone/classic_bluetooth';
import { SimulatedPhone } from '../../../../simulator/phone/simulated_phone';
import { memoryTexts, type TextStore } from '../../../../simulator/phone/storage';
import { connectHost } from '../../../plugins/channel';
import { NewUpgradeRepository } from '../../web/new_upgrade_repository';
import { TwsRepository } from '../../web/tws_repository';
import { checkEarbudsUpdate } from '../check_earbuds_update';
import { chooseVoice } from '../voice/choose_voice';
import './tws_earphone_link'; // at hand, so that its loading takes no time
import { TwsEarphoneModel } from './tws_earphone_model';

const MODE = 2;
const BATTERIES = 3;
const GESTURES = 5;
const VOICE = 9;
const VOLUME = 13;

let phone: SimulatedPhone;
let pair: ReturnType<typeof serveClassicBluetooth>['pair'];
let earbuds: Ek38Earbuds;
/** Another pair, which is bonded too and lies in a drawer. */
let second: Ek38Earbuds;
let model: TwsEarphoneModel;
/** What phone and earbuds keep when the phone is switched off. */
let texts: TextStore;

/** Switches a phone on, with the earbuds beside it, and waits until they are read. */
async function start() {
  phone = new SimulatedPhone({}, texts);
  connectHost(phone);
  earbuds = new Ek38Earbuds(texts);
  second = new Ek38Earbuds(undefined, 'second');
  second.inReach.next(false);
  ({ pair } = serveClassicBluetooth(phone, [earbuds, second]));
  model = new TwsEarphoneModel();
  await vi.advanceTimersByTimeAsync(4000);
}

beforeEach(async () => {
  vi.useFakeTimers();
  texts = memoryTexts();
  await start();
});

test('earbuds that are already connected are read at start', () => {
  expect(model).toMatchObject({
    state: 'CONNECTED',
    connectedDevice: { name: 'Varnel Kite Tonelet', address: earbuds.address },
    deviceBean: {
      version: 'EK38211115V0',
      leftBattery: 80,
      rightBattery: 70,
      boxBattery: 90,
      appearanceMode: 1,
      processMode: 0,
      voiceMode: 0,
      insertEarCheckEnable: 1,
      voiceIndex: 1,
      voiceVolume: 8,
      clickEvents: [0, 0, 1, 2, 3, 4, 8, 8, 6, 6, 7, 7],
    },
  });
});

const newCodes = [255, 0, 2, 1, 8, 8, 255, 8, 6, 255, 7, 255];
const changes = [
  ['processMode', 1, () => model.changeProcessMode(1)],
  ['voiceMode', 1, () => model.changeVoiceMode(1)],
  ['insertEarCheckEnable', 0, () => model.changeCheckInsert(0)],
  ['voiceIndex', 3, () => model.changeVoiceIndex(3)],
  ['voiceVolume', 16, () => model.changeVoiceVolume(16, () => {})],
  ['clickEvents', newCodes, () => model.changeClickEvent(newCodes)],
] as const;

test.each(changes)(
  '%s: a change reaches the earbuds and stays there',
  async (field, value, change) => {
    change();
    Object.assign(model.deviceBean, { [field]: value });
    await vi.advanceTimersByTimeAsync(600);
    expect(model.deviceBean[field]).toEqual(value);
    await start();
    expect(model.deviceBean[field]).toEqual(value);
  },
);

test.each(changes)('%s: a refused change jumps back', async (field, value, change) => {
  const old = model.deviceBean[field];
  const redrawn = vi.fn();
  earbuds.refusesNext = true;
  change();
  Object.assign(model.deviceBean, { [field]: value });
  model.addListener(redrawn);
  await vi.advanceTimersByTimeAsync(600);
  expect(model.deviceBean[field]).toEqual(old);
  expect(redrawn).toHaveBeenCalled();
});

test('a change leaves at once when none is on its way', async () => {
  const receive = vi.spyOn(earbuds, 'receive');
  model.changeProcessMode(1);
  await vi.advanceTimersByTimeAsync(0);
  expect(receive.mock.calls).toEqual([[Uint8Array.of(6, 9, 0x40, 0, 2, 1)]]);
});

test('after quick changes the record shows what the earbuds hold', async () => {
  for (const mode of [1, 0, 1]) {
    model.changeProcessMode(mode);
    model.deviceBean.processMode = mode;
  }
  await vi.advanceTimersByTimeAsync(150);
  earbuds.refusesNext = true;
  await vi.advanceTimersByTimeAsync(600);
  expect(earbuds.read(MODE)).toEqual([0]);
  expect(model.deviceBean.processMode).toBe(0);
});

test('the last of several quick volumes is sent', async () => {
  const answer = vi.fn();
  for (const volume of [3, 4, 5]) {
    model.changeVoiceVolume(volume, answer);
    await vi.advanceTimersByTimeAsync(100);
  }
  await vi.advanceTimersByTimeAsync(600);
  expect(model.deviceBean.voiceVolume).toBe(5);
  expect(earbuds.read(VOLUME)).toEqual([5]);
  expect(answer.mock.calls).toEqual([[true]]);
});

test('a mode changed on the earbuds is shown and disturbs no change on its way', async () => {
  model.changeVoiceMode(1);
  model.deviceBean.voiceMode = 1;
  earbuds.changeMode(1);
  await vi.advanceTimersByTimeAsync(200);
  expect(model.deviceBean).toMatchObject({ processMode: 1, voiceMode: 1 });
});

test.each([
  [[]],
  [[5, 9, 0, 0, 2]],
  [[6, 9, 0, 0, 10, 5]],
  [[6, 9, 0, 1, 2, 1]],
  [[0x86, 8, 0, 0, 2, 1]],
  [[6, 9, 0, 0, 2, 1]],
  [[6, 9, 8, 0, 2, 1]],
  [[6, 9, 0x80, 0, 2, 1]],
  [[6, 9, 0x80, 0, 6, 1]],
  [[255, 255, 255, 255, 255, 255, 255]],
])('the frame %j out of turn changes nothing', async (frame) => {
  const before = { ...model.deviceBean };
  earbuds.frames.next(Uint8Array.from(frame));
  expect(model.deviceBean).toEqual(before);
  model.changeProcessMode(1);
  await vi.advanceTimersByTimeAsync(200);
  expect(model.deviceBean.processMode).toBe(1);
});

test('values that are garbled or miss a part leave the rest readable', async () => {
  earbuds.write(1, [0x45, 0xff, 0xfe]);
  earbuds.write(BATTERIES, [90]);
  earbuds.inReach.next(false);
  earbuds.inReach.next(true);
  await vi.advanceTimersByTimeAsync(4000);
  expect(model.deviceBean).toMatchObject({
    version: 'E\ufffd\ufffd',
    boxBattery: 255,
    processMode: 0,
  });
});

test('gestures that arrive in two pieces are known at once, and all of them', async () => {
  earbuds.answers([0, GESTURES], (own) => [own.subarray(0, 8), own.subarray(8)]);
  earbuds.inReach.next(false);
  earbuds.inReach.next(true);
  await vi.advanceTimersByTimeAsync(4000);
  expect(model.deviceBean.clickEvents).toEqual([0, 0, 1, 2, 3, 4, 8, 8, 6, 6, 7, 7]);
});

test.each<[string, (own: Uint8Array) => number[][], number, number]>([
  ['to a query, which comes late', (own) => [[6, 9, 0, 0, MODE, 0], [...own]], 200, 1],
  ['to another change', (own) => [[6, 9, 8, 0, VOICE, 1], [...own]], 200, 1],
  ['that is lost', () => [], 14_000, 1],
  ['that is cut off', (own) => [[...own.subarray(0, 5)]], 14_000, 1],
])('no change is decided by an answer %s', async (_, reply, time, mode) => {
  earbuds.answers([0x40, MODE], reply);
  model.changeProcessMode(1);
  await vi.advanceTimersByTimeAsync(time);
  expect([earbuds.read(MODE), model.deviceBean.processMode]).toEqual([[mode], mode]);
  model.changeProcessMode(0);
  await vi.advanceTimersByTimeAsync(200);
  expect([earbuds.read(MODE), model.deviceBean.processMode]).toEqual([[0], 0]);
});

test('earbuds whose name the phone no longer knows have left all the same', () => {
  const { address } = earbuds;
  phone.emit('bluetooth_serial/deviceState', { name: null, address, isConnected: false });
  expect(model.state).toBe('DISCONNECTED');
});

test('a mode that arrives together with an answer is told apart from it', async () => {
  earbuds.answers([0, 1], (own) => [[...own, 0x86, 9, 0, 0, MODE, 1]]);
  earbuds.restart(500);
  await vi.advanceTimersByTimeAsync(2600);
  expect(model.deviceBean).toMatchObject({ version: 'EK38211115V0', processMode: 1 });
});

test('answers that begin as the report of a mode does are answers', async () => {
  const flagged = (own: Uint8Array) => [own.with(0, 0x86)];
  earbuds.answers([0, MODE], flagged);
  earbuds.answers([0x40, MODE], flagged);
  earbuds.inReach.next(false);
  earbuds.inReach.next(true);
  await vi.advanceTimersByTimeAsync(4000);
  expect(model.deviceBean).toMatchObject({ processMode: 0, voiceVolume: 8 });
  model.changeProcessMode(1);
  await vi.advanceTimersByTimeAsync(200);
  expect(model.deviceBean.processMode).toBe(1);
  await vi.advanceTimersByTimeAsync(14_000);
  expect(model.deviceBean.processMode).toBe(1);
});

test('earbuds that answer nothing during an update are not connected anew before its end', async () => {
  model.setOtaState('UPDATING');
  earbuds.silent = true;
  model.changeProcessMode(1);
  const invoke = vi.spyOn(phone, 'invoke');
  await vi.advanceTimersByTimeAsync(60_000);
  expect(invoke.mock.calls.filter(([, method]) => method === 'connect')).toEqual([]);
  earbuds.silent = false;
  earbuds.write(BATTERIES, [50, 50, 50]);
  model.setOtaState('ERROR');
  model.changeProcessMode(1);
  await vi.advanceTimersByTimeAsync(3000);
  expect([earbuds.read(MODE), model.deviceBean.boxBattery]).toEqual([[1], 50]);
});

test('earbuds that were silent while connecting are read once they speak', async () => {
  earbuds.silent = true;
  earbuds.inReach.next(false);
  earbuds.inReach.next(true);
  model.changeProcessMode(1);
  await vi.advanceTimersByTimeAsync(8000);
  earbuds.silent = false;
  await vi.advanceTimersByTimeAsync(7000);
  expect(model.deviceBean).toMatchObject({ version: 'EK38211115V0', voiceVolume: 8 });
});

test('a mode that is chosen before the earbuds have told theirs is sent as soon as it can', async () => {
  earbuds.inReach.next(false);
  earbuds.inReach.next(true);
  const shown: number[] = [];
  model.addListener(() => shown.push(model.deviceBean.processMode));
  model.changeProcessMode(1);
  await vi.advanceTimersByTimeAsync(0);
  expect(shown).toEqual([1]);
  await vi.advanceTimersByTimeAsync(2010);
  expect(earbuds.read(MODE)).toEqual([1]);
  await vi.advanceTimersByTimeAsync(2000);
  expect(model.deviceBean).toMatchObject({ processMode: 1, voiceMode: 0 });
});

test('a mode that is chosen right before the phone tells the connection again is kept', async () => {
  earbuds.inReach.next(false);
  earbuds.inReach.next(true);
  await vi.advanceTimersByTimeAsync(500);
  model.changeProcessMode(1);
  const { name, address } = earbuds;
  phone.emit('bluetooth_serial/deviceState', { name, address, isConnected: true });
  await vi.advanceTimersByTimeAsync(4000);
  expect(earbuds.read(MODE)).toEqual([1]);
});

test('a new voice is chosen however long its earbuds take to start anew, and on no others', async () => {
  earbuds.inReach.next(false);
  second.inReach.next(true);
  chooseVoice(4, model, earbuds.address);
  await vi.advanceTimersByTimeAsync(17_000);
  expect([earbuds.read(VOICE), second.read(VOICE)]).toEqual([[1], [1]]);
  earbuds.inReach.next(true);
  await vi.advanceTimersByTimeAsync(9000);
  expect([earbuds.read(VOICE), second.read(VOICE)]).toEqual([[4], [1]]);
  expect(model.deviceBean.voiceIndex).toBe(4);
});

test('voices are on offer only for the firmware that they suit', async () => {
  const voices = { SoundList: [{ SoundType: 4 }] };
  const ask = vi.spyOn(TwsRepository, 'twsSoundList').mockResolvedValueOnce(voices);
  ask.mockRejectedValue(new Error('Out of reach'));
  await model.getTwsSoundList();
  await model.getTwsSoundList();
  expect(model.soundList).toEqual(voices);
  earbuds.inReach.next(false);
  expect([await model.getTwsSoundList(), model.soundList]).toEqual([false, voices]);
  model.deviceBean.version = 'EK38220608V0';
  expect([await model.getTwsSoundList(), model.soundList]).toEqual([false, undefined]);
});

test('earbuds that go in the middle of a change are forgotten, and read again when back', async () => {
  earbuds.silent = true;
  model.changeProcessMode(1);
  model.deviceBean.processMode = 1;
  await vi.advanceTimersByTimeAsync(10_000);
  earbuds.inReach.next(false);
  expect(model).toMatchObject({
    state: 'DISCONNECTED',
    connectedDevice: undefined,
    deviceBean: { version: '', processMode: -1, clickEvents: undefined },
  });
  model.changeProcessMode(1);

  earbuds.silent = false;
  earbuds.inReach.next(true);
  await vi.advanceTimersByTimeAsync(4000);
  expect(model).toMatchObject({ state: 'CONNECTED', deviceBean: { processMode: 0 } });
  model.changeProcessMode(1);
  await vi.advanceTimersByTimeAsync(200);
  expect(earbuds.read(MODE)).toEqual([1]);
});

test('earbuds that go before their connection is open stay gone', async () => {
  earbuds.inReach.next(false);
  earbuds.inReach.next(true);
  await vi.advanceTimersByTimeAsync(1000);
  earbuds.inReach.next(false);
  await vi.advanceTimersByTimeAsync(4000);
  expect(model).toMatchObject({ state: 'DISCONNECTED', deviceBean: { version: '' } });
});

test('of two pairs, the one that came last is shown, and the other when it leaves', async () => {
  model.hasNewFirmware = true;
  second.inReach.next(true);
  expect(model).toMatchObject({
    state: 'CONNECTED',
    connectedDevice: { address: second.address },
    deviceBean: { version: '' },
    hasNewFirmware: false,
  });
  model.changeProcessMode(1);
  await vi.advanceTimersByTimeAsync(4000);
  expect([earbuds.read(MODE), second.read(MODE)]).toEqual([[0], [1]]);

  second.inReach.next(false);
  expect(model).toMatchObject({
    state: 'CONNECTED',
    connectedDevice: { address: earbuds.address },
  });
  await vi.advanceTimersByTimeAsync(4000);
  expect(model.deviceBean).toMatchObject({ version: 'EK38211115V0', processMode: 0 });
});

test('a search ends neither with another pair’s leaving nor with an older attempt', async () => {
  pair(earbuds.address, false);
  model.scan();
  await vi.advanceTimersByTimeAsync(3000);
  earbuds.silent = true;
  void model.connect();
  await vi.advanceTimersByTimeAsync(500);
  model.stopScan();
  earbuds.inReach.next(false);
  model.scan();
  phone.emit('bluetooth_serial/deviceState', {
    name: second.name,
    address: second.address,
    isConnected: false,
  });
  await vi.advanceTimersByTimeAsync(5000);
  expect(model.state).toBe('SCANING');
});

test('switching Bluetooth off disconnects', async () => {
  phone.change({ bluetooth: false });
  expect(model).toMatchObject({ state: 'DISCONNECTED', connectedDevice: undefined });
  phone.change({ bluetooth: true });
  await vi.advanceTimersByTimeAsync(4000);
  expect(model).toMatchObject({ state: 'CONNECTED', deviceBean: { processMode: 0 } });
});

test('new earbuds are found whenever they come, paired and read', async () => {
  pair(earbuds.address, false);
  expect(model.state).toBe('DISCONNECTED');
  model.connect();
  expect(model.state).toBe('DISCONNECTED');

  earbuds.inReach.next(false);
  model.scan();
  await vi.advanceTimersByTimeAsync(30_000);
  expect(model.state).toBe('SCANING');
  earbuds.inReach.next(true);
  await vi.advanceTimersByTimeAsync(3000);
  expect(model).toMatchObject({ state: 'SCANEND', scanDevice: { address: earbuds.address } });
  model.connect();
  expect(model.state).toBe('CONNECTING');
  await vi.advanceTimersByTimeAsync(6000);
  expect(model).toMatchObject({ state: 'CONNECTED', deviceBean: { version: 'EK38211115V0' } });
});

test('earbuds that are found but go silent end as disconnected', async () => {
  pair(earbuds.address, false);
  model.scan();
  await vi.advanceTimersByTimeAsync(3000);
  earbuds.silent = true;
  model.connect();
  await vi.advanceTimersByTimeAsync(6000);
  expect(model).toMatchObject({ state: 'DISCONNECTED', connectedDevice: undefined });
});

test.each([
  [
    'earbuds that have gone',
    [false],
    'ERROR',
    { state: 'DISCONNECTED', deviceBean: { version: '' } },
  ],
  ['earbuds that went and came back', [false, true], 'ERROR', { deviceBean: { boxBattery: 50 } }],
  ['a failure', [], 'ERROR', { state: 'CONNECTED', deviceBean: { boxBattery: 90 } }],
  ['a success', [], 'SUCCESS', { state: 'CONNECTED', deviceBean: { boxBattery: 50 } }],
] as const)('an update with %s ends in the truth', async (_, reach, end, truth) => {
  model.setOtaState('UPDATING');
  earbuds.write(BATTERIES, [50, 50, 50]);
  for (const near of reach) earbuds.inReach.next(near);
  await vi.advanceTimersByTimeAsync(4000);
  expect(model).toMatchObject({ state: 'CONNECTED', deviceBean: { boxBattery: 90 } });
  model.setOtaState(end);
  await vi.advanceTimersByTimeAsync(4000);
  expect(model).toMatchObject(truth);
});

test('a firmware is offered only with an address and a size', async () => {
  const check = vi.spyOn(NewUpgradeRepository, 'checkVersion');
  const answers = [
    { FileUrl: 'https://a', FileSize: 9 },
    { FileUrl: 'https://a', FileSize: 0 },
    { FileUrl: '', FileSize: 9 },
    { FileSize: 9 },
    undefined,
  ];
  const offers = [];
  for (const answer of answers) {
    check.mockResolvedValueOnce(answer);
    await checkEarbudsUpdate(model, { quiet: true });
    offers.push(model.hasNewFirmware);
  }
  expect(offers).toEqual([true, false, false, false, false]);

  check.mockRejectedValueOnce(new Error('no network'));
  model.hasNewFirmware = true;
  await checkEarbudsUpdate(model, { quiet: true });
  expect(model.hasNewFirmware).toBe(true);
});

test('earbuds that answer again after a long time are read, however often the user taps', async () => {
  const commands = [0, 0x40].flatMap((kind) =>
    Array.from({ length: 29 }, (_, cell) => [kind, cell]),
  );
  for (const command of commands)
    earbuds.answers(command, () => [], { times: Number.POSITIVE_INFINITY });
  void model.changeProcessMode(1);
  await vi.advanceTimersByTimeAsync(310_000);
  for (const command of commands) earbuds.answers(command, () => [], { times: 0 });
  for (let tap = 0; tap < 20; tap++) {
    void model.changeProcessMode(1);
    await vi.advanceTimersByTimeAsync(3000);
  }
  expect([model.deviceBean.processMode, ...earbuds.read(MODE)]).toEqual([1, 1]);
});
