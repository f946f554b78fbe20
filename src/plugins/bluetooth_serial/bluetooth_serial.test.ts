import { expect, test } from 'vitest';
import { SimulatedPhone } from '../../../simulator/phone/simulated_phone';
import { connectHost } from '../channel';
import { BluetoothConnection } from './bluetooth_serial';

test('a write that fails closes the connection, which later writes are told', async () => {
  const phone = new SimulatedPhone();
  phone.serve('bluetooth_serial/methods', {
    connect: () => 1,
    write() {
      throw new Error('out of reach');
    },
  });
  connectHost(phone);
  const connection = await BluetoothConnection.toAddress('earbuds');
  await expect(connection.add(Uint8Array.of(1))).rejects.toThrow('out of reach');
  expect(connection.isConnected).toBe(false);
  await expect(connection.add(Uint8Array.of(2))).rejects.toThrow('Not connected!');
});
