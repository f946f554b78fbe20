import { beforeEach, expect, test, vi } from 'vitest';
import publications from '../../../simulator/accessories/earbuds/low_energy_publications';
import * as ek44 from '../../../simulator/accessories/ek44/ek44_earbuds';
import * as ek50 from '../../../simulator/accessories/ek50/ek50_earbuds';
import { serveBluetoothLe } from '../../../simulator/phone/bluetooth_le';
import { createPhone } from '../../../simulator/phone/create_phone';
import '../../../simulator/phone/browser_radio'; // at hand, so that its loading takes no time
import type { SimulatedPhone } from '../../../simulator/phone/simulated_phone';
import { BlePlugin, OtaCode } from '../../plugins/bluetooth_le/ble_plugin';
import { connectHost } from '../../plugins/channel';
import { bus } from '../kit/event_bus';
import { SpUtil } from '../kit/sp_util';
import { NewUpgradeRepository } from '../web/new_upgrade_repository';
import './ek44/tws_ek44_earphone_link'; // these too
import { CUSTOM_EQ } from './ek44/tws_ek44_earphone_device';
import { TwsEK44EarphoneModel } from './ek44/tws_ek44_earphone_model';
import './ek50/tws_ek50_earphone_link';
import { TwsEK50EarphoneModel } from './ek50/tws_ek50_earphone_model';

const pass = (milliseconds: number) => vi.advanceTimersByTimeAsync(milliseconds);

let phone: SimulatedPhone;
let plus: ek44.Ek44Earbuds;
let max: ek50.Ek50Earbuds;
let plusModel: TwsEK44EarphoneModel;
let maxModel: TwsEK50EarphoneModel;
const checkVersion = vi.spyOn(NewUpgradeRepository, 'checkVersion');
/** The app keeps what it knows of an accessory by its id, so each one has its own. */
let made = 0;

async function connect(model: TwsEK44EarphoneModel | TwsEK50EarphoneModel) {
  model.scan();
  await pass(1000);
  model.connect();
  await pass(3000);
}

beforeEach(async () => {
  vi.useFakeTimers();
  checkVersion.mockReset().mockResolvedValue(undefined);
  phone = createPhone();
  connectHost(phone);
  await SpUtil.getInstance();
  plus = new ek44.Ek44Earbuds(phone.texts, `44:${made}`);
  max = new ek50.Ek50Earbuds(phone.texts, `50:${made++}`);
  serveBluetoothLe(phone, [plus, max]);
  plusModel = new TwsEK44EarphoneModel();
  maxModel = new TwsEK50EarphoneModel();
  await connect(plusModel);
  await connect(maxModel);
});

test('both families are told apart, connected and read', () => {
  expect(plusModel).toMatchObject({
    state: 'CONNECTED',
    connectedDevice: { address: plus.address, is24G: false, leftBattery: 80, boxBattery: 90 },
    deviceBean: {
      version: '1.0.12',
      leftBattery: 80,
      rightBattery: 70,
      boxBattery: 90,
      processMode: 1,
      processLevel: 0,
      workMode: 0,
      micMode: 0,
      clickEvents: { 1: 1, 2: 2, 3: 7, 4: 0, 5: 8, 17: 1, 18: 3, 19: 7, 20: 0, 21: 8 },
      voiceMode: 0,
      insertCheck: 0,
      touchMode: 0,
      eqMode: 0,
      voiceVolume: 8,
      is24G: false,
    },
  });
  expect(maxModel).toMatchObject({
    state: 'CONNECTED',
    connectedDevice: { address: max.address },
    deviceBean: {
      version: '1.0.12',
      battery: 85,
      processMode: 0,
      processLevel: 0,
      workMode: 0,
      clickEvents: [6, 4, 0, 0, 5, 3, 0, 0, 1, 0, 7, 2],
      voiceMode: 1,
      eqMode: 0,
      voiceVolume: 60,
    },
  });
});

