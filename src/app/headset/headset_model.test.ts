import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import {
  GamingHeadset,
  headsetCommands,
} from '../../../simulator/accessories/headset/gaming_headset';
import { serveHeadset } from '../../../simulator/accessories/headset/headset_channel';
import { serveClassicBluetooth } from '../../../simulator/phone/classic_bluetooth';
import { createPhone } from '../../../simulator/phone/create_phone';
import { connectHost } from '../../plugins/channel';
import { files } from '../../plugins/phone/files';
import { showLoadingDialog } from '../kit/dialogs/loading_dialog';
import { SpUtil } from '../kit/sp_util';
import { setTranslations } from '../text/s';
import { getGenerateVersion } from './check_headset_update';
import { headsetLight } from './headset_light';
import './headset_link';
import { HeadsetModel } from './headset_model';

vi.mock('../kit/dialogs/loading_dialog', () => ({
  showLoadingDialog: vi.fn(() => ({ close() {} })),
}));

const QUERY = '1,11';
const GAME = '0,11,1,0,0';
const MUSIC = '17,11,0,3,0';
const light = (red: number, green: number, blue: number, speed = 79) =>
  `1,12,0,${[red, green, blue].map((on) => [on * 4, speed, speed, 3, 1])}`;

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** A headset that has just been connected, and the commands that it is given. */
async function connected() {
  const phone = createPhone();
  connectHost(phone);
  await SpUtil.getInstance();
  headsetLight.isOn = true;
  const headset = new GamingHeadset();
  const link = serveClassicBluetooth(phone).add(headset);
  serveHeadset(phone, headset, link);
  const commands: string[] = [];
  const receive = headset.receive.bind(headset);
  headset.receive = (frame) => {
    commands.push(`${frame}`);
    receive(frame);
  };
  const model = new HeadsetModel();
  await vi.advanceTimersByTimeAsync(3000);
  commands.length = 0;
  return { phone, headset, link, model, commands };
}

test('a mode follows its light; of several commands each reply and each tap sends one', async () => {
  const { headset, model, commands } = await connected();
  headsetLight.setColor(true, 0x00ffff);
  await model.setPlayMode(true);
  await vi.advanceTimersByTimeAsync(100);
  expect(commands.splice(0)).toEqual([light(0, 1, 1), GAME]);

  headset.silent = true;
  await model.setPlayMode(false);
  await model.setPlayMode(true);
  await vi.advanceTimersByTimeAsync(9000);
  expect(commands.splice(0)).toEqual([light(1, 0, 0), MUSIC]);
  expect(model.playMode).toBe('game');
  headset.silent = false;
  await vi.advanceTimersByTimeAsync(2000);
  expect(commands).toEqual([QUERY, light(0, 1, 1)]);
});

test.each([
  ['goes out of reach', ({ headset }) => headset.inReach.next(false)],
  ['loses Bluetooth', ({ phone }) => phone.change({ bluetooth: false })],
] as [string, (tested: Awaited<ReturnType<typeof connected>>) => void][])(
  'nothing keeps the user waiting for a mode when the headset %s before it gets that',
  async (_, lose) => {
    const tested = await connected();
    const { headset, model } = tested;
    headset.silent = true;
    const close = vi.fn();
    vi.mocked(showLoadingDialog).mockReturnValueOnce({ close, closed: new Promise(() => {}) });
    await model.setPlayMode(true);
    expect(close).not.toHaveBeenCalled();
    lose(tested);
    await vi.advanceTimersByTimeAsync(1000);
    expect(model.isConnected).toBe(false);
    expect(close).toHaveBeenCalled();
  },
);

