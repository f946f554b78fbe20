import { BehaviorSubject } from 'rxjs';
import { expect, test } from 'vitest';
import { SimulatedPhone } from '../../../../simulator/phone/simulated_phone';
import { connectHost } from '../../../plugins/channel';
import { initProviders, ProviderManager as models } from '../provider_manager';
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
  ['EK38 earbuds', earbuds(models.twsEarphoneModel)],
  ['VU40 earbuds', earbuds(models.twsNrEarphoneModel)],
  ['EK41 earbuds', earbuds(models.twsEK41EarphoneModel)],
  ['EK44 earbuds', earbuds(models.twsEK44EarphoneModel)],
  ['EK50 earbuds', earbuds(models.twsEK50EarphoneModel)],
  ['gamepad', lowEnergy(models.gamepadModel)],
  ['keyboard', lowEnergy(models.keyboardModel)],
  ['cooler', lowEnergy(models.coolerModel)],
  [
    'headset',
    (on: boolean) => {
      models.headsetModel.isConnected = on;
    },
  ],
  [
    'partner pad',
    (on: boolean) => {
      models.gamepadBleModel.connectionState = on ? 'connected' : 'connecting';
    },
  ],
])('a connected accessory counts: %s', (_, connect) => {
  connect(true);
  expect(hasDevicesConnected()).toBe(true);
  connect(false);
  expect(hasDevicesConnected()).toBe(false);
});

test('switching Bluetooth off takes the gamepad away', () => {
  models.gamepadModel.connected = true;
  let told = false;
  models.gamepadModel.addListener(() => {
    told = true;
  });
  adapter.next('off');
  expect(hasDevicesConnected()).toBe(false);
  expect(told).toBe(true);
});