const gains = [-6, 0, 6, -12, 12, 1, 2, 3, 4, 5];
const none = Array(10).fill(0);
const codes = [6, 4, 0, 0, 5, 3, 0, 0, 7, 0, 1, 2];
const changes: [name: string, change: () => unknown, frame: number[]][] = [
  ['noise', () => plusModel.setEarphoneMode(2, 1), [0x55, 0xaa, 1, 3, 5, 2, 1, 0xaa]],
  ['mode', () => Object.assign(plusModel, { musicGameMode: 1 }), [0x55, 0xaa, 1, 2, 6, 1, 0xaa]],
  ['microphone', () => Object.assign(plusModel, { micMode: 1 }), [0x55, 0xaa, 1, 2, 7, 1, 0xaa]],
  ['in-ear detection', () => plusModel.changeInsertCheck(1), [0x55, 0xaa, 1, 2, 4, 1, 0xaa]],
  ['touch', () => plusModel.changeTouchMode(1), [0x55, 0xaa, 1, 2, 3, 1, 0xaa]],
  ['one gesture', () => plusModel.changeClickEvent({ 18: 5 }), [0x55, 0xaa, 1, 3, 1, 18, 5, 0xaa]],
  ['voice', () => plusModel.changeVoiceMode(1), [0x55, 0xaa, 1, 2, 11, 1, 0xaa]],
  ['volume', () => plusModel.changeVoiceVolume(16, () => {}), [0x55, 0xaa, 1, 2, 8, 16, 0xaa]],
  ['preset', () => plusModel.changeMusicEq(3, gains), [0x55, 0xaa, 1, 12, 2, 3, ...none, 0xaa]],
  [
    'own preset',
    () => plusModel.changeMusicEq(7, gains),
    [0x55, 0xaa, 1, 12, 2, 7, 250, 0, 6, 244, 12, 1, 2, 3, 4, 5, 0xaa],
  ],
  ['noise', () => maxModel.setEarphoneMode(2, 1), [0xfc, 0xfa, 3, 0x76, 2, 0, 1, 0xd9]],
  ['mode', () => Object.assign(maxModel, { musicGameMode: 1 }), [0xfc, 0xfa, 1, 0x78, 1, 0xde]],
  ['preset', () => maxModel.changeMusicEq(3), [0xfc, 0xfa, 11, 0x77, 3, ...none, 0xda]],
  ['gestures', () => maxModel.changeClickEvent(codes), [0xfc, 0xfa, 12, 0x7b, ...codes, 0x2b]],
  ['voice', () => maxModel.changeVoiceMode(0), [0xfc, 0xfa, 1, 0x7c, 0, 0x03]],
  ['volume', () => maxModel.changeVoiceVolume(5, () => {}), [0xfc, 0xfa, 1, 0x81, 5, 0xb3]],
];

test.each(changes)('%s: a change is sent and stays, a refused one jumps back', async (...row) => {
  const [, change, frame] = row;
  const [earbuds, model] = frame[0] === 0x55 ? [plus, plusModel] : [max, maxModel];
  const shown = () => structuredClone(model.deviceBean);
  const old = shown();
  const receive = vi.spyOn(earbuds, 'receive');
  earbuds.refusesNext = true;
  change();
  await pass(1500);
  expect(shown()).toEqual(old);

  change();
  await pass(200);
  expect(receive.mock.calls.map(([bytes]) => [...bytes])).toContainEqual(frame);
  const wanted = shown();
  expect(wanted).not.toEqual(old);
  earbuds.inReach.next(false);
  expect(model).toMatchObject({ state: 'DISCONNECTED', deviceBean: { version: '' } });
  earbuds.inReach.next(true);
  await pass(5000);
  expect(shown()).toEqual(wanted);
});

