import { beforeEach, expect, test, vi } from 'vitest';
import { entriesOf } from '../../../simulator/accessories/keyboard/key_table';
import { Keyboard } from '../../../simulator/accessories/keyboard/keyboard';
import publications from '../../../simulator/accessories/keyboard/keyboard_publications';
import { serveBluetoothLe } from '../../../simulator/phone/bluetooth_le';
import { createPhone } from '../../../simulator/phone/create_phone';
import { pause } from '../../../simulator/phone/pause';
import type { SimulatedPhone } from '../../../simulator/phone/simulated_phone';
import { BleDevice } from '../../plugins/bluetooth_le/bluetooth_le';
import { connectHost } from '../../plugins/channel';
import { files } from '../../plugins/phone/files';
import { SpUtil } from '../kit/sp_util';
import { type KeyCode, KeyInfo } from '../stored_games/key_info';
import { changeLayoutInUse, layoutInUse, layoutsOf, setUpGame } from '../stored_games/layouts';
import type { GameBtConfigure } from '../stored_games/rows';
import { SqlDatabaseHelp } from '../stored_games/sql_database_help';
import { buttonsOf } from '../stored_games/templates';
import { UpgradeRepository } from '../web/upgrade_repository';
import { KeyboardConverter } from './keyboard_converter';
import { Command, keyboardFrames } from './keyboard_frames';
import './keyboard_link';
import {
  defaultMappingData,
  type KeyboardConfigures,
  newKeyboardConfigures,
  newMacro,
} from './keyboard_mapping_data';
import { KeyboardModel } from './keyboard_model';

const OVERLAY = 'com.varnelkite.gearhold/floating_window_keyboard';
const PATH = '/firmwares/keyboard_dfu.bin';
const screen = { width: 360, height: 800, pixelRatio: 3 };
const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

let made = 0;
let phone: SimulatedPhone;
let keyboard: Keyboard;
/** Out of reach. */
let other: Keyboard;
let model: KeyboardModel;
let device: BleDevice;
/** What the overlay was told. */
let told: unknown[];
/** What it draws. */
let drawn: KeyboardConfigures | undefined;

// That of the screen on which layouts lie.
vi.stubGlobal('devicePixelRatio', 2400 / 667);

beforeEach(async () => {
  vi.useFakeTimers();
  vi.spyOn(UpgradeRepository, 'checkKeyboardVersion').mockResolvedValue(undefined);
  phone = createPhone();
  connectHost(phone);
  await SpUtil.getInstance();
  await SqlDatabaseHelp.getInstance();
  void SpUtil.putString('devices', '{}');
  told = [];
  drawn = undefined;
  phone.serve(OVERLAY, {
    showKeyboardBar({ configures }) {
      drawn = JSON.parse(configures);
      return true;
    },
    clearKeyboard: () => void told.push('clear'),
    onKeyDown: ({ keyCode }) => void told.push(keyCode),
    onCombinedKey: ({ code, data }) => void told.push([code, data]),
  });
  keyboard = new Keyboard(undefined, `20:0${made++}`);
  other = new Keyboard(undefined, `20:0${made++}`);
  other.near.next(false);
  serveBluetoothLe(phone, [keyboard, other]);
  device = new BleDevice(keyboard.address);
  device.lastAdvertisedName = keyboard.name;
  await start();
});

/** The app's page starts, and the keyboard is connected. */
async function start() {
  model = new KeyboardModel();
  await model.connect(device);
  await pass(2);
}

const placeOf = (code: number) => {
  const entry = entriesOf(keyboard.memory.value.table).find(({ key }) => key === code);
  return entry && [entry.x, entry.y];
};
const call = (method: string, args?: unknown) => phone.callApp(OVERLAY, method, args);
const stored = (appId: string, x: number) => {
  const layout = defaultMappingData(800, 360, 3);
  for (const key of layout.keyList) key.x = x;
  return JSON.stringify({ ...newKeyboardConfigures(), appId, mappingList: [layout] });
};

test('a connected keyboard tells what it is', () => {
  const { firmwareVer, versionAB, battery } = model;
  expect({ firmwareVer, versionAB, battery }).toEqual({
    firmwareVer: 'K103',
    versionAB: 'A',
    battery: 70,
  });
});

