import { BehaviorSubject } from 'rxjs';
import { expect, test } from 'vitest';
import { SimulatedPhone } from '../../../simulator/phone/simulated_phone';
import { connectHost } from '../../plugins/channel';
import { BluetoothStateUtils } from './bluetooth_state_utils';

test('Bluetooth stays as usable as it was while the adapter is on its way', () => {
  const phone = new SimulatedPhone();
  const adapter = new BehaviorSubject('off');
  phone.serveEvents('bluetooth_le/adapterState', adapter);
  connectHost(phone);
  const told: boolean[] = [];
  BluetoothStateUtils.bleEnableStream.subscribe((usable) => told.push(usable));

  const usableIn = (state: string) => {
    adapter.next(state);
    return BluetoothStateUtils.bleEnable;
  };
  expect(['turningOn', 'on', 'turningOff', 'unauthorized', 'off', 'unknown'].map(usableIn)).toEqual(
    [false, true, true, true, false, true],
  );
  expect(told).toEqual([false, true, false, true]);
});
