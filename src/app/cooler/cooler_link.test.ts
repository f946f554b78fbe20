import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type CoolerType, coolerTypes } from '../../../simulator/accessories/coolers/cooler_types';
import { PhoneCooler } from '../../../simulator/accessories/coolers/phone_cooler';
import { serveBluetoothLe } from '../../../simulator/phone/bluetooth_le';
import { createPhone } from '../../../simulator/phone/create_phone';
import { memoryTexts } from '../../../simulator/phone/storage';
import { BleDevice } from '../../plugins/bluetooth_le/bluetooth_le';
import { connectHost } from '../../plugins/channel';
import { files } from '../../plugins/phone/files';
import { system } from '../../plugins/phone/system';
import { showToast } from '../kit/dialogs/toast';
import { bus } from '../kit/event_bus';
import { SpUtil } from '../kit/sp_util';
import { S } from '../text/s';
import type { CheckFirmwareUpdateData } from '../web/check_firmware_update_data';
import { NewUpgradeRepository } from '../web/new_upgrade_repository';
import { UpgradeRepository } from '../web/upgrade_repository';
import { checkCoolerUpdate } from './check_cooler_update';
import { linkOf } from './cooler_link';
import { CoolerModel } from './cooler_model';

vi.mock('../kit/dialogs/toast', () => {
  const showToast = vi.fn();
  return { showToast, showErrorToast: showToast };
});

/** What a cooler tells in answer to a command, by the command's group and operation. */
type Answers = Record<string, number[]>;

const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

let cooler: PhoneCooler;
/** The commands that the cooler has got. */
let heard: string[];
let model: CoolerModel;

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2026, 0, 2, 3, 4, 5, 6) });
  vi.spyOn(NewUpgradeRepository, 'checkVersion').mockResolvedValue(undefined);
  vi.spyOn(UpgradeRepository, 'checkCoolerVersion').mockResolvedValue(undefined);
});

afterEach(() => {
  cooler.inReach.next(false);
  vi.clearAllMocks();
});

/** Lets the cooler tell this from now on. */
function answer(answers: Answers) {
  for (const [command, payload] of Object.entries(answers)) {
    const bytes = command.split(' ').map(Number);
    const reply = [4 + payload.length, ...bytes, 0, ...payload];
    cooler.answers(bytes, () => [reply], { times: Number.POSITIVE_INFINITY });
  }
}

/** A cooler of this name, connected a moment ago. */
async function connect(name: string, answers: Answers = {}) {
  const type = coolerTypes.find((type) => type.name === name) as CoolerType;
  cooler = new PhoneCooler(type, 'C0:01', memoryTexts());
  heard = [];
  const receive = cooler.receive.bind(cooler);
  vi.spyOn(cooler, 'receive').mockImplementation((frame) => {
    heard.push(frame.join());
    receive(frame);
  });
  answer(answers);
  const phone = createPhone();
  serveBluetoothLe(phone, [cooler]);
  connectHost(phone);
  await SpUtil.getInstance();
  model = new CoolerModel();
  const device = new BleDevice(cooler.address);
  device.lastAdvertisedName = name;
  void model.connect(device);
  await vi.dynamicImportSettled();
  await pass(1);
}

const text = (words: string) => [...new TextEncoder().encode(words)];
const degrees = (value: number) => ({ '6 0': [0, value, 0, 0, 0] });

test('a cooler tells how it is soon after the connection, and its temperature from then on', async () => {
  await connect('Varnel Kite Chillvane 4pro', {
    ...degrees(246),
    '2 16': [20],
    '4 48': text('CL60231105V0'),
    '6 40': [0],
  });
  expect(heard).toEqual([]);
  expect(model.coolerDeviceBean.lowTempProtection).toBeUndefined();
  await pass(3);
  expect(model.coolerDeviceBean).toEqual({
    deviceName: cooler.name,
    firmwareVersion: 'CL60231105V0',
    temperature: -10,
    fanMode: 20,
    lowTempProtection: false,
  });
  cooler.frames.next(Uint8Array.of(132, 6, 1, 200));
  await pass(0.1);
  expect(model.coolerDeviceBean.temperature).toBe(-56);
  heard = [];
  await pass(4);
  expect(heard).toEqual(['5,6,0,0,0', '5,6,0,0,0']);

  cooler.inReach.next(false);
  const { temperature, firmwareVersion } = model.coolerDeviceBean;
  expect([temperature, firmwareVersion]).toEqual([undefined, '']);
});