test('a keyboard whose images the phone can’t reach serves all the same, and is offered none', async () => {
  vi.mocked(UpgradeRepository.checkKeyboardVersion).mockClear();
  keyboard.inReach.next(false);
  delete keyboard.services['f000ffc0-0451-4000-b000-000000000000'];
  keyboard.inReach.next(true);
  await pass(5);
  const { connected, firmwareVer, versionAB, battery } = model;
  expect([connected, firmwareVer, versionAB, battery]).toEqual([true, 'K103', '', 70]);
  expect(UpgradeRepository.checkKeyboardVersion).not.toHaveBeenCalled();
});

test('each game has its own layout, which an earlier version may have kept, or the one for all without', async () => {
  const withUnknownKey = stored('own', 600).replace(/\d+,"name":"3"/, '999,"name":"F99"');
  void SpUtil.putString('vk_keyboard_own', withUnknownKey);
  const partly = JSON.parse(stored('partly', 600));
  partly.mappingList.push({ keyList: 7 });
  void SpUtil.putString(
    'vk_keyboard_partly',
    JSON.stringify({ ...partly, current: 3, macroList: [{ key: 7 }] }),
  );
  void SpUtil.putString('vk_keyboard_damaged', '{"appId":"damaged"}');
  for (const game of ['own', 'partly', 'damaged', 'new']) model.takeOver(game).catch(() => {});
  await pass(1);
  for (const [game, place] of Object.entries({
    own: [600, 246],
    partly: [600, 246],
    damaged: [846, 246],
    new: [846, 246],
  })) {
    void model.loadAppConfigureData(game, 'A game', screen);
    await pass(2);
    const [x = 0, y = 0] = placeOf(240) ?? [];
    expect([Math.abs(x - (place[0] ?? 0)) < 2, Math.abs(y - (place[1] ?? 0)) < 2]).toEqual([
      true,
      true,
    ]);
    expect(model.configures).toMatchObject({ appId: game, gameName: 'A game', current: 0 });
  }
  const left = ['own', 'partly', 'damaged'].map((game) => SpUtil.getString(`vk_keyboard_${game}`));
  expect(left).toEqual(['', '', '{"appId":"damaged"}']);
});

test('a layout that was changed in the overlay is kept and sent, a damaged one is neither', async () => {
  const configures = stored('other', 1200);
  expect(await call('updateKeyboardMapping', { configures })).toBe(true);
  await pass(2);
  expect(placeOf(240)).toEqual([1200, 246]);

  for (const args of [undefined, {}, { configures: '{"appId":"other"}' }, { configures: 7 }])
    expect(await call('updateKeyboardMapping', args)).toBe(true);
  await pass(2);
  expect(model.configures?.appId).toBe('other');
  void model.loadAppConfigureData('other', '', screen);
  await pass(2);
  const keysOf = ({ mappingList: [layout] }: KeyboardConfigures) =>
    layout?.keyList.map(({ keyCode, x }) => `${keyCode.name} ${x}`).sort();
  expect(model.configures && keysOf(model.configures)).toEqual(keysOf(JSON.parse(configures)));
});

/** Moves the key Q of what the overlay showed; answers where the game's buttons are then. */
async function moveQ(shown: KeyboardConfigures, x = 1200) {
  for (const key of shown.mappingList[0]?.keyList ?? []) if (key.keyCode.name === 'Q') key.x = x;
  await call('updateKeyboardMapping', { configures: JSON.stringify(shown) });
  await pass(2);
  const layout = layoutInUse(shown.appId, 'keyboard');
  await pass(1);
  const buttons = buttonsOf((await layout) as GameBtConfigure);
  return new Map(buttons.map(({ sName, dDxscale }) => [sName, dDxscale]));
}

test('what the editor changes while the overlay shows a layout outlasts a move over the game', async () => {
  void setUpGame('both', 'keyboard').then(() => model.loadAppConfigureData('both', '', screen));
  await pass(2);
  const shown = structuredClone(model.configures as KeyboardConfigures);
  // Behind a game, phones that lack memory let the page start anew.
  await SpUtil.refresh();
  await start();
  const edit = changeLayoutInUse('both', 'keyboard', (buttons) => [
    ...buttons.map((button) => (button.sName === 'E' ? { ...button, dDxscale: 0.5 } : button)),
    KeyboardConverter.getGameMapBtFrom(KeyInfo.fromName('V').keyCode.code, buttons),
  ]);
  await pass(1);
  await edit;
  const places = await moveQ(shown);
  expect(places.get('E')).toBe(0.5);
  expect(places.has('V')).toBe(true);
  expect(places.get('Q')).toBeCloseTo(0.5, 1);
});

