import { beforeEach, expect, test, vi } from 'vitest';
import { BATTERIES, MODE, VERSION } from '../../../../simulator/accessories/earbuds/tws_earbuds';
import { Ek41Earbuds, NOISE, PLAY } from '../../../../simulator/accessories/ek41/ek41_earbuds';
import { serveQualcomm } from '../../../../simulator/accessories/vu40/qualcomm';
import { Vu40Earbuds } from '../../../../simulator/accessories/vu40/vu40_earbuds';
import { serveClassicBluetooth } from '../../../../simulator/phone/classic_bluetooth';
import { SimulatedPhone } from '../../../../simulator/phone/simulated_phone';
import { memoryTexts, type TextStore } from '../../../../simulator/phone/storage';
import { connectHost } from '../../../plugins/channel';
import { TwsEK41EarphoneModel } from '../ek41/tws_ek41_earphone_model';
import { TwsNrEarphoneModel } from '../vu40/tws_nr_earphone_model';
// At hand, so that their loading takes no time.
import '../ek41/tws_ek41_earphone_link';
import '../vu40/tws_nr_earphone_link';

let phone: SimulatedPhone;
let vu40: Vu40Earbuds;
let ek41: Ek41Earbuds;
let pro: TwsNrEarphoneModel;
let se: TwsEK41EarphoneModel;
/** What phone and earbuds keep when the phone is switched off. */
let texts: TextStore;

const pass = (time: number) => vi.advanceTimersByTimeAsync(time);

/** Switches a phone on, with both pairs beside it, and waits until they are read. */
async function start() {
  phone = new SimulatedPhone({}, texts);
  connectHost(phone);
  vu40 = new Vu40Earbuds(texts);
  ek41 = new Ek41Earbuds(texts);
  serveClassicBluetooth(phone, [vu40, ek41]);
  serveQualcomm(phone, [vu40]);
  pro = new TwsNrEarphoneModel();
  se = new TwsEK41EarphoneModel();
  await pass(4000);
}

beforeEach(async () => {
  vi.useFakeTimers();
  texts = memoryTexts();
  await start();
});

test('earbuds that are already connected are read at start', () => {
  expect(pro).toMatchObject({
    state: 'CONNECTED',
    connectedDevice: { name: 'Varnel Kite Tonelet Pro', address: vu40.address },
    earphoneMode: 0,
    fitMode: 1,
    musicGameMode: 0,
    deviceBean: {
      version: 'VU40220101V0',
      leftBattery: 80,
      rightBattery: 70,
      boxBattery: 90,
      appearanceMode: 1,
      voiceMode: 0,
      insertEarCheckEnable: 1,
      voiceIndex: 1,
      eqMode: 0,
      clickEvents: [0, 0, 1, 2, 8, 8, 9, 9, 6, 6, 7, 7],
    },
  });
  expect(se).toMatchObject({
    state: 'CONNECTED',
    connectedDevice: { name: 'Varnel Kite Tonelet SE', address: ek41.address },
    earphoneMode: 0,
    musicGameMode: 0,
    deviceBean: {
      version: 'EK41220301V0',
      leftBattery: 80,
      rightBattery: 70,
      boxBattery: 90,
      clickEvents: [7, 7, 3, 4, 8, 8, 9, 9],
      eqMode: 0,
      lightMode: 1,
    },
  });
});

test('what fills up the place of a version is no part of it', async () => {
  vu40.write(VERSION, [...vu40.read(VERSION), 0, 0]);
  ek41.write(2, [...ek41.read(2), 32, 0]);
  await start();
  expect(pro.deviceBean.version).toBe('VU40220101V0');
  expect(se.deviceBean.version).toBe('EK41220301V0');
});

const proCodes = [255, 0, 2, 1, 8, 8, 255, 9, 6, 255, 7, 255];
const seCodes = [0, 7, 5, 6, 0, 8, 9, 0];
const changes: [string, () => unknown, shown: () => unknown, value: unknown][] = [
  ['VU40 mode', () => pro.setEarphoneMode(2), () => pro.earphoneMode, 2],
  ['VU40 equaliser', () => pro.setEQ(3), () => pro.deviceBean.eqMode, 3],
  ['VU40 prompts', () => pro.changeVoiceMode(1), () => pro.deviceBean.voiceMode, 1],
  [
    'VU40 gestures',
    () => pro.changeClickEvent(proCodes),
    () => pro.deviceBean.clickEvents,
    proCodes,
  ],
  ['EK41 noise control', () => se.setEarphoneMode(2), () => se.earphoneMode, 2],
  ['EK41 games', () => Object.assign(se, { musicGameMode: 1 }), () => se.musicGameMode, 1],
  ['EK41 light', () => se.changeLightMode(), () => se.deviceBean.lightMode, 0],
  ['EK41 equaliser', () => se.changeMusicEq(3), () => se.deviceBean.eqMode, 3],
  ['EK41 gestures', () => se.changeClickEvent(seCodes), () => se.deviceBean.clickEvents, seCodes],
];