test('the lamps are lit by full colours only', async () => {
  await connected();
  setTranslations({ lightEffectSpeedSlow: 'Langsam' });
  const command = () => `${headsetLight.command(false)}`;
  const cases: [color: number, speed: number | string, isOn: boolean, command: string][] = [
    [0xff00ff, 1, true, light(1, 0, 1)],
    [0x00ff00, 0, true, light(0, 1, 0, 31)],
    [0xff0000, '中等', true, light(1, 0, 0)],
    [0x808080, 'Slow', true, light(0, 0, 0, 127)],
    [0xff0000, 'Langsam', true, light(1, 0, 0, 127)],
    [0xff0000, 'Rápido', true, light(1, 0, 0, 127)],
    [0xffffff, 0, false, light(0, 0, 0, 31)],
  ];
  for (const [color, speed, isOn, expected] of cases) {
    headsetLight.setColor(false, color);
    Object.assign(headsetLight, { speed, isOn });
    expect(command()).toBe(expected);
  }
});

test('of two headsets the app turns to the one that came last, and back', async () => {
  const { phone, model } = await connected();
  const other = { name: 'Varnel Kite BT Earphones', address: 'a friend’s', isConnected: true };
  phone.emit('plumage_bluetooth_serial/deviceInfo', { ...other, version: '1.2', battery: 9 });
  expect(model.battery).toBe(9);
  phone.emit('plumage_bluetooth_serial/disconnectState', { ...other, isConnected: false });
  expect([model.isConnected, model.battery]).toEqual([true, 80]);
});

test('a headset has gone once the phone says so, whatever it calls it', async () => {
  const { phone, headset, model } = await connected();
  const { name, address } = headset;
  const tell = (event: string, isConnected: boolean) =>
    phone.emit(`plumage_bluetooth_serial/${event}`, { name, address, isConnected });
  tell('disconnectState', true);
  expect(model.isConnected).toBe(false);
  tell('deviceInfo', false);
  expect(model.isConnected).toBe(false);
  tell('connectState', true);
  expect(model.isConnected).toBe(true);
});

test('a headset that leaves to play music comes back, also while another is there', async () => {
  const { phone, headset, model } = await connected();
  await model.setPlayMode(true);
  await vi.advanceTimersByTimeAsync(1000);
  const other = { name: 'Varnel Kite BT Earphones', address: 'a friend’s', isConnected: true };
  phone.emit('plumage_bluetooth_serial/deviceInfo', { ...other, version: '1.2', battery: 9 });
  headset.inReach.next(false);
  headset.inReach.next(true);
  await vi.advanceTimersByTimeAsync(1000);
  await model.setPlayMode(false);
  await vi.advanceTimersByTimeAsync(5000);
  expect(model).toMatchObject({ playMode: 'music', device: { address: headset.address } });
});

test('a headset that refuses to bond can be tried again', async () => {
  const { headset, link, model } = await connected();
  expect(await model.removeBond()).toBe(true);
  expect(model.isConnected).toBe(false);
  model.startDiscovery();
  await vi.advanceTimersByTimeAsync(1000);
  expect(model.isScanning).toBe(false);
  headset.silent = true;
  void model.bondDevice();
  expect(model.connectionState).toBe('connecting');
  await vi.advanceTimersByTimeAsync(1000);
  expect(model.connectionState).toBe('disconnected');
  headset.silent = false;
  void model.bondDevice();
  await vi.advanceTimersByTimeAsync(1000);
  expect([link.isConnected, model.showConnectedPrompt]).toEqual([true, true]);
  await vi.advanceTimersByTimeAsync(1000);
  expect(model.connectionState).toBe('connected');
});

test('an update always ends, and the page then shows what has happened meanwhile', async () => {
  const { headset, model } = await connected();
  await files.write('new.bin', new TextEncoder().encode('headset firmware 1.0.6\n'));
  const install = async (path: string, time: number) => {
    const end = model.startOta(path, () => {});
    await vi.advanceTimersByTimeAsync(time);
    return Promise.race([end, 'goes on']);
  };
  expect(await install('missing.bin', 0)).toBe(false);
  headset.transfers = 'fallSilent';
  expect(await install('new.bin', 60_000)).toBe('goes on');
  expect(await model.startOta('new.bin', () => {})).toBe(false);
  headset.inReach.next(false);
  expect(model.isConnected).toBe(true);
  await vi.advanceTimersByTimeAsync(70_000);
  expect(model.isConnected).toBe(false);

  headset.inReach.next(true);
  headset.transfers = 'succeed';
  await vi.advanceTimersByTimeAsync(1000);
  expect(await install('new.bin', 6000)).toBe(true);
  await vi.advanceTimersByTimeAsync(2000);
  expect(model.device?.version).toBe('1.0.6');
});