test('a key that was moved over the game isn’t drawn anew, as the next one may be on its way', async () => {
  void setUpGame('next', 'keyboard').then(() => model.loadAppConfigureData('next', '', screen));
  await pass(2);
  const shown = structuredClone(model.configures as KeyboardConfigures);
  shown.mappingList[0]?.keyList.reverse(); // the overlay may have its own order
  const places = await moveQ(shown);
  expect(places.get('Q')).toBeCloseTo(0.5, 1);
  expect(drawn).toBeUndefined();
});

test('an overlay with its own habits comes to rest, and moves nothing by rounding places', async () => {
  void setUpGame('habits', 'keyboard').then(() => model.loadAppConfigureData('habits', '', screen));
  await pass(2);
  const configures = structuredClone(model.configures as KeyboardConfigures);
  const { mouse } = structuredClone(configures.mappingList[0]) ?? {};
  const points = [{ x: 900, y: 500, interval: 330 }];
  const macro = { ...newMacro(KeyInfo.fromName('G1').keyCode), name: 'Jump', points };
  const tell = async (told: KeyboardConfigures) => {
    for (const macro of told.macroList) macro.desc = 'What it does';
    for (const layout of told.mappingList)
      for (const place of [layout.rocker, layout.mouse])
        if (place) Object.assign(place, { x: place.x - 1, y: place.y - 1 });
    await call('updateKeyboardMapping', { configures: JSON.stringify(told) });
  };
  await tell({ ...configures, macroList: [macro] });
  await pass(2);
  expect(drawn).toBeUndefined();

  void model.loadAppConfigureData('habits', '', screen);
  await pass(2);
  const shown = structuredClone(model.configures as KeyboardConfigures);
  const { gameMacroConfigurePorvider: macros } = await SqlDatabaseHelp.getInstance();
  const [row] = (await macros.selectGameConfigure('habits', 'keyboard')) ?? [];
  if (row) await macros.update({ ...row, enable: false });
  await tell(shown);
  await pass(2);
  expect(model.configures?.macroList).toMatchObject([{ name: 'Jump', enabled: false }]);

  let times = 0;
  for (const late of [50, 1500]) {
    times = 0;
    phone.serve(OVERLAY, {
      showKeyboardBar({ configures }) {
        const told: KeyboardConfigures = JSON.parse(configures);
        for (const layout of told.mappingList) layout.mouseScroller = null;
        if (++times < 20) setTimeout(() => void tell(told), late);
        return true;
      },
    });
    model.game = 'habits';
    void model.showAgain();
    await pass(30);
    expect(times).toBeLessThan(5);
  }
  void model.loadAppConfigureData('habits', '', screen);
  await pass(2);
  expect(model.configures?.mappingList[0]?.mouse).toEqual(mouse);
});

test('a key that is pushed over the edge comes back, also while it is held there or at once after it was moved in', async () => {
  void setUpGame('pushed', 'keyboard').then(() => model.loadAppConfigureData('pushed', '', screen));
  await pass(2);
  const shown = structuredClone(model.configures as KeyboardConfigures);
  const [key] = shown.mappingList[0]?.keyList ?? [];
  for (const x of [2399, 2399, 1200, 2399]) {
    drawn = undefined;
    if (key) key.x = x;
    void call('updateKeyboardMapping', { configures: JSON.stringify(shown) });
    await pass(0.2);
    expect(!!drawn).toBe(x === 2399);
  }
});

test.each([undefined, 'v'])(
  'a key that was added over the game counts by its code, whatever it is called there (%s)',
  async (name) => {
    const game = `called ${name}`;
    void setUpGame(game, 'keyboard').then(() => model.loadAppConfigureData(game, '', screen));
    await pass(2);
    const configures = structuredClone(model.configures as KeyboardConfigures);
    const keyCode = { code: 25, name } as KeyCode;
    configures.mappingList[0]?.keyList.push({ keyCode, x: 1200, y: 300, keyType: 'normal' });
    await call('updateKeyboardMapping', { configures: JSON.stringify(configures) });
    await pass(2);
    expect(placeOf(25)).toEqual([1200, 300]);
    expect(drawn).toBeUndefined();
  },
);

