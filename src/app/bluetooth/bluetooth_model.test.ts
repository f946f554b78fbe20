import { BehaviorSubject, concat, NEVER, throwError } from 'rxjs';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { serveBluetoothLe } from '../../../simulator/phone/bluetooth_le';
import { createPhone } from '../../../simulator/phone/create_phone';
import type { LeAccessory } from '../../../simulator/phone/simulated_link';
import type { SimulatedPhone } from '../../../simulator/phone/simulated_phone';
import type { TextStore } from '../../../simulator/phone/storage';
import type { BleDevice } from '../../plugins/bluetooth_le/bluetooth_le';
import type { LifecycleState } from '../../plugins/phone/system';

let closeSheet: () => void;
vi.mock('../kit/dialogs/connect_dialog_util', () => ({
  ConnectDialogUtil: {
    showConnectBottomDialog: () =>
      new Promise<void>((resolve) => {
        closeSheet = resolve;
      }),
  },
}));

const SERVICE = '0000a0a0-0000-1000-8000-00805f9b34fb';
const BATTERY = '00002a19-0000-1000-8000-00805f9b34fb';

const lamp = (name: string, address = name) =>
  ({
    name,
    address,
    inReach: new BehaviorSubject(true),
    silent: false as boolean,
    services: { [SERVICE]: { [BATTERY]: { read: () => [80], write() {} } } },
  }) satisfies LeAccessory;

const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

/** Starts the app anew, with a model that notes what it is told. */
async function start(texts?: TextStore) {
  const phone = createPhone({}, texts);
  serveBluetoothLe(phone, [lamp('Lamp'), chillvane, kettle]);
  vi.resetModules();
  (await import('../../plugins/channel')).connectHost(phone);
  (await import('../../plugins/phone/system')).system.lifecycleState.subscribe();
  await (await import('../kit/sp_util')).SpUtil.getInstance();
  const { BluetoothModel } = await import('./bluetooth_model');

  class LampModel extends BluetoothModel {
    readonly told: unknown[] = [];
    cardConfig = { title: 'Lamp', image: 'lamp', openPage() {} };

    protected override connectStatChange(connected: boolean) {
      this.told.push(connected);
    }
    protected override async onServicesDiscovered(device: BleDevice) {
      const [service] = await device.discoverServices();
      this.batteryCharacteristic = service?.characteristics[0];
      this.told.push(await this.readBattery());
    }
  }
  const model = new LampModel();
  model.setFilters(['Chillvane', 'Lamp']);
  const other = new LampModel();
  other.setFilters(['Kettle']);
  return { phone, model, other };
}

let chillvane: ReturnType<typeof lamp>;
let kettle: ReturnType<typeof lamp>;
let phone: SimulatedPhone;
let model: Awaited<ReturnType<typeof start>>['model'];
let other: typeof model;

/** The first time takes long on a busy machine, which says nothing of the tests. */
beforeAll(() => import('./show_connect'), 60_000);

beforeEach(async () => {
  vi.useFakeTimers();
  closeSheet = () => {};
  chillvane = lamp('Varnel Kite Chillvane Pro ');
  kettle = lamp('Kettle');
  ({ phone, model, other } = await start());
  allowLocation('granted');
});

const allowLocation = (locationWhenInUse: 'granted' | 'ask' | 'askAgain') =>
  phone.change({ permissions: { ...phone.settings.value.permissions, locationWhenInUse } });

/** What the connect sheet shows. */
const shown = () => {
  const { scanning, scanDevice, justConnected, connectionState } = model;
  return [
    scanning && 'scanning',
    scanDevice && 'connect now',
    justConnected && 'just connected',
    connectionState,
  ].filter(Boolean);
};

/** Opens the connect sheet, as far as nothing keeps it closed. */
async function openSheet(names?: string[]) {
  closeSheet();
  await pass(0);
  void model.startScan(names);
  await vi.dynamicImportSettled();
}

async function find(names?: string[]) {
  await openSheet(names);
  await pass(1);
  return model.scanDevice as BleDevice;
}