test('who comes and goes during an update is told apart afterwards, also without a name', async () => {
  const { phone, headset, model } = await connected();
  await files.write('new.bin', new TextEncoder().encode('headset firmware 1.0.6\n'));
  headset.transfers = 'fallSilent';
  const end = model.startOta('new.bin', () => {});
  await vi.advanceTimersByTimeAsync(1000);
  const tell = (event: string, address: string, name: string | null = headset.name) =>
    phone.emit(`plumage_bluetooth_serial/${event}`, { name, address, isConnected: true });
  tell('connectState', 'another');
  tell('disconnectState', 'another', null);
  tell('disconnectState', headset.address);
  tell('connectState', headset.address);
  await vi.advanceTimersByTimeAsync(130_000);
  expect(await end).toBe(false);
  expect([model.isConnected, model.address]).toEqual([true, headset.address]);
});

test('a headset that says something of its own before each answer is left in peace', async () => {
  const { phone, headset, commands } = await connected();
  const emit = phone.emit.bind(phone);
  vi.spyOn(phone, 'emit').mockImplementation((channel, event) => {
    if (!channel.endsWith('/read')) return emit(channel, event);
    const own = { state: true, msg: '', data: Uint8Array.of(9, 9, 9) };
    for (const [index, told] of [own, event].entries())
      setTimeout(() => emit(channel, told), 40 * (index + 1));
  });
  headset.inReach.next(false);
  headset.inReach.next(true);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(commands.length).toBeLessThan(10);
});

test('a headset whose name the phone no longer knows has left all the same', async () => {
  const { phone, headset, model } = await connected();
  const { name, address } = headset;
  phone.emit('plumage_bluetooth_serial/disconnectState', { name: null, address });
  expect(model.device).toMatchObject({ name, isConnected: false });
});

test('a headset that answers its light with its mode is left in peace', async () => {
  const { headset, model, commands } = await connected();
  headset.answers(headsetCommands.TO_LIGHT, () => [[0, 3, 1]], { times: 99 });
  await model.sendLedColorParam();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(commands.length).toBe(1);
});

test('a headset that tells its former mode at first is shown in the chosen one', async () => {
  const { headset, model } = await connected();
  headset.answers(headsetCommands.TO_GAME, () => [[0, 3, 0]]);
  await model.setPlayMode(true);
  await vi.advanceTimersByTimeAsync(2000);
  expect(model.playMode).toBe('game');
});

test('a headset that leaves before it is asked for its mode again is asked once when it is back', async () => {
  const { headset, model, commands } = await connected();
  headset.answers(headsetCommands.TO_GAME, () => [[0, 3, 0]]);
  await model.setPlayMode(true);
  await vi.advanceTimersByTimeAsync(500);
  headset.inReach.next(false);
  await vi.advanceTimersByTimeAsync(3000);
  commands.length = 0;
  headset.inReach.next(true);
  await vi.advanceTimersByTimeAsync(9000);
  expect(commands.filter((command) => command === QUERY)).toEqual([QUERY]);
});

test('a light that got lost is given again, also when the wearer has changed the mode', async () => {
  const { headset, model, commands } = await connected();
  for (const isGame of [false, true]) headsetLight.setColor(isGame, 0x00ff00);
  headset.silent = true;
  await model.sendLedColorParam();
  headset.silent = false;
  headset.changeMode(1);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(commands.lastIndexOf(`${headsetLight.command(true)}`)).toBeGreaterThan(0);
});

test.each([
  ['', ''],
  ['1.0.5', 'EK360100V5'],
  ['1.0.5\0', 'EK360100V5'],
  ['220.05.3', 'EK362005V3'],
  ['12.34.6', 'EK361234V6'],
  ['7', 'EK36V7'],
])('the headset writes version "%s" as "%s"', (version, written) => {
  expect(getGenerateVersion(version)).toBe(written);
});