test('what comes once more answers no other question', async () => {
  await connect('Varnel Kite Chillvane 4pro');
  cooler.answers([6, 40], (own) => [[9, 6, 0, 0, 0, 25, 0, 0, 0], own]);
  await pass(3);
  expect(model.coolerDeviceBean.lowTempProtection).toBe(true);

  await connect('Varnel Kite Chillvane 2Pro');
  cooler.memory.change({ isLit: false });
  cooler.answers([1, 16], (own) => [[20, 1, 24, 0, ...cooler.memory.value.light], own]);
  await pass(3);
  const { light } = linkOf(model);
  expect(light.isOn).toBe(false);
  const taken = [5, 1, 8, 0, 0];
  cooler.answers([1, 8], () => [taken]);
  cooler.answers([1, 16], (own) => [taken, own]);
  cooler.memory.change({ isLit: true });
  void light.setLightState(true);
  await pass(0.1);
  expect(light.isOn).toBe(true);
});

test.each([0, 1100])(
  'a cooler that acts a moment after its answer, and tells that %s ms late, is shown as it then is',
  async (late) => {
    await connect('Varnel Kite Chillvane 4pro');
    await pass(5);
    const { fanMode } = model.coolerDeviceBean;
    cooler.answers([2, 16], (own) => [own.with(4, fanMode)], { times: 1, late });
    model.setFanMode(50);
    await pass(late / 1000 + 0.5);
    expect(model.coolerDeviceBean.fanMode).toBe(fanMode);
    await pass(2);
    expect(model.coolerDeviceBean.fanMode).toBe(50);
  },
);

test('a change of the light doesn’t undo the one before, which the cooler has yet to make', async () => {
  await connect('Varnel Kite Chillvane 3Pro');
  await pass(5);
  const { light, requests } = linkOf(model);
  const former = Uint8Array.of(4, 1, 24, 0, ...cooler.memory.value.light);
  cooler.answers([1, 24], () => [former.with(0, former.length)]);
  light.setLightMode('TWINKLING');
  const [effect] = light.lightEffectParamBean.getCmd().slice(4);
  await pass(0.1);
  void requests.read(light.reading);
  await pass(0.5);
  light.setSpeed('LIGHT_SPEED_FAST');
  await pass(3);
  expect(cooler.memory.value.light[0]).toBe(effect);
});

test('a light that the cooler changes itself right after the app is shown soon', async () => {
  await connect('Varnel Kite Chillvane 3Pro');
  await pass(5);
  const { light, requests } = linkOf(model);
  light.setSpeed('LIGHT_SPEED_FAST');
  await pass(0.1);
  const [, ...others] = cooler.memory.value.light;
  cooler.memory.change({ light: [5, ...others] });
  void requests.read(light.reading);
  await pass(3);
  expect(light.lightEffectParamBean.getCmd()[4]).toBe(5);
});

test('the time left never grows, and is seldom asked for, though the phone’s clock is set back', async () => {
  await connect('Varnel Kite Gripfrost 3Pro');
  await pass(4.5);
  heard = [];
  linkOf(model).timeOff.sendTimeOff(60);
  await pass(0.1);
  vi.setSystemTime(Date.now() + 4); // as timers fire a little late
  let last = 60;
  for (let tenths = 0; tenths < 50; tenths++) {
    await pass(0.1);
    const left = model.timeOffMinutes + model.timeOffSeconds / 60;
    expect(left).toBeLessThanOrEqual(last);
    last = left;
  }
  vi.setSystemTime(0);
  await pass(60);
  expect(heard.filter((frame) => frame === '5,8,8,0,0').length).toBeLessThan(4);
});

test('what is set while the cooler is away does not reach it later', async () => {
  await connect('Varnel Kite Chillvane 3Pro');
  const device = model.device as BleDevice;
  cooler.inReach.next(false);
  model.setFanMode(80);
  model.setLowTECControl(false);
  cooler.inReach.next(true);
  void model.connect(device);
  await pass(9);
  expect(heard).toContain('5,6,0,0,0');
  expect(heard.filter((frame) => /^5,(2,0|5|6,40),/.test(frame))).toEqual([]);
});