test('an accessory is found, connected, and back by itself after a drop', async () => {
  await openSheet();
  expect(shown()).toEqual(['scanning', 'disconnected']);
  await pass(1);
  expect(shown()).toEqual(['connect now', 'disconnected']);
  expect(model.deviceName).toBe('Varnel Kite Chillvane Pro');

  void model.connect(model.scanDevice as BleDevice);
  expect(shown()).toEqual(['connect now', 'connecting']);
  await pass(0.5);
  expect(shown()).toEqual(['just connected', 'connecting']);
  await pass(0.5);
  expect(shown()).toEqual(['connected']);
  expect(model.isConnected).toBe(true);

  chillvane.inReach.next(false);
  await pass(10);
  expect(shown()).toEqual(['disconnected']);
  chillvane.inReach.next(true);
  await pass(2);
  expect(model.isConnected).toBe(true);
  expect(model.told).toEqual([true, 80, false, true, 80]);

  const { CacheDeviceManager } = await import('./cache_device_manager');
  CacheDeviceManager.removeDevice(chillvane.name, chillvane.address);
  model.disconnect(model.device);
  await pass(10);
  expect(shown()).toEqual(['disconnected']);
});

test('an accessory that was connected before also comes back after a start of the app', async () => {
  void model.connect(await find());
  await pass(1);
  ({ phone, model } = await start(phone.texts));
  await phone.invoke('bluetooth_le/methods', 'startScan');
  await pass(2);
  expect([model.deviceName, ...shown()]).toEqual(['Varnel Kite Chillvane Pro', 'connected']);
});

test('a failed attempt ends, and the next one can begin', async () => {
  const device = await find();
  chillvane.silent = true;
  void model.connect(device);
  await pass(34);
  expect(shown()).toEqual(['connect now', 'connecting']);
  chillvane.inReach.next(false);
  await pass(1);
  expect(shown()).toEqual(['connect now', 'disconnected']);
  chillvane.inReach.next(true);
  await pass(1);
  expect(shown()).toEqual(['connect now', 'disconnected']);

  void model.connect(device);
  await pass(1);
  // The user closes the sheet and starts again.
  await find();
  expect(shown()).toEqual(['connect now', 'disconnected']);
  chillvane.silent = false;
  void model.connect(device);
  await pass(40);
  expect(shown()).toEqual(['connected']);
});

test('a look at another accessory doesn’t keep the connected one from coming back', async () => {
  void model.connect(await find());
  await pass(2);
  expect((await find(['Lamp'])).lastAdvertisedName).toBe('Lamp');
  chillvane.inReach.next(false);
  closeSheet();
  await pass(2);
  chillvane.inReach.next(true);
  await pass(3);
  expect([model.deviceName, ...shown()]).toEqual(['Varnel Kite Chillvane Pro', 'connected']);
});

test('a search for another type that is given up lets the known accessory come back', async () => {
  void model.connect(await find());
  await pass(2);
  closeSheet();
  chillvane.inReach.next(false);
  await pass(10);
  await openSheet(['Nothing of that name']);
  await pass(5);
  closeSheet();
  await pass(1);
  chillvane.inReach.next(true);
  await pass(3);
  expect([model.deviceName, ...shown()]).toEqual(['Varnel Kite Chillvane Pro', 'connected']);
});

test('a search that ends before it has begun leaves no scan behind', async () => {
  const scanning = vi.fn();
  phone.events('bluetooth_le/scanning').subscribe(scanning);
  model.search();
  model.endSearch();
  await pass(30);
  expect(scanning).toHaveBeenLastCalledWith(false);
});

test('the scan goes on for an accessory that is awaited, and ends with the last one', async () => {
  const scanning = vi.fn();
  phone.events('bluetooth_le/scanning').subscribe(scanning);
  const device = await find();
  expect(scanning).toHaveBeenLastCalledWith(false);
  closeSheet();
  void other.startScan();
  await vi.dynamicImportSettled();
  await pass(1);
  void other.connect(other.scanDevice as BleDevice);
  await pass(1);
  closeSheet();
  kettle.inReach.next(false);
  await pass(2);

  expect(await find()).toBe(device);
  kettle.inReach.next(true);
  await pass(2);
  expect(other.isConnected).toBe(true);
  expect(scanning).toHaveBeenLastCalledWith(false);
});

test('behind another app the search rests after five minutes, until the user returns', async () => {
  const scanning = vi.fn();
  phone.events('bluetooth_le/scanning').subscribe(scanning);
  const turn = (state: LifecycleState) => phone.emit('phone/lifecycle', state);
  void model.connect(await find());
  await pass(1);
  closeSheet();
  turn('paused');
  await pass(310);
  turn('resumed');
  expect(scanning).toHaveBeenLastCalledWith(false); // nobody is away

  turn('paused');
  chillvane.inReach.next(false);
  await pass(290);
  expect(scanning).toHaveBeenLastCalledWith(true);
  await pass(20);
  expect(scanning).toHaveBeenLastCalledWith(false);
  chillvane.inReach.next(true);
  turn('resumed');
  await pass(2);
  expect(model.isConnected).toBe(true);
});