test('earbuds that go are missed, and come back by themselves', async () => {
  const states = [plusModel, maxModel].map((model) => {
    const passed: string[] = [];
    model.addListener(() => passed.at(-1) === model.state || passed.push(model.state));
    return passed;
  });
  for (const earbuds of [plus, max]) earbuds.inReach.next(false);
  await pass(20_000);
  expect(plusModel.deviceBean).toMatchObject({
    version: '',
    processMode: -1,
    clickEvents: undefined,
  });
  for (const earbuds of [plus, max]) earbuds.inReach.next(true);
  await pass(5000);
  expect(states).toEqual(Array(2).fill(['DISCONNECTED', 'CONNECTING', 'CONNECTED']));
  expect(plusModel.deviceBean.version).toBe('1.0.12');
});

test('earbuds that don’t answer can be tried again after ten seconds', async () => {
  phone.change({ bluetooth: false });
  await pass(1000);
  phone.change({ bluetooth: true });
  plus.silent = true;
  await connect(plusModel);
  await pass(7900);
  expect(plusModel.state).toBe('CONNECTING');
  await pass(1100);
  expect(plusModel.state).toBe('SCANEND');
  plus.silent = false;
  plusModel.connect();
  await pass(1000);
  expect(plusModel.state).toBe('CONNECTED');
});

test('a question without an answer holds up no other, and is asked again', async () => {
  plus.inReach.next(false);
  plus.answers([ek44.NOISE], () => [], { times: 5 });
  plus.inReach.next(true);
  await pass(17_000);
  expect(plusModel.deviceBean).toMatchObject({ processMode: -1, voiceMode: 0, version: '1.0.12' });
  await pass(60_000);
  expect(plusModel.deviceBean.processMode).toBe(1);
});

test('the EK44 may leave what they are asked last unanswered', async () => {
  for (const cell of [ek44.VOICE, ek44.LINK]) plus.answers([cell], () => [], { times: 9 });
  plus.restart(500);
  await pass(5000);
  expect(plusModel.deviceBean).toMatchObject({ voiceMode: -1, version: '1.0.12' });
});

test('earbuds are read whatever length their frames tell', async () => {
  for (const [length, end] of [
    [0, 0xaa],
    [0, 0x17],
    [2, 0x17],
    [99, 0xaa],
  ] as const) {
    plus.answers([ek44.NOISE], (own) => [own.with(3, length).with(-1, end)]);
    max.answers([ek50.KEYS], (own) => [own.with(2, length)]);
    for (const earbuds of [plus, max]) earbuds.restart(500);
    await pass(5000);
    expect(plusModel.deviceBean).toMatchObject({ processMode: 1, processLevel: 0 });
    expect(maxModel.deviceBean.clickEvents).toEqual(max.read(ek50.KEYS));
  }
});

test('earbuds may take a moment to make a change', async () => {
  const write = plus.write.bind(plus);
  vi.spyOn(plus, 'write').mockImplementation((...cell) => void setTimeout(write, 800, ...cell));
  plusModel.setEarphoneMode(2, 1);
  await pass(5000);
  expect(plusModel.earphoneMode).toBe(2);
});

test('the user’s own gains are not written over before the earbuds have told them', async () => {
  const gains = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10];
  plusModel.changeMusicEq(CUSTOM_EQ, gains);
  await pass(1500);
  plus.answers([ek44.EQUALISER], () => [], { times: 1 });
  plus.restart(500);
  await pass(5000);
  expect(plusModel.deviceBean.eqMode).toBe(-1);
  plusModel.changeMusicEq(CUSTOM_EQ, plusModel.deviceBean.eqGains.with(0, 5));
  await pass(60_000);
  expect(plusModel.deviceBean.eqGains).toEqual(gains);
});

test('of two pairs nearby the first is offered', async () => {
  const pairs = ['first', 'second'].map((id) => new ek44.Ek44Earbuds(phone.texts, id));
  serveBluetoothLe(phone, pairs);
  const model = new TwsEK44EarphoneModel();
  model.scan();
  await pass(1000);
  expect(model.scanDevice?.address).toBe('first');
});

