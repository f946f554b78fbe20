import { merge, Subject } from 'rxjs';
import { beforeEach, expect, test, vi } from 'vitest';
import {
  type CoolerType,
  coolerTypes,
} from '../../../../simulator/accessories/coolers/cooler_types';
import type { PhoneCooler } from '../../../../simulator/accessories/coolers/phone_cooler';
import { phoneCoolers } from '../../../../simulator/accessories/coolers/phone_coolers';
import type { BenchRow } from '../../../../simulator/panel/bench_row';
import { serveBluetoothLe } from '../../../../simulator/phone/bluetooth_le';
import { createPhone } from '../../../../simulator/phone/create_phone';
import { memoryTexts } from '../../../../simulator/phone/storage';
import { BleDevice, type ConnectionState } from '../../../plugins/bluetooth_le/bluetooth_le';
import { connectHost } from '../../../plugins/channel';
import { files } from '../../../plugins/phone/files';
import { CacheDeviceManager } from '../../bluetooth/cache_device_manager';
import { crc16 } from '../../bluetooth/crc16';
import { SpUtil } from '../../kit/sp_util';
import { NewUpgradeRepository } from '../../web/new_upgrade_repository';
import { UpgradeRepository } from '../../web/upgrade_repository';
import { CoolerModel } from '../cooler_model';

const PATH = '/firmwares/cooler_firmware.bin';
const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

let cooler: PhoneCooler;
let model: CoolerModel;
let device: BleDevice;

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(CacheDeviceManager, 'isKnown').mockReturnValue(false); // each test connects by itself
  vi.spyOn(NewUpgradeRepository, 'checkVersion').mockResolvedValue(undefined);
  vi.spyOn(UpgradeRepository, 'checkCoolerVersion').mockResolvedValue(undefined);
  return meet(coolerTypes[0] as CoolerType);
});

/** A cooler, connected, and an image for it that takes it a second. */
async function meet({ name, target, version }: Pick<CoolerType, 'name' | 'target' | 'version'>) {
  const phone = createPhone();
  const coolers = phoneCoolers(memoryTexts());
  cooler = coolers.find((one) => one.name === name) as PhoneCooler;
  turn('Firmware', version);
  serveBluetoothLe(phone, coolers);
  connectHost(phone);
  await SpUtil.getInstance();
  model = new CoolerModel();
  device = new BleDevice(cooler.address);
  device.lastAdvertisedName = cooler.name;
  await connect();
  const image = new Uint8Array(2700);
  image.set(new TextEncoder().encode(`${target} NEW\n`));
  await files.write(PATH, image);
}

async function connect() {
  void model.connect(device);
  await pass(0.1);
  await vi.dynamicImportSettled();
  await pass(4);
}

/** The cooler takes the image, restarts, and is connected anew. */
async function comeBack() {
  await pass(6);
  await connect();
}

function startOta(onProgress: (percent: number) => void) {
  model.hasNewFirmware = true;
  return model.startOta(PATH, onProgress);
}

const row = (label: string) => cooler.rows().find((one) => one.label === label) as BenchRow;
const turn = (label: string, value: unknown) =>
  (row(label) as { set(value: unknown): void }).set(value);
/** Another one comes at once. */
const replace = () => {
  device = Object.assign(new BleDevice(cooler.address), { lastAdvertisedName: cooler.name });
  void model.connect(device);
};
const drop = () => (row('Drop') as { press(): void }).press();

test('an image goes in numbered, sealed packets, and the end tells their number', async () => {
  expect(crc16(new TextEncoder().encode('123456789'))).toBe(0x4b37);
  await files.write(
    PATH,
    Uint8Array.from({ length: 40 }, (_, index) => index),
  );
  const receive = vi.spyOn(cooler, 'receiveImage');
  const onProgress = vi.fn();
  void startOta(onProgress);
  await pass(1.6);
  expect(onProgress.mock.calls).toEqual([[34], [67]]);
  const packets = receive.mock.calls.map(([packet]) => [...packet]);
  expect(packets.map((bytes) => bytes.slice(0, -2))).toEqual([
    [],
    [0, 0, ...Array.from({ length: 16 }, (_, index) => index)],
    [1, 0, ...Array.from({ length: 16 }, (_, index) => 16 + index)],
    [2, 0, 32, 33, 34, 35, 36, 37, 38, 39, ...Array(8).fill(0xff)],
    [2, 0xff, 2, 0, 0xfd, 0xff],
  ]);
});

