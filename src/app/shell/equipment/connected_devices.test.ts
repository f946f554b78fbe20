import { BehaviorSubject } from 'rxjs';
import { expect, test } from 'vitest';
import { SimulatedPhone } from '../../../../simulator/phone/simulated_phone';
import { gamepadBleModel } from '../../../partner/gamepad_ble_model';
import { connectHost } from '../../../plugins/channel';
import { coolerModel } from '../../cooler/cooler_model';
import { twsEarphoneModel } from '../../earbuds/ek38/tws_earphone_model';
import { twsEK41EarphoneModel } from '../../earbuds/ek41/tws_ek41_earphone_model';
import { twsEK44EarphoneModel } from '../../earbuds/ek44/tws_ek44_earphone_model';
import { twsEK50EarphoneModel } from '../../earbuds/ek50/tws_ek50_earphone_model';
import { twsNrEarphoneModel } from '../../earbuds/vu40/tws_nr_earphone_model';
import { gamepadModel } from '../../gamepad/gamepad_model';
import { headsetModel } from '../../headset/headset_model';
import { keyboardModel } from '../../keyboard/keyboard_model';
import { initProviders } from '../provider_manager';

import { hasDevicesConnected } from './connected_devices';

const phone = new SimulatedPhone();
const adapter = new BehaviorSubject('on');
phone.serveEvents('bluetooth_le/adapterState', adapter);
connectHost(phone);
initProviders();

const earbuds = (model: { state: string }) => (on: boolean) => {
  model.state = on ? 'CONNECTED' : 'CONNECTING';
};
const lowEnergy = (model: { connected: boolean }) => (on: boolean) => {
  model.connected = on;
};

test.each([
  ['EK38 earbuds', earbuds(twsEarphoneModel())],
  ['VU40 earbuds', earbuds(twsNrEarphoneModel())],
  ['EK41 earbuds', earbuds(twsEK41EarphoneModel())],
  ['EK44 earbuds', earbuds(twsEK44EarphoneModel())],
  ['EK50 earbuds', earbuds(twsEK50EarphoneModel())],
  ['gamepad', lowEnergy(gamepadModel())],
  ['keyboard', lowEnergy(keyboardModel())],
  ['cooler', lowEnergy(coolerModel())],
  [
    'headset',
    (on: boolean) => {
      headsetModel().device = { name: null, address: '', isConnected: on };
    },
  ],
  [
    'partner pad',
    (on: boolean) => {
      gamepadBleModel().connectionState = on ? 'connected' : 'connecting';
    },
  ],
])('a connected accessory counts: %s', (_, connect) => {
  connect(true);
  expect(hasDevicesConnected()).toBe(true);
  connect(false);
  expect(hasDevicesConnected()).toBe(false);
});

test('switching Bluetooth off takes the gamepad away', () => {
  gamepadModel().connected = true;
  let told = false;
  gamepadModel().addListener(() => {
    told = true;
  });
  adapter.next('off');
  expect(hasDevicesConnected()).toBe(false);
  expect(told).toBe(true);
});
