import { BehaviorSubject, firstValueFrom, Subject } from 'rxjs';
import { beforeEach, expect, test, vi } from 'vitest';
import { serveBluetoothLe } from '../../../simulator/phone/bluetooth_le';
import type { LeAccessory } from '../../../simulator/phone/simulated_link';
import { SimulatedPhone } from '../../../simulator/phone/simulated_phone';
import { connectHost } from '../channel';
import { type BleCharacteristic, type BleDevice, bluetoothLe } from './bluetooth_le';

const SERVICE = '0000a0a0-3c17-d293-8e48-14fe2e4da212';
const VALUE = '0000a001-0000-1000-8000-00805f9b34fb';

/** Keeps one value under one UUID, and tells it when it is written. */
class Echo implements LeAccessory {
  readonly name = 'Echo';
  readonly address = 'AA:BB:CC:DD:EE:FF';
  readonly inReach = new BehaviorSubject(true);
  silent = false;
  readonly manufacturerData = { 1494: Uint8Array.of(0, 1) };
  readonly notify = new Subject<number[]>();
  private value: ArrayLike<number> = [1];
  readonly services: LeAccessory['services'] = {
    [SERVICE]: {
      [VALUE]: {
        read: () => this.value,
        writeWithoutResponse: (bytes) => {
          this.value = bytes;
          this.tell(...bytes);
        },
        notify: this.notify,
      },
    },
  };

  tell(...bytes: number[]) {
    this.notify.next(bytes);
  }
}

const soon = () => vi.advanceTimersByTimeAsync(100);

let echo: Echo;
let phone: SimulatedPhone;

beforeEach(() => {
  vi.useFakeTimers();
  phone = new SimulatedPhone();
  connectHost(phone);
  echo = new Echo();
  serveBluetoothLe(phone, [echo]);
});

/** Finds the accessory, connects it and takes its characteristic. */
async function connect() {
  let device: BleDevice | undefined;
  bluetoothLe.scanResults.subscribe(([result]) => {
    device = result?.device;
  });
  await bluetoothLe.startScan();
  await vi.advanceTimersByTimeAsync(1000);
  await bluetoothLe.stopScan();
  await device?.connect();
  const services = device?.discoverServices();
  await soon();
  const [service] = (await services) ?? [];
  return { device, characteristic: service?.characteristics[0] } as {
    device: BleDevice;
    characteristic: BleCharacteristic;
  };
}

/** Everything that a listener hears, as text. */
function listen(characteristic: BleCharacteristic) {
  const heard: string[] = [];
  characteristic.values.subscribe(({ source, bytes }) => heard.push(`${source} ${bytes}`));
  return heard;
}

test('a value stream repeats the last value and then tells where each new one comes from', async () => {
  const { characteristic } = await connect();
  const heard = listen(characteristic);
  echo.tell(9);
  await soon();
  await characteristic.setNotifyValue(true);
  echo.tell(2);
  await soon();
  await characteristic.read();
  await characteristic.write([0x103], { withoutResponse: true });
  expect(listen(characteristic)).toEqual(['last 3']);
  await soon();
  await expect(characteristic.write([4])).rejects.toThrow();
  await expect(
    characteristic.write(Array(510).fill(0), { withoutResponse: true }),
  ).rejects.toThrow();
  expect(heard).toEqual(['last ', 'notified 2', 'read 1', 'written 3', 'notified 3']);

  // A phone may end its notifications with the connection.
  const channel = `bluetooth_le/notifications/${echo.address}/${SERVICE}/${VALUE}`;
  (phone.events(channel) as Subject<unknown>).complete();
  phone.serveEvents(channel, new Subject());
  await characteristic.setNotifyValue(true);
  echo.tell(7);
  await soon();
  expect(heard.at(-1)).toBe('notified 7');
});

test('a device tells its state from the current one on, and its last value outlives a drop', async () => {
  const { device, characteristic } = await connect();
  await characteristic.read();
  const states: string[] = [];
  device.connectionState.subscribe((state) => states.push(state));
  await device.connect();
  echo.silent = true;
  const reading = expect(characteristic.read()).rejects.toThrow('not connected');
  echo.inReach.next(false);
  await reading;
  echo.silent = false;
  echo.inReach.next(true);
  const again = await connect();
  expect(states).toEqual(['connected', 'disconnected', 'connected']);
  expect(listen(again.characteristic)).toEqual(['last 1']);
});

test('each scan hears anew who is there', async () => {
  const heard: number[] = [];
  bluetoothLe.scanResults.subscribe((results) => heard.push(results.length));
  for (const inReach of [true, false]) {
    echo.inReach.next(inReach);
    await bluetoothLe.startScan();
    await vi.advanceTimersByTimeAsync(1000);
    await bluetoothLe.stopScan();
  }
  expect(heard).toEqual([1, 0]);
});

test('what the device leaves unanswered ends in time', async () => {
  const { device, characteristic } = await connect();
  echo.silent = true;
  const reading = expect(characteristic.read()).rejects.toThrow();
  await vi.advanceTimersByTimeAsync(15_000);
  await reading;

  await device.disconnect();
  const connecting = expect(device.connect({ limit: 10_000 })).rejects.toThrow();
  await vi.advanceTimersByTimeAsync(10_000);
  await connecting;
  echo.silent = false;
  await vi.advanceTimersByTimeAsync(60_000);
  expect(await firstValueFrom(device.connectionState)).toBe('disconnected');
});

test('an attempt that the phone never ends, though it was broken off, leaves the next one alone', async () => {
  const { device } = await connect();
  await device.disconnect();
  const invoke = phone.invoke.bind(phone);
  phone.invoke = (...call) => invoke(...call).catch(() => new Promise(() => {}));
  echo.silent = true;
  const first = expect(device.connect({ limit: 10_000 })).rejects.toThrow();
  await device.disconnect();
  echo.silent = false;
  await device.connect();
  await vi.advanceTimersByTimeAsync(10_000);
  await first;
  expect(await firstValueFrom(device.connectionState)).toBe('connected');
});