test('a key touches where it is drawn, at the edge of the screen and after the editor has moved it', async () => {
  void setUpGame('edge', 'keyboard').then(() => model.loadAppConfigureData('edge', '', screen));
  await pass(2);
  model.game = 'edge';
  const shown = structuredClone(model.configures as KeyboardConfigures);
  const placesOf = (name: string) => {
    const { keyCode } = KeyInfo.fromName(name);
    const key = drawn?.mappingList[0]?.keyList.find((key) => key.keyCode.code === keyCode.code);
    return { drawn: key?.x, touched: placeOf(keyCode.code)?.[0] };
  };
  const moveE = async (dDxscale: number) => {
    const edit = changeLayoutInUse('edge', 'keyboard', (buttons) =>
      buttons.map((button) => (button.sName === 'E' ? { ...button, dDxscale } : button)),
    );
    await pass(1);
    await edit;
  };
  await moveE(0.5);
  await moveQ(shown, 2399);
  for (const [name, x] of [
    ['E', 1287],
    ['Q', 2312],
  ] as const) {
    const { drawn = 0, touched = 0 } = placesOf(name);
    expect([Math.abs(drawn - x) < 2, Math.abs(touched - x) < 2]).toEqual([true, true]);
  }
  await moveE(0.25);
  void model.showAgain();
  await pass(1);
  expect(placesOf('E').drawn).toBe(687);
});

test('macros that were made over the game are there at the next start, beside those of the app', async () => {
  const load = async () => {
    void model.loadAppConfigureData('macros', '', screen);
    await pass(2);
    return structuredClone(model.configures as KeyboardConfigures);
  };
  const change = async (configures: KeyboardConfigures) => {
    await call('updateKeyboardMapping', { configures: JSON.stringify(configures) });
    await pass(2);
  };
  const macro = (name: string, xs: number[], key = 'G1') => ({
    ...newMacro(KeyInfo.fromName(key).keyCode),
    name,
    points: xs.map((x) => ({ x, y: 500, interval: 330 })),
  });
  const summary = ({ macroList }: KeyboardConfigures) =>
    macroList.map(({ name, key, enabled, points }) => [
      name,
      key.name,
      enabled,
      ...points.map(({ x }) => Math.round(x / 10) * 10),
    ]);
  void setUpGame('macros', 'keyboard');
  const first = await load();
  await change({ ...first, macroList: [macro('', [600, 900]), macro('', [800], 'G2')] });
  const second = await load();
  expect(summary(second)).toEqual([
    ['G1', 'G1', true, 600, 900],
    ['G2', 'G2', true, 800],
  ]);
  expect(entriesOf(keyboard.memory.value.table).filter(({ key }) => key === 36)).toHaveLength(3);

  await change({ ...second, macroList: [...second.macroList, macro('Jump', [700])] });
  const third = await load();
  expect(summary(third)).toEqual([
    ['G1', 'G1', false, 600, 900],
    ['G2', 'G2', true, 800],
    ['Jump', 'G1', true, 700],
  ]);
  const { gameMacroConfigurePorvider: macros } = await SqlDatabaseHelp.getInstance();
  const [row] = (await macros.selectGameConfigure('macros', 'keyboard')) ?? [];
  if (row) await macros.insert({ ...row, macroName: 'Of the app' });
  await change({ ...third, macroList: third.macroList.slice(1) });
  const last = await load();
  expect(summary(last).map(([name]) => name)).toEqual(['G2', 'Jump', 'Of the app']);

  // After another game was loaded, it isn't known what the overlay was shown.
  void model.loadAppConfigureData('another', '', screen);
  await pass(2);
  await moveQ(structuredClone(last));
  expect(summary(await load())).toEqual(summary(last));
});