test('an accessory that is heard but can’t be connected isn’t tried all night behind another app', async () => {
  void model.connect(await find());
  await pass(2);
  closeSheet();
  phone.emit('phone/lifecycle', 'paused');
  await pass(3600);
  chillvane.silent = true;
  chillvane.inReach.next(false);
  await pass(1);
  chillvane.inReach.next(true);
  await pass(60);
  expect(shown()).toEqual(['connecting']); // it still has its five minutes
  await pass(300);
  const invoke = vi.spyOn(phone, 'invoke');
  await pass(3600);
  expect(invoke.mock.calls.filter(([, method]) => method !== 'stopScan')).toEqual([]);
  chillvane.silent = false;
  phone.emit('phone/lifecycle', 'resumed');
  await pass(2);
  expect(model.isConnected).toBe(true);
});

test('the first search rests too, and is left out while nobody is awaited', async () => {
  const search = async (texts?: TextStore) => {
    const told: unknown[] = [];
    const { phone } = await start(texts);
    phone.change({ location: false }); // nothing is ever heard
    phone.events('bluetooth_le/scanning').subscribe((isOn) => told.push(isOn));
    phone.emit('phone/lifecycle', 'paused');
    await pass(5);
    const [early] = told.slice(-1);
    await pass(300);
    return [early, told.at(-1)];
  };
  void model.connect(await find());
  await pass(1);
  expect(await search(phone.texts)).toEqual([true, false]);
  expect(await search()).toEqual([false, false]);
});

/** A remembered accessory that has dropped, and that the user has looked for and found. */
async function foundAgain() {
  void model.connect(await find(['Chillvane']));
  await pass(2);
  chillvane.inReach.next(false);
  await openSheet(['Chillvane']);
  chillvane.inReach.next(true);
  await pass(2);
  return model.scanDevice as BleDevice;
}

test('a remembered accessory that the user has left in the sheet waits for the user', async () => {
  void model.connect(await find());
  await pass(2);
  const { device } = model;
  await openSheet(['Chillvane']);
  chillvane.inReach.next(false);
  await pass(1);
  chillvane.inReach.next(true);
  await pass(5);
  expect(model.scanDevice).toBe(device);
  closeSheet();
  await pass(5);
  expect(shown()).toEqual(['connect now', 'disconnected']);
});

test.each([4, 50])(
  'a remembered accessory comes back though the sheet was closed %s s after a vain attempt began',
  async (seconds) => {
    const device = await foundAgain();
    chillvane.inReach.next(false);
    void model.connect(device);
    await pass(seconds);
    closeSheet();
    await pass(60);
    chillvane.inReach.next(true);
    await pass(40);
    expect(shown()).toEqual(['connected']);
  },
);

test('a remembered accessory that is heard again after a vain attempt comes back, too', async () => {
  const device = await foundAgain();
  chillvane.silent = true;
  void model.connect(device);
  await pass(40);
  expect(shown()).toEqual(['connect now', 'disconnected']);
  closeSheet();
  chillvane.silent = false;
  await pass(4);
  expect(shown()).toEqual(['connected']);
});

test('a remembered accessory that is found anew after a vain attempt, and left alone, waits', async () => {
  const device = await foundAgain();
  chillvane.silent = true;
  void model.connect(device);
  await pass(40);
  await find(['Chillvane']);
  closeSheet();
  chillvane.silent = false;
  await pass(40);
  expect(shown()).toEqual(['connect now', 'disconnected']);
});

test('so does one that came back by itself after a vain attempt', async () => {
  const device = await foundAgain();
  chillvane.inReach.next(false);
  void model.connect(device);
  await pass(50);
  closeSheet();
  chillvane.inReach.next(true);
  await pass(40);
  expect(shown()).toEqual(['connected']);
  chillvane.inReach.next(false);
  await openSheet(['Chillvane']);
  chillvane.inReach.next(true);
  await pass(5);
  closeSheet();
  await pass(40);
  expect(shown()).toEqual(['connect now', 'disconnected']);
});

test('a remembered accessory comes back though it was looked for once more after a vain attempt', async () => {
  const device = await foundAgain();
  chillvane.silent = true;
  void model.connect(device);
  await pass(5);
  chillvane.inReach.next(false);
  await pass(35);
  await openSheet(['Chillvane']);
  await pass(10);
  closeSheet();
  chillvane.silent = false;
  chillvane.inReach.next(true);
  await pass(4);
  expect(shown()).toEqual(['connected']);
});

