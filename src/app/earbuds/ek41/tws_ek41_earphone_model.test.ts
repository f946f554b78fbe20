import { beforeEach, expect, test, vi } from 'vitest';
import { Ek41Earbuds } from '../../../../simulator/accessories/ek41/ek41_earbuds';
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