test('all that an earlier version kept of a game is taken over before it is deleted', async () => {
  const kept: KeyboardConfigures = JSON.parse(stored('old', 600));
  const [other] = JSON.parse(stored('old', 1200)).mappingList;
  kept.mappingList.unshift(other);
  kept.current = 1;
  const points = [{ x: 900, y: 500, interval: 330 }];
  kept.macroList = [{ ...newMacro(KeyInfo.fromName('G1').keyCode), points }];
  void SpUtil.putString('vk_keyboard_old', JSON.stringify(kept));
  // Earlier versions had the game's keys in the editor, too.
  void changeLayoutInUse('old', 'keyboard', (buttons) => buttons);
  const { gameMacroConfigurePorvider: macros } = await SqlDatabaseHelp.getInstance();
  vi.spyOn(macros, 'insert').mockRejectedValueOnce(new Error('full'));
  const failure = model.takeOver('old').catch(() => 'failed');
  await pass(1);
  expect([await failure, SpUtil.getString('vk_keyboard_old')]).toEqual([
    'failed',
    JSON.stringify(kept),
  ]);
  const invoke = phone.invoke.bind(phone);
  const refusal = vi.spyOn(phone, 'invoke').mockImplementation(async (channel, method, args) => {
    if (method === 'remove') throw new Error('full');
    return invoke(channel, method, args);
  });
  void model.takeOver('old');
  await pass(1);
  refusal.mockRestore();
  const layouts = await layoutsOf('old', 'keyboard');
  const shareOfQ = (layout: GameBtConfigure) => {
    const { dDxscale = 0, dWidthscale = 0 } =
      buttonsOf(layout).find(({ sName }) => sName === 'Q') ?? {};
    return [layout.enable, Math.round((dDxscale + dWidthscale / 2) * 100) / 100];
  };
  expect(layouts.map(shareOfQ)).toEqual([
    [false, 0.5],
    [true, 0.25],
  ]);
  expect(await macros.selectGameConfigure('old', 'keyboard')).toMatchObject([
    { btType: 'G1', enable: true },
  ]);

  // At the next start the text is there again, but the user has laid keys since.
  await SpUtil.refresh();
  expect(SpUtil.getString('vk_keyboard_old')).not.toBe('');
  void changeLayoutInUse('old', 'keyboard', (buttons) =>
    buttons.map((button) => (button.sName === 'Q' ? { ...button, dDxscale: 0.77 } : button)),
  );
  await pass(1);
  const laid = await layoutsOf('old', 'keyboard');
  void model.takeOver('old');
  await pass(1);
  await SpUtil.refresh();
  expect(SpUtil.getString('vk_keyboard_old')).toBe('');
  expect(await layoutsOf('old', 'keyboard')).toEqual(laid);
  expect(await macros.selectGameConfigure('old', 'keyboard')).toHaveLength(1);
});

test('what an earlier version kept comes beside what was laid in its editor', async () => {
  void SpUtil.putString('vk_keyboard_laid', stored('laid', 600));
  void changeLayoutInUse('laid', 'keyboard', (buttons) =>
    buttons.filter(({ sName }) => sName !== 'Q'),
  ).then(() => model.takeOver('laid'));
  await pass(1);
  const layouts = await layoutsOf('laid', 'keyboard');
  const hasQ = (layout: GameBtConfigure) => buttonsOf(layout).some(({ sName }) => sName === 'Q');
  expect(layouts.map((layout) => [layout.enable, hasQ(layout)])).toEqual([
    [true, true],
    [false, false],
  ]);
});

test('a key that is moved while the store fails leaves the layout as the user laid it', async () => {
  const mine = setUpGame('mine', 'keyboard').then(() =>
    changeLayoutInUse('mine', 'keyboard', (buttons) =>
      buttons.filter(({ sName }) => sName !== 'E'),
    ),
  );
  await pass(1);
  await mine;
  const store = vi.spyOn(SqlDatabaseHelp, 'getInstance').mockRejectedValue(new Error('busy'));
  void model.loadAppConfigureData('mine', '', screen);
  await pass(2);
  store.mockRestore();
  const places = await moveQ(structuredClone(model.configures as KeyboardConfigures));
  expect(places.has('E')).toBe(false);
  expect(places.get('Q')).toBeCloseTo(0.5, 1);
});

test("a keyboard that was away gets the game's layout when it returns", async () => {
  keyboard.near.next(false);
  await pass(1);
  expect([model.isConnected, told.at(-1)]).toEqual([false, 'clear']);
  expect(model).toMatchObject({ battery: 70, firmwareVer: 'K103' });
  void call('updateKeyboardMapping', { configures: stored('other', 1200) });
  await pass(5);
  keyboard.near.next(true);
  await pass(10);
  expect([model.isConnected, ...(placeOf(240) ?? [])]).toEqual([true, 1200, 246]);
});