test.each([
  ...coolerTypes,
  // The last version that knows no question before an update.
  {
    name: 'Varnel Kite Chillvane 3Pro',
    target: 'VARNELKITE_COOLER_V3_PRO',
    version: 'CL51220518V1',
  },
])('the $name with $version takes its update', async (type) => {
  await meet(type);
  const done = startOta(() => {});
  await comeBack();
  expect(await done).toBe(true);
  expect(row('Firmware')).toMatchObject({ value: 'NEW' });
});

test('an old cooler that ends its version with a NUL is not asked before its update either', async () => {
  await meet({
    name: 'Varnel Kite Chillvane 3Pro',
    target: 'VARNELKITE_COOLER_V3_PRO',
    version: 'CL51220518V1',
  });
  cooler.answers([4, 48], ([length = 0, ...rest]) => [[length + 1, ...rest, 0]], { times: 2 });
  drop();
  await connect();
  const done = startOta(() => {});
  await comeBack();
  expect(await done).toBe(true);
});

test('a cooler whose agreement to an update is lost is asked again after 10 s', async () => {
  cooler.answers([11, 0], () => []);
  const done = startOta(() => {});
  await pass(10);
  await comeBack();
  expect(await done).toBe(true);
});

test('a late word about the supply voltage refuses no update', async () => {
  const voltage = Uint8Array.of(9, 11, 16, 0, 0, 244, 1, 244, 1);
  cooler.answers([11, 0], (own) => [voltage, own]);
  const done = startOta(() => {});
  await comeBack();
  expect(await done).toBe(true);
});

test('an update is taken where the phone says for a while that the cooler leaves', async () => {
  const leaving = new Subject<ConnectionState>();
  vi.spyOn(device, 'connectionState', 'get').mockReturnValue(
    merge(device.connectionState, leaving),
  );
  const restart = cooler.restart.bind(cooler);
  vi.spyOn(cooler, 'restart').mockImplementation((time) => {
    leaving.next('disconnecting');
    setTimeout(() => restart(time), 1000);
  });
  const done = startOta(() => {});
  await pass(1);
  await comeBack();
  expect(await done).toBe(true);
});

test.each([
  ['stays away', () => {}],
  [
    'leaves its place to another',
    () => {
      device = new BleDevice('C0:00:00:00:00:02');
      return connect();
    },
  ],
])('of an update whose cooler %s nothing is known', async (_, replace) => {
  const done = startOta(() => {});
  await pass(4.5);
  cooler.near.next(false);
  await replace();
  await pass(60);
  expect(await done).toBeUndefined();
});

test.each<[way: string, seconds: number, spoil: () => unknown]>([
  ['is refused', 2, () => turn('Refuse the update', true)],
  ['is refused at length', 2, () => cooler.answers([11, 0], () => [[6, 11, 0, 0, 0, 7]])],
  ['gets no answer', 122, () => Object.assign(cooler, { silent: true })],
  [
    'gets no answer at its end',
    124,
    () => setTimeout(() => Object.assign(cooler, { silent: true }), 1500),
  ],
  ['loses the cooler before it begins', 2, () => setTimeout(drop, 500)],
  ['finds another cooler in the place of its own', 2, () => setTimeout(replace, 100)],
  ['meets another cooler on its way', 2, () => setTimeout(replace, 1503)],
  [
    'loses the cooler while that thinks',
    4,
    () => {
      Object.assign(cooler, { silent: true });
      setTimeout(drop, 3000);
    },
  ],
  ['loses the cooler on its way', 2, () => setTimeout(drop, 1503)],
  ['finds no file', 2, () => files.delete(PATH)],
  ['finds an empty file', 2, () => files.write(PATH, new Uint8Array())],
  [
    "brings another cooler's image",
    11,
    () => {
      setTimeout(() => void model.connect(device), 6000);
      return files.write(PATH, new Uint8Array(2700));
    },
  ],
])('an update that %s ends and can be tried again', async (_, seconds, spoil) => {
  const image = await files.read(PATH);
  await spoil();
  const ended = vi.fn();
  void startOta(() => {}).then(ended);
  await pass(seconds);
  expect(ended.mock.calls).toEqual([[false]]);

  turn('Refuse the update', false);
  Object.assign(cooler, { silent: false });
  await files.write(PATH, image);
  if (!model.connected) await connect();
  turn('Temperature', -5);
  await pass(5);
  expect(model.coolerDeviceBean.temperature).toBe(-5);

  const again = startOta(() => {});
  expect(await startOta(() => {})).toBe(false);
  turn('Temperature', 5);
  await pass(2.2);
  expect(model.coolerDeviceBean.temperature).toBe(-5);
  await comeBack();
  expect(await again).toBe(true);
  expect(row('Firmware')).toMatchObject({ value: 'NEW' });
});