test('an accessory that is awaited comes back though the phone refuses a search for the user', async () => {
  void model.connect(await find());
  await pass(2);
  closeSheet();
  chillvane.inReach.next(false);
  await pass(2);
  const invoke = phone.invoke.bind(phone);
  phone.invoke = async (channel, method, names) => {
    if (method === 'startScan' && names) throw new Error('too often');
    return invoke(channel, method, names);
  };
  void other.startScan();
  await vi.dynamicImportSettled();
  chillvane.inReach.next(true);
  await pass(5);
  expect([other.cannotSearch, ...shown()]).toEqual([true, 'connected']);
});

test('the search outlives a fault of the phone’s scan, and begins ever more seldom meanwhile', async () => {
  await find();
  closeSheet();
  await pass(2); // nobody listens any more
  const results = phone.events('bluetooth_le/scanResults');
  const busy = throwError(() => new Error('busy'));
  phone.serveEvents('bluetooth_le/scanResults', concat([[]], busy));
  const invoke = vi.spyOn(phone, 'invoke');
  await openSheet();
  await pass(10);
  expect(invoke.mock.calls.filter(([, method]) => method === 'startScan')).toHaveLength(5);
  await phone.invoke('bluetooth_le/methods', 'stopScan'); // it has ended with the fault
  phone.serveEvents('bluetooth_le/scanResults', results);
  await pass(10);
  expect(shown()).toEqual(['connect now', 'disconnected']);
});

test('a search that is refused late doesn’t end the one that the user has begun since', async () => {
  void model.connect(await find());
  await pass(2);
  closeSheet();
  await pass(1);
  const wanted: unknown[] = [];
  const invoke = phone.invoke.bind(phone);
  phone.invoke = async (channel, method, names) => {
    if (method === 'startScan' && wanted.push(names) === 1) {
      await new Promise((resolve) => setTimeout(resolve, 1000));
      throw new Error('not ready');
    }
    return invoke(channel, method, names);
  };
  chillvane.inReach.next(false);
  await pass(1);
  void other.startScan();
  await vi.dynamicImportSettled();
  await pass(10);
  expect(wanted).toEqual([undefined, ['Kettle']]);
});

test('a phone whose Bluetooth is on but can’t search yet is asked again', async () => {
  void model.connect(await find());
  await pass(2);
  closeSheet();
  phone.change({ bluetooth: false });
  const invoke = vi.spyOn(phone, 'invoke').mockRejectedValue(new Error('not ready'));
  phone.change({ bluetooth: true });
  await pass(1);
  invoke.mockRestore();
  await pass(5);
  expect(shown()).toEqual(['connected']);
});

test('a connection that fails to come back is tried again', async () => {
  void model.connect(await find());
  await pass(2);
  closeSheet();
  chillvane.silent = true;
  chillvane.inReach.next(false);
  chillvane.inReach.next(true);
  await pass(40);
  expect(shown()).toEqual(['connecting']);
  chillvane.silent = false;
  await pass(40);
  expect(shown()).toEqual(['connected']);
});

test('an accessory that can’t be spoken to is connected ever more seldom', async () => {
  const device = await find();
  closeSheet();
  const readBattery = vi.spyOn(model, 'readBattery').mockRejectedValue(new Error('unreadable'));
  void model.connect(device);
  await pass(60);
  expect(readBattery.mock.calls.length).toBeLessThan(10);
  readBattery.mockRestore();
  await pass(20);
  chillvane.inReach.next(false);
  await pass(1);
  chillvane.inReach.next(true);
  await pass(2);
  expect(model.isConnected).toBe(true);
});

test('a connection lost within its first second is not shown as one', async () => {
  void model.connect(await find());
  await pass(0.5);
  chillvane.inReach.next(false);
  await pass(2);
  expect(shown()).toEqual(['disconnected']);
});

test('another accessory takes the place of the connected one', async () => {
  void model.connect(await find());
  await pass(2);
  const lampDevice = await find();
  expect(model.deviceName).toBe('Varnel Kite Chillvane Pro');
  void model.connect(lampDevice);
  await pass(2);
  expect([model.deviceName, ...shown()]).toEqual(['Lamp', 'connected']);
  expect(model.told).toEqual([true, 80, false, true, 80]);
  expect((await find()).lastAdvertisedName).toBe(chillvane.name);
});

test('what can’t be read or written is told to the caller', async () => {
  expect(await model.writeCharacteristic(undefined, [1])).toBe(false);
  await expect(model.readCharacteristic()).rejects.toThrow('device not connect');
  void model.connect(await find());
  await pass(1);
  const battery = model.batteryCharacteristic;
  expect(await model.writeCharacteristic(battery, [1], { withoutResponse: false })).toBe(true);
  expect(await model.writeCharacteristic(battery, [1])).toBe(false);
  await expect(model.readCharacteristic()).rejects.toThrow('characteristic is null');
});

