import { beforeEach, expect, test, vi } from 'vitest';
import {
  BATTERIES,
  Ek41Earbuds,
  NOISE,
  PLAY,
} from '../../../../simulator/accessories/ek41/ek41_earbuds';
import { serveClassicBluetooth } from '../../../../simulator/phone/classic_bluetooth';
import { SimulatedPhone } from '../../../../simulator/phone/simulated_phone';
import { memoryTexts, type TextStore } from '../../../../simulator/phone/storage';
import { connectHost } from '../../../plugins/channel';
import './tws_ek41_earphone_link'; // at hand, so that its loading takes no time
import { TwsEK41EarphoneModel } from './tws_ek41_earphone_model';

let phone: SimulatedPhone;
let earbuds: Ek41Earbuds;
let model: TwsEK41EarphoneModel;
/** What phone and earbuds keep when the phone is switched off. */
let texts: TextStore;

/** Switches a phone on, with the earbuds beside it, and waits until they are read. */
async function start() {
  phone = new SimulatedPhone({}, texts);
  connectHost(phone);
  earbuds = new Ek41Earbuds(texts);
  serveClassicBluetooth(phone, [earbuds]);
  model = new TwsEK41EarphoneModel();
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
    connectedDevice: { name: 'Varnel Kite Tonelet SE', address: earbuds.address },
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
      voiceMode: -1,
    },
  });
});

const newCodes = [0, 7, 5, 6, 0, 8, 9, 0];
const changes = [
  ['processMode', 2, () => model.setEarphoneMode(2)],
  [
    'workMode',
    1,
    () => {
      model.musicGameMode = 1;
    },
  ],
  ['lightMode', 0, () => model.changeLightMode()],
  ['eqMode', 3, () => model.changeMusicEq(3)],
  ['clickEvents', newCodes, () => model.changeClickEvent(newCodes)],
] as const;

test.each(changes)(
  '%s: a change is shown at once, reaches the earbuds and stays there',
  async (field, value, change) => {
    change();
    expect(model.deviceBean[field]).toEqual(value);
    await vi.advanceTimersByTimeAsync(600);
    await start();
    expect(model.deviceBean[field]).toEqual(value);
  },
);

test.each(changes.slice(0, 4))('%s: a refused change jumps back', async (field, _, change) => {
  const old = model.deviceBean[field];
  earbuds.refusesNext = true;
  change();
  await vi.advanceTimersByTimeAsync(200);
  expect(model.deviceBean[field]).toEqual(old);
});

test('of gestures that are refused in part the other part is shown', async () => {
  const receive = vi.spyOn(earbuds, 'receive');
  earbuds.refusesNext = true;
  model.changeClickEvent(newCodes);
  await vi.advanceTimersByTimeAsync(2000);
  expect(receive.mock.calls.slice(0, 2)).toEqual([
    [Uint8Array.of(0, 0x22, 1, 0, 12, 1, 1, 0, 2, 1, 7, 3, 1, 5, 4, 1, 6)],
    [Uint8Array.of(0, 0x22, 1, 0, 12, 5, 1, 0, 6, 1, 8, 7, 1, 9, 8, 1, 0)],
  ]);
  expect(model.deviceBean.clickEvents).toEqual([7, 7, 3, 4, 0, 8, 9, 0]);
});

test('an unanswered change is repeated every five seconds, and taken back in the end', async () => {
  earbuds.silent = true;
  const receive = vi.spyOn(earbuds, 'receive');
  model.setEarphoneMode(2);
  await vi.advanceTimersByTimeAsync(26_000);
  expect(receive.mock.calls.length).toBeGreaterThan(5);
  expect(model.earphoneMode).toBe(2);
  await vi.advanceTimersByTimeAsync(5000);
  expect(model.earphoneMode).toBe(0);
  earbuds.silent = false;
  model.setEarphoneMode(1);
  await vi.advanceTimersByTimeAsync(10_000);
  expect([earbuds.read(NOISE), model.earphoneMode]).toEqual([[1], 1]);
});

test('what changes on the earbuds is shown, and gestures are told', async () => {
  const gestures: number[] = [];
  model.touchEventUpload.subscribe((gesture) => gestures.push(gesture));
  earbuds.change(NOISE, 2);
  earbuds.change(PLAY, 1);
  earbuds.gesture(3);
  earbuds.write(BATTERIES, [1, 2, 3]);
  await vi.advanceTimersByTimeAsync(5100);
  expect(model).toMatchObject({ earphoneMode: 2, musicGameMode: 1 });
  expect(model.deviceBean).toMatchObject({ leftBattery: 1, rightBattery: 2, boxBattery: 3 });
  expect(gestures).toEqual([3]);
});

test('earbuds that have gone are gone, and read anew when they are back', async () => {
  earbuds.inReach.next(false);
  expect(model).toMatchObject({ state: 'DISCONNECTED', earphoneMode: -1 });
  earbuds.write(NOISE, [2]);
  earbuds.inReach.next(true);
  await vi.advanceTimersByTimeAsync(4000);
  expect(model).toMatchObject({ state: 'CONNECTED', earphoneMode: 2 });
});

test('a reply that doesn’t say what it answers counts as the one that is waited for', async () => {
  earbuds.answers([0x27, NOISE], (own) => [own.with(5, 0).with(7, 2)]);
  earbuds.inReach.next(false);
  earbuds.inReach.next(true);
  await vi.advanceTimersByTimeAsync(4000);
  expect(model.earphoneMode).toBe(2);
});
