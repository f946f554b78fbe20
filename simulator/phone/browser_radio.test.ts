import { firstValueFrom } from 'rxjs';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { BlePlugin } from '../../src/plugins/bluetooth_le/ble_plugin';
import { bluetoothLe } from '../../src/plugins/bluetooth_le/bluetooth_le';
import { connectHost } from '../../src/plugins/channel';
import { Ek44Earbuds } from '../accessories/ek44/ek44_earbuds';
import { serveBluetoothLe } from './bluetooth_le';
import { SimulatedPhone } from './simulated_phone';

/** Earbuds as a browser shows them. They answer when they are told to. */
class Earbuds extends EventTarget {
  id = 'a4=';
  name = 'Renamed';
  isForeign = false;
  requests: { bytes: Uint8Array; answer(): void }[] = [];
  gatt = {
    connect: async () => {},
    disconnect: () => this.dispatchEvent(new Event('gattserverdisconnected')),
    getPrimaryServices: async () => {
      if (this.isForeign) throw new DOMException('No services', 'NotFoundError');
      return [{ uuid: 'service', getCharacteristics: async () => [this.commands] }];
    },
  };
  watchAdvertisements = async () => {
    const data = new DataView(Uint8Array.of(9, 0, 1).buffer, 1);
    const event = Object.assign(new Event('advertisementreceived'), { rssi: -60 });
    this.dispatchEvent(Object.assign(event, { manufacturerData: new Map([[1494, data]]) }));
  };
  private commands = {
    uuid: 'commands',
    properties: { write: true },
    writeValueWithResponse: (bytes: Uint8Array) =>
      new Promise<void>((answer) => this.requests.push({ bytes, answer })),
  };
}

let phone: SimulatedPhone;
let earbuds: Earbuds;
const requestDevice = vi.fn();

beforeEach(() => {
  earbuds = new Earbuds();
  vi.stubGlobal('navigator', { bluetooth: { requestDevice } });
  requestDevice.mockReset().mockResolvedValue(earbuds);
  phone = new SimulatedPhone({ radio: 'real' });
  serveBluetoothLe(phone, [new Ek44Earbuds()]);
  connectHost(phone);
});
afterEach(() => vi.unstubAllGlobals());

async function choose() {
  await bluetoothLe.startScan(['Varnel Kite Tonelet Plus']);
  const [found] = await firstValueFrom(bluetoothLe.scanResults);
  if (!found) throw new Error('Nothing is found');
  await found.device.connect();
  return found.device;
}

test('earbuds that go by another name are offered and told apart by what they advertise', async () => {
  const { manufacturerData } = await choose();
  expect(manufacturerData).toEqual({ 1494: Uint8Array.of(0, 1) });
  // Earbuds of other brands carry the same maker's chip.
  const sign = {
    companyIdentifier: 1494,
    dataPrefix: Uint8Array.of(0, 1),
    mask: Uint8Array.of(0, 255),
  };
  expect(requestDevice.mock.lastCall).toMatchObject([
    {
      filters: [{ namePrefix: 'Varnel Kite Tonelet Plus' }, { manufacturerData: [sign] }],
      optionalServices: ['3c923a11-62b8-b7b9-ec38-0256ebdd759f'],
    },
  ]);
});

test('requests wait for each other, and a drop ends them all', async () => {
  const device = await choose();
  const [service] = await device.discoverServices();
  const write = (byte: number) => service?.characteristics[0]?.write([byte]);
  const sent = () => earbuds.requests.map(({ bytes }) => bytes[0]);
  const first = write(1);
  const others = Promise.allSettled([write(2), write(3)]);
  await vi.waitFor(() => expect(sent()).toEqual([1]));
  earbuds.requests[0]?.answer();
  await first;
  await vi.waitFor(() => expect(sent()).toEqual([1, 2]));
  earbuds.gatt.disconnect();
  expect((await others).map(({ status }) => status)).toEqual(['rejected', 'rejected']);
  expect(sent()).toEqual([1, 2]);
  expect(await firstValueFrom(device.connectionState)).toBe('disconnected');
});

test('what the radio can’t do fails, and nothing is left connected when it is switched off', async () => {
  requestDevice.mockRejectedValueOnce(new DOMException('Nothing chosen', 'NotFoundError'));
  await expect(bluetoothLe.startScan(['Lamp'])).rejects.toThrow('Nothing chosen');
  earbuds.isForeign = true;
  const device = await choose();
  expect(await device.discoverServices()).toEqual([]);
  await expect(BlePlugin.startJLOTA(device.remoteId, 'image')).rejects.toThrow('firmware');
  phone.change({ radio: 'simulated' });
  expect(await firstValueFrom(device.connectionState)).toBe('disconnected');
  await expect(device.connect()).rejects.toThrow('off');
});

test('an attempt that was given up connects nothing, unless the next one has begun', async () => {
  const device = await choose();
  await device.disconnect();
  const attempts: (() => void)[] = [];
  earbuds.gatt.connect = () => new Promise((answer) => attempts.push(answer));
  const begin = () =>
    device.connect().then(
      () => 'connected',
      () => 'given up',
    );
  const state = () => firstValueFrom(device.connectionState);

  const first = begin();
  await vi.waitFor(() => expect(attempts).toHaveLength(1));
  await device.disconnect();
  const disconnect = vi.spyOn(earbuds.gatt, 'disconnect');
  attempts[0]?.();
  expect([await first, await state()]).toEqual(['given up', 'disconnected']);
  expect(disconnect).toHaveBeenCalledOnce();

  void begin();
  await device.disconnect();
  const last = begin();
  await vi.waitFor(() => expect(attempts).toHaveLength(3));
  attempts[1]?.();
  attempts[2]?.();
  expect([await last, await state()]).toEqual(['connected', 'connected']);
});