test('earbuds go by their name where a browser can’t tell what they advertise', async () => {
  const device = { id: 'a4=', name: 'Varnel Kite Tonelet Plus', gatt: { disconnect() {} } };
  const requestDevice = async () => Object.assign(new EventTarget(), device);
  vi.stubGlobal('navigator', { bluetooth: { requestDevice } });
  phone.change({ radio: 'real' });
  const model = new TwsEK44EarphoneModel();
  model.scan();
  await pass(2000);
  expect(model.scanDevice).toMatchObject({ name: device.name, address: device.id });
  expect(model.scanDevice?.leftBattery).toBeUndefined();
  model.stopScan();
  phone.change({ radio: 'simulated' });
  await pass(5000);
  expect([plusModel.state, maxModel.state]).toEqual(['CONNECTED', 'CONNECTED']);
  vi.unstubAllGlobals();
});

test('what the wearer changes on the earbuds is seen', async () => {
  plus.change(ek44.NOISE, [3, 0]);
  plus.change(ek44.LINK, [2]);
  max.write(ek50.BATTERY, [0, 40]);
  await pass(6000);
  expect(plusModel).toMatchObject({ earphoneMode: 3, deviceBean: { is24G: true } });
  expect(maxModel.deviceBean.battery).toBe(40);
});

test('an update is looked for under each firmware’s own name, and offered', async () => {
  const offers = vi.fn();
  bus.on('checkFirmware', offers);
  expect(checkVersion.mock.calls).toEqual([
    ['1012', 'VARNELKITE_TONELET_EK44'],
    ['1012', 'VARNELKITE_TONELET_EK50'],
  ]);
  checkVersion.mockResolvedValue({ FileUrl: 'https://files/ek50', FileSize: 1024 });
  max.inReach.next(false);
  max.write(0x100, [1]);
  max.inReach.next(true);
  await pass(5000);
  expect(checkVersion).toHaveBeenLastCalledWith('1012', 'VARNELKITE_TONELET_EK50_OVERSEA');
  expect(offers.mock.calls).toEqual([[[maxModel]]]);
  expect(maxModel).toMatchObject({
    hasNewFirmware: true,
    updateData: { FileUrl: 'https://files/ek50' },
  });
  bus.off('checkFirmware', offers);
});

test('an image that the phone has is written into the earbuds', async () => {
  const codes: number[] = [];
  BlePlugin.otaCallbackStream.subscribe((code) => codes.push(code));
  const path = '/documents/firmwares/update.ufw';
  await expect(plusModel.toOta(path)).rejects.toThrow('A file is missing');
  const image = publications.files['/updates/VARNELKITE_TONELET_EK44.ufw']?.() as Uint8Array;
  await phone.disk.change(path, () => image);
  plus.transfers = 'fail';
  await plusModel.toOta(path);
  await pass(10_000);
  expect([codes[0], codes.at(-1)]).toEqual([OtaCode.Started, OtaCode.Failed]);

  plus.transfers = 'succeed';
  await plusModel.toOta(path);
  await pass(10_000);
  expect(codes.slice(-2)).toEqual([100, OtaCode.Succeeded]);
  expect(plusModel).toMatchObject({ state: 'CONNECTED', deviceBean: { version: '1.0.13' } });

  plus.inReach.next(false);
  await expect(plusModel.toOta(path)).rejects.toThrow('not connect');
});

test('earbuds that could not be connected count as found only once they are heard again', async () => {
  const first = new ek44.Ek44Earbuds(phone.texts, 'first');
  const second = new ek44.Ek44Earbuds(phone.texts, 'second');
  second.inReach.next(false);
  serveBluetoothLe(phone, [first, second]);
  const model = new TwsEK44EarphoneModel();
  model.scan();
  await pass(1000);
  first.inReach.next(false);
  model.connect();
  await pass(11_000);
  expect([model.state, model.isMissed]).toEqual(['SCANEND', true]);
  second.inReach.next(true);
  await pass(3000);
  expect([model.scanDevice?.address, model.isMissed]).toEqual(['second', false]);
});