test('a refused layout is sent again, ever more seldom, until it is taken', async () => {
  keyboard.refusesLayouts = true;
  const receive = vi.spyOn(keyboard, 'receive');
  void call('updateKeyboardMapping', { configures: stored('other', 1200) });
  await pass(60);
  // Each time the keyboard refuses the two packets that announce it.
  expect(receive.mock.calls.length).toBeLessThan(20);
  keyboard.refusesLayouts = false;
  await pass(17);
  expect(placeOf(240)).toEqual([1200, 246]);
});

test('of two layouts the newer one counts, in whichever order the phone answers', async () => {
  const sizes = [pause(1000), undefined];
  const invoke = phone.invoke.bind(phone);
  vi.spyOn(phone, 'invoke').mockImplementation(async (channel, method, args) => {
    if (method === 'getScreenRealSize') await sizes.shift();
    return invoke(channel, method, args);
  });
  for (const x of [600, 1200]) void model.sync(JSON.parse(stored('game', x)).mappingList[0], []);
  await pass(5);
  expect(placeOf(240)?.[0]).toBe(1200);
});

test('a layout that was taken is sent once, whatever the keyboard says to playing it', async () => {
  const emit = phone.emit.bind(phone);
  vi.spyOn(phone, 'emit').mockImplementation((channel, event) => {
    const isEcho = event instanceof Uint8Array && event[2] === Command.sync;
    emit(channel, isEcho ? event.with(3, 0) : event);
  });
  const receive = vi.spyOn(keyboard, 'receive');
  void call('updateKeyboardMapping', { configures: stored('echo', 1200) });
  await pass(60);
  expect(receive.mock.calls.filter(([frame]) => frame[2] === Command.sync)).toHaveLength(1);
});

test('the overlay hears of pressed keys while it listens', async () => {
  keyboard.press(26);
  expect(await call('openReceiverKeyboardData')).toBe(true);
  await pass(1);
  for (const key of [4, 225, 240]) keyboard.press(key);
  await pass(1);
  expect(await call('closeReceiverKeyboardData')).toBe(true);
  await pass(1);
  keyboard.press(26);
  await pass(1);
  expect(told).toEqual([4, 225, 240]);
});

test('a combined key counts once in a second and a half', async () => {
  const press = () =>
    (keyboard.rows().find(({ label }) => label === 'Ctrl + Alt') as { press(): void }).press();
  for (const wait of [1, 0.6, 0]) {
    press();
    await pass(wait);
    vi.setSystemTime(0); // as players do for a game's rewards
  }
  await pass(1);
  expect(told).toEqual([
    [0xf9, 1],
    [0xf9, 1],
  ]);
});

test('the overlay gets answers to everything, sensible or not', async () => {
  keyboard.memory.change({ battery: 40 });
  const battery = call('getKeyboardBatteryLevel');
  await pass(1);
  expect(await battery).toBe(40);
  const turns = [270, 180, undefined].map((orientation) =>
    call('changeKeyboardOrientation', { orientation }),
  );
  await pass(1);
  expect(await Promise.all(turns)).toEqual([undefined, undefined, undefined]);
  expect(keyboard.rows()).toContainEqual({ label: 'Turned', value: '270°' });
  await expect(call('gotoTabPage', 7)).rejects.toThrow();
  expect(await call('danceKeyboard')).toBe(false);

  keyboard.silent = true;
  const unanswered = call('getKeyboardBatteryLevel');
  await pass(20);
  expect(await unanswered).toBe(0);
});

const offer = (target: string, KeyWords: string) => {
  const make = (publications.files as Record<string, () => Uint8Array>)[`/updates/${target}.bin`];
  model.updateData = { KeyWords };
  return files.write(PATH, make?.() ?? new Uint8Array());
};

test('an update goes into the bank that rests, which then takes over', async () => {
  for (const [target, version, bank] of [
    ['keyboard_b', 'K105', 'B'],
    ['keyboard_a', 'K107', 'A'],
  ] as const) {
    await offer(target, version);
    const onProgress = vi.fn();
    const end = model.startOta(PATH, onProgress);
    expect(await model.startOta(PATH, onProgress)).toBe(false);
    await pass(20);
    expect([await end, onProgress.mock.lastCall]).toEqual([true, [100]]);
    expect([model.firmwareVer, model.versionAB]).toEqual([version, bank]);
  }
});