test('a change that a silent cooler misses is taken back', async () => {
  await connect('Varnel Kite Gripfrost 3Pro', { '2 16': [50] });
  await pass(3);
  cooler.silent = true;
  model.setFanMode(250);
  expect(model.coolerDeviceBean.fanMode).toBe(250);
  await pass(10);
  expect(model.coolerDeviceBean.fanMode).toBe(50);
});

test('a cooler that says nothing of its services is connected anew', async () => {
  vi.spyOn(BleDevice.prototype, 'discoverServices').mockRejectedValueOnce(new Error('busy'));
  await connect('Varnel Kite Chillvane 3Pro', degrees(7));
  await pass(9);
  expect([model.isConnected, model.coolerDeviceBean.temperature]).toEqual([true, 7]);
});

test('a cooler takes an update only while that is on offer to it', async () => {
  await connect('Varnel Kite Chillvane 3Pro');
  const device = model.device as BleDevice;
  const start = vi.spyOn(linkOf(model).ota, 'startOta').mockResolvedValue(false);
  model.hasNewFirmware = true;
  await model.startOta('/image', () => {});
  cooler.inReach.next(false);
  cooler.inReach.next(true);
  void model.connect(device);
  await pass(1);
  await model.startOta('/image', () => {});
  expect(start).toHaveBeenCalledOnce();
});

test.each<[name: string, told: number[], shown: number[]]>([
  ['Gripfrost 3Pro', [8, 4, 0, 5, 100, 236], [8, 4, 2, 3, 50, -10]],
  ['Gripfrost 3Pro', [4], [1]],
  ['Gripfrost 4pro', [236, 127, 129], [-20, 50, -127]],
  ['Chillvane 3Pro', [236, 100, 128, 129], [-10, 50, 50, -10]],
  // Millivolts; 0, 3000 and more say nothing.
  ['Chillvane 2Pro', [352, 0, 3000, 65535, 189], [25, 25, 25, 25, 40]],
])('the temperature of a %s that tells %j', async (name, told, shown) => {
  await connect(`Varnel Kite ${name}`, { '6 0': [] });
  await pass(2.5);
  const temperatures: unknown[] = [];
  for (const value of told) {
    const rest = name === 'Chillvane 2Pro' ? [] : [0, 0];
    answer({ '6 0': [0, value & 255, value >> 8, ...rest] });
    await pass(2);
    temperatures.push(model.coolerDeviceBean.temperature);
  }
  expect(temperatures).toEqual(shown);
});

test.each([
  [[240, 0, 128, 2], 1],
  [[240, 0, 241, 0], 0],
  [[127, 2, 0, 0], 0],
])('a charger that gives %j is warned of %i times', async (supply, warnings) => {
  await connect('Varnel Kite Chillvane 3Pro', { '11 16': [0, ...supply] });
  await pass(7);
  expect(vi.mocked(showToast).mock.calls).toEqual(
    Array(warnings).fill([S.toast_low_voltage, { lasts: 7000 }]),
  );
});

test.each<[name: string, version: string, sent: Record<number, [mode: number, level: number]>]>([
  ['Chillvane 3Pro', '', { 20: [20, 250], 64: [64, 8], 80: [80, 76], 100: [100, 100] }],
  ['Chillvane 2Pro', 'CL30V1', { 20: [20, 31], 45: [45, 96], 64: [64, 42] }],
  ['Chillvane 2Pro', 'CL30V2', { 20: [20, 22], 45: [45, 96], 64: [64, 42] }],
  ['Gripfrost 3Pro', '', { 20: [50, 9], 50: [50, 9], 91: [91, 100], 250: [250, 250] }],
  ['Gripfrost 4pro', '', { 20: [20, 6], 0: [0, 0], 251: [251, 251], 99: [99, 25] }],
  ['Chillvane Plus', '', { 20: [20, 10], 50: [50, 9], 99: [99, 25] }],
])('the fan modes of a %s %s', async (name, version, sent) => {
  await connect(`Varnel Kite ${name}`);
  model.coolerDeviceBean.firmwareVersion = version;
  for (const [mode, [fanMode, level]] of Object.entries(sent)) {
    heard = [];
    model.setFanMode(Number(mode));
    await pass(0.1);
    expect(heard).toEqual([`5,2,0,0,${fanMode}`, `5,5,0,0,${level}`, '5,2,16,0,0']);
  }
});