test.each(changes)(
  '%s: a change is shown at once, reaches the earbuds and stays there',
  async (_, change, shown, value) => {
    change();
    expect(shown()).toEqual(value);
    await pass(600);
    await start();
    expect(shown()).toEqual(value);
  },
);

const refusable = changes.filter(([name]) => !['VU40 equaliser', 'EK41 gestures'].includes(name));
test.each(refusable)('%s: a refused change jumps back', async (_, change, shown) => {
  const old = shown();
  vu40.refusesNext = true;
  ek41.refusesNext = true;
  change();
  await pass(200);
  expect(shown()).toEqual(old);
});

test('earbuds that have gone are gone, and read anew when they are back', async () => {
  vu40.inReach.next(false);
  ek41.inReach.next(false);
  expect([pro, se]).toMatchObject([
    { state: 'DISCONNECTED', earphoneMode: -1 },
    { state: 'DISCONNECTED', earphoneMode: -1 },
  ]);
  vu40.write(MODE, [0x20]);
  ek41.write(NOISE, [2]);
  vu40.inReach.next(true);
  ek41.inReach.next(true);
  await pass(4000);
  expect([pro.earphoneMode, se.earphoneMode]).toEqual([2, 2]);
});

test('what changes on the earbuds is shown, and gestures are told', async () => {
  const gestures: number[] = [];
  pro.touchEventUpload.subscribe((gesture) => gestures.push(gesture));
  se.touchEventUpload.subscribe((gesture) => gestures.push(gesture));
  vu40.changeMode(0x21);
  vu40.write(BATTERIES, [9, 8, 7]);
  vu40.gesture(2);
  vu40.frames.next(Uint8Array.of(6, 9, 0x80, 0, 6, 1)); // nothing that they report
  ek41.change(NOISE, 2);
  ek41.change(PLAY, 1);
  ek41.write(1, [1, 2, 3]);
  ek41.gesture(3);
  await pass(5100);
  expect(pro).toMatchObject({
    earphoneMode: 2,
    musicGameMode: 1,
    deviceBean: { boxBattery: 9, leftBattery: 8, rightBattery: 7, voiceMode: 0 },
  });
  expect(se).toMatchObject({
    earphoneMode: 2,
    musicGameMode: 1,
    deviceBean: { leftBattery: 1, rightBattery: 2, boxBattery: 3 },
  });
  expect(gestures).toEqual([2, 3]);
});

test.each([
  [0x00, 1, 1, 0],
  [0x01, 1, 1, 1],
  [0x10, 0, 4, 0],
  [0x11, 0, 4, 1],
  [0x12, 0, 1, 0],
  [0x13, 0, 2, 0],
  [0x14, 0, 3, 0],
  [0x15, 0, 1, 1],
  [0x16, 0, 2, 1],
  [0x17, 0, 3, 1],
  [0x18, 0, 0, 0],
  [0x19, 0, 0, 1],
  [0x20, 2, 1, 0],
  [0x21, 2, 1, 1],
])(
  'the VU40 keep as %i: noise control %i, its level %i, music or games %i',
  async (mode, earphoneMode, fitMode, musicGameMode) => {
    void pro.setEarphoneMode(earphoneMode);
    pro.fitMode = fitMode;
    pro.musicGameMode = musicGameMode;
    await pass(500);
    expect(vu40.read(MODE)).toEqual([mode]);
    expect(pro).toMatchObject({ earphoneMode, fitMode, musicGameMode });
  },
);

test('a VU40 whose chip doesn’t answer is read once it does; until then nothing is guessed', async () => {
  vu40.inReach.next(false);
  vu40.silent = true;
  vu40.inReach.next(true);
  await pass(3000);
  expect(pro).toMatchObject({ state: 'CONNECTED', earphoneMode: -1, deviceBean: { eqMode: -1 } });
  expect(await pro.setEarphoneMode(2)).toBe(false);
  vu40.silent = false;
  await pass(8000);
  expect(pro).toMatchObject({ earphoneMode: 0, deviceBean: { eqMode: 0 } });
});