test('an accessory that is awaited is looked for again after the user has chosen another', async () => {
  void model.connect(await find());
  await pass(1);
  closeSheet();
  chillvane.inReach.next(false);
  await pass(1);
  const invoke = vi.spyOn(phone, 'invoke');
  const lastScan = () => invoke.mock.calls.findLast(([, method]) => method === 'startScan');
  void other.startScan();
  await vi.dynamicImportSettled();
  await pass(1);
  // A phone that can only let the user choose hears nobody else then.
  expect(lastScan()?.[2]).toEqual(['Kettle']);
  void other.connect(other.scanDevice as BleDevice);
  await pass(1);
  expect(lastScan()?.[2]).toBeUndefined();
});

test('without Bluetooth or the location nothing is looked for', async () => {
  const looksFor = async () => {
    await openSheet();
    return model.scanning;
  };
  allowLocation('ask');
  expect(await looksFor()).toBe(false);
  phone.change({ bluetooth: false });
  allowLocation('granted');
  expect(await looksFor()).toBe(false);
  phone.change({ bluetooth: true });
  allowLocation('askAgain');
  expect(await looksFor()).toBe(true);
});

test('after a failed attempt the search goes on, also once Bluetooth was switched off and on', async () => {
  const device = await find();
  chillvane.silent = true;
  void model.connect(device);
  await pass(34);
  chillvane.inReach.next(false);
  await pass(1);
  expect(model.isMissed).toBe(true);
  phone.change({ bluetooth: false });
  await pass(1);
  phone.change({ bluetooth: true });
  await pass(1);
  chillvane.inReach.next(true);
  await pass(2);
  expect(model.isMissed).toBe(false);
});

test('a search that can’t begin ends, and so does the wait for a phone that tells nothing', async () => {
  await openSheet();
  phone.change({ bluetooth: false });
  model.search();
  expect(shown()).toEqual(['scanning', 'disconnected']);
  await pass(0);
  expect(shown()).toEqual(['disconnected']);
  phone.change({ bluetooth: true });
  closeSheet();
  await pass(0);
  phone.serveEvents('bluetooth_le/adapterState', NEVER);
  const ended = vi.fn();
  void model.startScan().then(ended);
  await vi.dynamicImportSettled();
  expect(ended).not.toHaveBeenCalled();
  await pass(2);
  expect(ended).toHaveBeenCalled();
});

test('a search goes over to the phone’s other radio', async () => {
  const requestDevice = vi.fn().mockRejectedValue(new DOMException('Closed', 'NotFoundError'));
  vi.stubGlobal('navigator', { bluetooth: { requestDevice } });
  chillvane.inReach.next(false);
  await openSheet(['Chillvane']);
  await pass(2);
  phone.change({ radio: 'real' });
  await vi.dynamicImportSettled();
  await pass(0);
  expect(requestDevice).toHaveBeenCalledOnce();
  expect(shown()).toEqual(['disconnected']);
  chillvane.inReach.next(true);
  phone.change({ radio: 'simulated' });
  await pass(1);
  expect(shown()).toEqual(['connect now', 'disconnected']);
  vi.unstubAllGlobals();
});

test('Bluetooth that goes off ends whatever was on, and brings it back', async () => {
  await openSheet();
  phone.change({ bluetooth: false });
  expect(shown()).toEqual(['disconnected']);
  phone.change({ bluetooth: true });
  await pass(1);
  expect(shown()).toEqual(['connect now', 'disconnected']);

  void model.connect(model.scanDevice as BleDevice);
  phone.change({ bluetooth: false });
  expect(shown()).toEqual(['connect now', 'disconnected']);
  phone.change({ bluetooth: true });
  void model.connect(model.scanDevice as BleDevice);
  await pass(2);
  expect(shown()).toEqual(['connected']);
  closeSheet();

  phone.change({ bluetooth: false });
  expect(shown()).toEqual(['disconnected']);
  expect(model.told).toEqual([true, 80, false]);
  await pass(60);
  const invoke = vi.spyOn(phone, 'invoke');
  phone.change({ bluetooth: true });
  await pass(2);
  expect(shown()).toEqual(['connected']);
  // Phones refuse a scan that is begun too often.
  expect(invoke.mock.calls.filter(([, method]) => method === 'startScan')).toHaveLength(1);
});
