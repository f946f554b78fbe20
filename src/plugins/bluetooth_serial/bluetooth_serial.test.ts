import { merge } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { SimulatedPhone } from '../../../simulator/phone/simulated_phone';
import { connectHost } from '../channel';
import { plumageBluetoothSerial } from '../plumage_bluetooth_serial/plumage_bluetooth_serial';
import { BluetoothConnection, bluetoothSerial } from './bluetooth_serial';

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

test('the searches for earbuds and headsets pause behind another app', async () => {
  vi.useFakeTimers();
  const phone = new SimulatedPhone();
  const searches = { earbuds: 0, headsets: 0 };
  phone.serve('bluetooth_serial/methods', { startDiscovery: () => searches.earbuds++ });
  phone.serve('plumage_bluetooth_serial/methods', { startDiscovery: () => searches.headsets++ });
  connectHost(phone);
  const searching = merge(
    bluetoothSerial.discovery,
    plumageBluetoothSerial.discoveryDevice,
  ).subscribe();
  await vi.advanceTimersByTimeAsync(13_000);
  phone.emit('phone/lifecycle', 'paused');
  await vi.advanceTimersByTimeAsync(60_000);
  expect(searches).toEqual({ earbuds: 2, headsets: 2 });
  phone.emit('phone/lifecycle', 'resumed');
  await vi.advanceTimersByTimeAsync(1000);
  expect(searches).toEqual({ earbuds: 3, headsets: 3 });
  searching.unsubscribe();
  vi.useRealTimers();
});

test.each([
  ['earbuds', 'bluetooth_serial', bluetoothSerial.discovery],
  ['headsets', 'plumage_bluetooth_serial', plumageBluetoothSerial.discoveryDevice],
])(
  '%s are heard also before the phone has answered that it searches',
  async (name, channel, search) => {
    vi.useFakeTimers();
    const phone = new SimulatedPhone();
    const device = { name, address: 'one', isConnected: false };
    phone.serve(`${channel}/methods`, {
      startDiscovery: () => phone.emit(`${channel}/discovery`, device),
    });
    connectHost(phone);
    const found = vi.fn();
    const searching = search.subscribe(found);
    await vi.advanceTimersByTimeAsync(1000);
    expect(found.mock.calls).toEqual([[device]]);
    searching.unsubscribe();
    vi.useRealTimers();
  },
);
