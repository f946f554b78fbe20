import { BehaviorSubject } from 'rxjs';
import { expect, test } from 'vitest';
import { serveBluetoothLe } from '../../../simulator/phone/bluetooth_le';
import { SimulatedPhone } from '../../../simulator/phone/simulated_phone';
import { BleDevice } from '../../plugins/bluetooth_le/bluetooth_le';
import { connectHost } from '../../plugins/channel';
import { GattConnection } from './gatt_connection';

test('an accessory is read in its own services before all others, and in the last that has the value', async () => {
  const holding = (value: number) => ({ version: { read: () => [value] } });
  const services = { before: holding(1), own: holding(2), other: holding(3), after: holding(4) };
  const phone = new SimulatedPhone();
  const inReach = new BehaviorSubject(true);
  serveBluetoothLe(phone, [{ name: 'Lamp', address: '1', inReach, silent: false, services }]);
  connectHost(phone);
  const device = new BleDevice('1');
  await device.connect();
  const versionIn = async (...own: string[]) => {
    const connection = new GattConnection(own, { frames: '', replies: '', version: 'version' });
    await connection.discover(device);
    return [...(await connection.read('version'))];
  };
  expect(await versionIn('own')).toEqual([2]);
  expect(await versionIn('other', 'own')).toEqual([3]);
  // Some keyboards tell their version elsewhere.
  expect(await versionIn('missing')).toEqual([4]);
});