test('a keyboard that ends its version with a NUL runs its new image, too', async () => {
  keyboard.memory.change({ version: 'K103\0' });
  keyboard.restart();
  await pass(5);
  expect(model.firmwareVer).toBe('K103');
  await offer('keyboard_b', 'K105');
  const end = model.startOta(PATH, () => {});
  await pass(20);
  expect([await end, model.firmwareVer]).toEqual([true, 'K105']);
});

test('only the keyboard that holds a new image is told to run it', async () => {
  await offer('keyboard_b', 'K105');
  const receive = vi.spyOn(other, 'receive');
  const end = model.startOta(PATH, () => {}).finally(() => keyboard.near.next(false));
  await pass(20);
  expect(await end).toBe(true);
  other.near.next(true);
  const next = new BleDevice(other.address);
  next.lastAdvertisedName = other.name;
  void model.connect(next);
  await pass(5);
  expect([model.isConnected, model.firmwareVer]).toEqual([true, 'K103']);
  const question = `${keyboardFrames(Command.runNewImage)}`;
  expect(receive.mock.calls.map(([frame]) => `${frame}`)).not.toContain(question);

  other.near.next(false);
  keyboard.near.next(true);
  await pass(1);
  void model.connect(device);
  await pass(10);
  expect(model.firmwareVer).toBe('K105');
});

test('what was on offer for the other bank is so no longer', async () => {
  keyboard.near.next(false);
  keyboard.memory.change({ bank: 'B' });
  vi.mocked(UpgradeRepository.checkKeyboardVersion).mockImplementation(async (_, bank) => {
    if (bank === 'B') return undefined;
    await pause(2000);
    return { FileUrl: 'keyboard_b.bin', FileSize: 4800 };
  });
  keyboard.near.next(true);
  void model.connect(device);
  await pass(0.2);
  const check = model.checkUpdate();
  await pass(5);
  await check;
  expect([model.versionAB, model.hasNewFirmware]).toEqual(['B', false]);
});

test.each([
  ['until it does', 'K105', () => {}],
  ['when that was half written over', 'K103', () => void model.startOta(PATH, () => {})],
])(
  'a keyboard that doesn’t answer for its new image goes on with the old one %s',
  async (_, version, meanwhile) => {
    await offer('keyboard_b', 'K105');
    const question = `${keyboardFrames(Command.runNewImage)}`;
    const receive = keyboard.receive.bind(keyboard);
    let questions = 0;
    const deafness = vi.spyOn(keyboard, 'receive').mockImplementation((frame) => {
      if (`${frame}` === question) questions++;
      else receive(frame);
    });
    const end = model.startOta(PATH, () => {});
    await pass(60);
    expect(await end).toBe(true);
    expect([questions, model.isConnected, model.firmwareVer]).toEqual([3, true, 'K103']);
    deafness.mockRestore();
    meanwhile();
    await pass(1);
    keyboard.restart();
    await pass(20);
    expect(model.firmwareVer).toBe(version);
  },
);

test.each<[string, () => unknown]>([
  ['the keyboard refuses', () => Object.assign(keyboard, { refusesUpdate: true })],
  ['goes out of reach', () => setTimeout(() => keyboard.near.next(false), 2000)],
  ['loses Bluetooth', () => setTimeout(() => phone.change({ bluetooth: false }), 2000)],
  ['is made for the other bank', () => offer('keyboard_a', 'K107')],
  ['is no image', () => files.write(PATH, new Uint8Array(1000).fill(255))],
  ['is missing', () => files.delete(PATH)],
])('an update that %s ends, and the next one succeeds', async (_, spoil) => {
  await offer('keyboard_b', 'K105');
  await spoil();
  const end = model.startOta(PATH, () => {});
  await pass(20);
  expect(await end).toBe(false);

  keyboard.refusesUpdate = false;
  keyboard.near.next(true);
  if (!phone.settings.value.bluetooth) {
    phone.change({ bluetooth: true });
    void model.connect(device);
  }
  await pass(10);
  expect(model.firmwareVer).toBe('K103');
  await offer('keyboard_b', 'K105');
  const again = model.startOta(PATH, () => {});
  await pass(20);
  expect([await again, model.firmwareVer]).toEqual([true, 'K105']);
});