test('the cooler switches itself off in its own units, and the time left is counted down', async () => {
  const left = () => [model.timeOffMinutes, model.timeOffSeconds];
  const choose = async (minutes: number, ...told: number[]) => {
    answer({ '8 8': [0, ...told] });
    heard = [];
    linkOf(model).timeOff.sendTimeOff(minutes);
    await pass(0.5);
    return heard[0];
  };
  await SpUtil.putStringList('cooler_time_off', ['2', '4', '0']); // another cooler's
  await SpUtil.putString('cooler_name_key', 'C0:02');
  await connect('Varnel Kite Chillvane 2Pro', { '8 8': [0, 0, 0, 0] });
  expect(SpUtil.getStringList('cooler_time_off', [])).toEqual([]);
  await pass(3);
  await SpUtil.putStringList('cooler_time_off', ['3', '4', '0']);
  expect(await choose(120, 4, 300 & 255, 300 >> 8)).toBe('5,8,0,0,4');
  expect(left()).toEqual([115, 0]);
  const [choice, units, deadline] = SpUtil.getStringList('cooler_time_off', []);
  expect([choice, units]).toEqual(['3', '4']);
  expect(Math.round((Number(deadline) - Date.now()) / 60_000)).toBe(115);
  await pass(62);
  expect(left()).toEqual([113, 59]);
  vi.setSystemTime(0); // as players do for a game's rewards
  answer({ '8 8': [0, 4, 400 & 255, 400 >> 8] });
  await pass(1);
  expect(left()).toEqual([113, 59]);
  await pass(2);
  expect(left()).toEqual([113, 20]);
  vi.setSystemTime(86_400_000);
  await pass(4);
  expect(left()).toEqual([113, 18]);

  expect(await choose(240, 8, 0, 0)).toBe('5,8,0,0,8');
  expect(left()).toEqual([0, 0]);
  await pass(2);
  expect(left()).toEqual([0, 0]);

  await connect('Varnel Kite Gripfrost 3Pro');
  expect(await choose(75, 5, 0, 0)).toBe('5,8,0,0,5');
  expect(left()).toEqual([75, 0]);
});

test('the log is shared when its last line is written', async () => {
  const share = vi.spyOn(system, 'shareFile').mockResolvedValue();
  await connect('Varnel Kite Chillvane 3Pro');
  await files.writeText('/documents/cooler_log.txt', 'an older log');
  const written: string[] = [];
  share.mockImplementation(async (path) => void written.push(await files.readText(path)));
  await linkOf(model).log.startGetLog();
  await pass(0.5);
  cooler.log.next(text('é'));
  cooler.log.next([5, 10, 8]);
  await pass(0.5);
  expect(written).toEqual([
    expect.stringMatching(/^(2026-01-02 03:04:06.\d{3} >>>> .+\n){5}$/),
    expect.stringMatching(/ >>>> Ã©\n$/),
  ]);
});

test('an offered update is announced, unless its cooler has gone meanwhile', async () => {
  const offered = vi.fn();
  bus.on('checkFirmware', offered);
  const check = vi.mocked(NewUpgradeRepository.checkVersion);
  const update = { FileUrl: 'https://files/image', FileSize: 9 } as CheckFirmwareUpdateData;
  await connect('Varnel Kite Gripfrost 3Pro', { '4 48': text('CL53V0') });
  await pass(3);
  expect(check).toHaveBeenCalledExactlyOnceWith('CL53V0', 'VARNELKITE_COOLER_MagsafeV2');
  expect(showToast).not.toHaveBeenCalled();
  await checkCoolerUpdate(model, 'CL53V0', false);
  check.mockRejectedValueOnce(new Error('offline'));
  await checkCoolerUpdate(model, 'CL53V0', false);
  expect(vi.mocked(showToast).mock.calls).toEqual([[S.currentVersion], [S.networkClickRetry]]);

  check.mockImplementationOnce(() => new Promise((answer) => setTimeout(answer, 1000, update)));
  const checking = checkCoolerUpdate(model, 'CL53V0', false);
  const device = model.device as BleDevice;
  cooler.inReach.next(false);
  cooler.inReach.next(true);
  void model.connect(device);
  await pass(1);
  await checking;
  expect([model.hasNewFirmware, offered.mock.calls]).toEqual([false, []]);

  check.mockResolvedValueOnce(update);
  await checkCoolerUpdate(model, 'CL53V0', true);
  expect([model.hasNewFirmware, model.updateData?.FileUrl]).toEqual([true, update.FileUrl]);
  expect(offered).toHaveBeenCalledExactlyOnceWith([model]);
});