test('a VU40 whose chip has been away for a moment is read anew, but not during an update', async () => {
  const receive = vi.spyOn(vu40, 'receive');
  const comeBack = async () => {
    phone.emit('plumage_qualcomm/state', { state: 'connectSuccess' });
    await pass(3000);
  };
  vu40.write(MODE, [0x20]);
  pro.setOtaState('UPDATING');
  await comeBack();
  expect(receive).not.toHaveBeenCalled();
  pro.setOtaState('ERROR');
  await comeBack();
  expect(pro.earphoneMode).toBe(2);
});

test('a VU40 whose former link ends slowly isn’t connected once an update has begun', async () => {
  const invoke = phone.invoke.bind(phone);
  const connect = vi.fn();
  phone.invoke = async (channel, method, args) => {
    if (method === 'disconnect') await new Promise((resolve) => setTimeout(resolve, 1000));
    if (method === 'connect') connect(args);
    return invoke(channel, method, args);
  };
  vu40.inReach.next(false);
  vu40.inReach.next(true);
  await pass(500);
  pro.setOtaState('UPDATING');
  await pass(60_000);
  expect(connect).not.toHaveBeenCalledWith(vu40.address);
  pro.setOtaState('ERROR');
  await pass(20_000);
  expect(pro.deviceBean.version).not.toBe('');
});

test('a VU40 that connects as an update begins is read after it', async () => {
  vu40.inReach.next(false);
  vu40.inReach.next(true);
  await pass(500);
  const receive = vi.spyOn(vu40, 'receive');
  pro.setOtaState('UPDATING');
  await pass(5000);
  expect(receive).not.toHaveBeenCalled();
  pro.setOtaState('ERROR');
  await pass(5000);
  expect(pro.deviceBean.version).not.toBe('');
});

test('of gestures that the EK41 refuse in part the other part is shown', async () => {
  const receive = vi.spyOn(ek41, 'receive');
  ek41.refusesNext = true;
  se.changeClickEvent(seCodes);
  await pass(2000);
  expect(receive.mock.calls.slice(0, 2)).toEqual([
    [Uint8Array.of(0, 0x22, 1, 0, 12, 1, 1, 0, 2, 1, 7, 3, 1, 5, 4, 1, 6)],
    [Uint8Array.of(0, 0x22, 1, 0, 12, 5, 1, 0, 6, 1, 8, 7, 1, 9, 8, 1, 0)],
  ]);
  expect(se.deviceBean.clickEvents).toEqual([7, 7, 3, 4, 0, 8, 9, 0]);
});

test('what the EK41 don’t answer is repeated every five seconds, and taken back in the end', async () => {
  ek41.silent = true;
  const receive = vi.spyOn(ek41, 'receive');
  se.setEarphoneMode(2);
  await pass(26_000);
  expect(receive.mock.calls.length).toBeGreaterThan(5);
  expect(se.earphoneMode).toBe(2);
  await pass(5000);
  expect(se.earphoneMode).toBe(0);
  ek41.silent = false;
  se.setEarphoneMode(1);
  await pass(10_000);
  expect([ek41.read(NOISE), se.earphoneMode]).toEqual([[1], 1]);
});

test('a reply of the EK41 that doesn’t say what it answers counts as the awaited one', async () => {
  ek41.answers([0x27, NOISE], (own) => [own.with(5, 0).with(7, 2)]);
  ek41.inReach.next(false);
  ek41.inReach.next(true);
  await pass(4000);
  expect(se.earphoneMode).toBe(2);
});

test('the EK41 may answer the greeting as they like, and needn’t tell how long an answer is', async () => {
  ek41.answers([0x27, 255], (own) => [own.with(1, 0)]);
  ek41.answers([0x27, 5], (own) => [own.with(4, 2)]);
  ek41.inReach.next(false);
  ek41.inReach.next(true);
  await pass(4000);
  expect(se.earphoneMode).toBe(0);
  expect(se.deviceBean.clickEvents).toHaveLength(8);
});

test('the EK41 may answer a change under an opcode of their own', async () => {
  ek41.answers([0x2c], (own) => [own.with(1, 0xac)], { times: 9 });
  se.setEarphoneMode(2);
  await pass(31_000);
  expect(se.earphoneMode).toBe(2);
  ek41.refusesNext = true;
  se.setEarphoneMode(1);
  await pass(200);
  expect(se.earphoneMode).toBe(2);
});
