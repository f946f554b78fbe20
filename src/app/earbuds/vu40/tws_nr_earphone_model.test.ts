import { beforeEach, expect, test, vi } from 'vitest';
import { BATTERIES, MODE } from '../../../../simulator/accessories/earbuds/tws_earbuds';
import { serveQualcomm } from '../../../../simulator/accessories/vu40/qualcomm';
import { Vu40Earbuds } from '../../../../simulator/accessories/vu40/vu40_earbuds';
import { serveClassicBluetooth } from '../../../../simulator/phone/classic_bluetooth';
import { SimulatedPhone } from '../../../../simulator/phone/simulated_phone';
import { memoryTexts, type TextStore } from '../../../../simulator/phone/storage';
import { connectHost } from '../../../plugins/channel';
import './tws_nr_earphone_link'; // at hand, so that its loading takes no time
import { TwsNrEarphoneModel } from './tws_nr_earphone_model';

let phone: SimulatedPhone;
let earbuds: Vu40Earbuds;
let model: TwsNrEarphoneModel;
/** What phone and earbuds keep when the phone is switched off. */
let texts: TextStore;

/** Switches a phone on, with the earbuds beside it, and waits until they are read. */
async function start() {
  phone = new SimulatedPhone({}, texts);
  connectHost(phone);
  earbuds = new Vu40Earbuds(texts);
  serveClassicBluetooth(phone, [earbuds]);
  serveQualcomm(phone, [earbuds]);
  model = new TwsNrEarphoneModel();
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
    connectedDevice: { name: 'Varnel Kite Tonelet Pro', address: earbuds.address },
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
});

const newCodes = [255, 0, 2, 1, 8, 8, 255, 9, 6, 255, 7, 255];
const changes = [
  ['eqMode', 3, () => model.setEQ(3)],
  ['voiceMode', 1, () => model.changeVoiceMode(1)],
  ['insertEarCheckEnable', 0, () => model.changeCheckInsert(0)],
  ['voiceIndex', 2, () => model.changeVoiceIndex(2)],
  ['clickEvents', newCodes, () => model.changeClickEvent(newCodes)],
] as const;

test.each(changes)(
  '%s: a change is shown at once, reaches the earbuds and stays there',
  async (field, value, change) => {
    change();
    expect(model.deviceBean[field]).toEqual(value);
    await start();
    expect(model.deviceBean[field]).toEqual(value);
  },
);

/** Noise control, its level, music or games: each at its own place in the earbuds' one byte. */
const modes = [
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
] as const;

test.each(modes)(
  'mode %i is told and taken as %i, %i and %i',
  async (mode, earphoneMode, fitMode, musicGameMode) => {
    void model.setEarphoneMode(earphoneMode);
    model.fitMode = fitMode;
    model.musicGameMode = musicGameMode;
    await vi.advanceTimersByTimeAsync(500);
    expect(earbuds.read(MODE)).toEqual([mode]);
    expect(model).toMatchObject({ earphoneMode, fitMode, musicGameMode });
  },
);

test('a refused mode jumps back, and the page learns it', async () => {
  earbuds.refusesNext = true;
  const isTaken = model.setEarphoneMode(2);
  expect(model.earphoneMode).toBe(2);
  await vi.advanceTimersByTimeAsync(500);
  expect(await isTaken).toBe(false);
  expect(model).toMatchObject({ earphoneMode: 0, fitMode: 1 });
});

test('modes and batteries that change on the earbuds are shown, and gestures are told', async () => {
  const gestures: number[] = [];
  model.touchEventUpload.subscribe((gesture) => gestures.push(gesture));
  earbuds.changeMode(0x21);
  earbuds.write(BATTERIES, [9, 8, 7]);
  earbuds.gesture(2);
  await vi.advanceTimersByTimeAsync(100);
  expect(model).toMatchObject({ earphoneMode: 2, musicGameMode: 1 });
  expect(model.deviceBean).toMatchObject({ boxBattery: 9, leftBattery: 8, rightBattery: 7 });
  expect(gestures).toEqual([2]);
});

test('earbuds whose chip doesn’t answer are read once it does; until then nothing is guessed', async () => {
  earbuds.inReach.next(false);
  earbuds.silent = true;
  earbuds.inReach.next(true);
  await vi.advanceTimersByTimeAsync(3000);
  expect(model).toMatchObject({ state: 'CONNECTED', earphoneMode: -1, deviceBean: { eqMode: -1 } });
  expect(await model.setEarphoneMode(2)).toBe(false);
  earbuds.silent = false;
  await vi.advanceTimersByTimeAsync(8000);
  expect(model).toMatchObject({ earphoneMode: 0, deviceBean: { eqMode: 0 } });
});
