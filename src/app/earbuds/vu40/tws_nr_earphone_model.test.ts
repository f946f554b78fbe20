import { beforeEach, expect, test, vi } from 'vitest';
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
