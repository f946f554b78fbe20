import { beforeEach, expect, test, vi } from 'vitest';
import { Gamepad } from '../../../simulator/accessories/gamepad/gamepad';
import { serveBluetoothLe } from '../../../simulator/phone/bluetooth_le';
import { createPhone } from '../../../simulator/phone/create_phone';
import { pause } from '../../../simulator/phone/pause';
import type { SimulatedPhone } from '../../../simulator/phone/simulated_phone';
import { BleDevice } from '../../plugins/bluetooth_le/bluetooth_le';
import { connectHost } from '../../plugins/channel';
import { FloatingWindowGamePad } from '../../plugins/floating_window/floating_window_game_pad';
import { ask } from '../kit/dialogs/ask';
import { SpUtil } from '../kit/sp_util';
import { StorageManager } from '../kit/storage_manager';
import { addLayout, setUpGame } from '../stored_games/layouts';
import { SqlDatabaseHelp } from '../stored_games/sql_database_help';
import { NewUpgradeRepository } from '../web/new_upgrade_repository';
import { activationModel } from './activation/activation_model';
import { linkOf } from './gamepad_link';
import { GamepadModel } from './gamepad_model';
import { playGame } from './play_game';

/** The user takes a second to read. */
vi.mock('../kit/dialogs/ask', () => ({
  ask: vi.fn(() => new Promise((read) => setTimeout(read, 1000))),
}));

const OVERLAY = 'com.varnelkite.gearhold/floating_window_game_pad';

let phone: SimulatedPhone;
let pad: Gamepad;
let made = 0;
let model: GamepadModel;
/** What the overlay was told. */
let told: string[];

const pass = (time: number) => vi.advanceTimersByTimeAsync(time);

/** What the gamepad shows on the bench. */
const shown = () =>
  Object.fromEntries(pad.rows().flatMap((row) => ('value' in row ? [[row.label, row.value]] : [])));

beforeEach(async () => {
  vi.useFakeTimers();
  vi.stubGlobal('devicePixelRatio', 2);
  vi.spyOn(NewUpgradeRepository, 'checkVersion').mockResolvedValue(undefined);
  StorageManager.manufacturer = 'Simulated';
  phone = createPhone();
  told = [];
  const invoke = phone.invoke.bind(phone);
  vi.spyOn(phone, 'invoke').mockImplementation((channel, method, args) => {
    if (channel === OVERLAY) told.push(`${method} ${Object.values(args ?? {})}`);
    return invoke(channel, method, args);
  });
  connectHost(phone);
  await SpUtil.refresh();
  // What was connected in another test would be looked for.
  void SpUtil.putString('devices', '{}');
  pad = new Gamepad(undefined, `19:${made++}`);
  serveBluetoothLe(phone, [pad]);
  model = new GamepadModel();
});

async function connect() {
  const device = new BleDevice(pad.address);
  device.lastAdvertisedName = pad.name;
  void model.connect(device);
  await vi.dynamicImportSettled();
  await pass(1500);
}

test('the gamepad tells what it is, and the overlay learns of it and of its end', async () => {
  await connect();
  expect(model).toMatchObject({
    battery: 80,
    firmwareVersion: 'HQ19210101V1',
    padName: 'Varnel Kite HQ19',
    padMode: 2,
    modeSwitching: false,
  });
  pad.inReach.next(false);
  expect(told).toEqual([
    'gamePadStateChange Varnel Kite HQ19,true,80',
    'gamePadStateChange Varnel Kite HQ19,false,80',
  ]);
});

test.each([true, false])('a drop leaves the activation as it was (%s)', async (isActivated) => {
  await connect();
  phone.change({ usbDebugging: true, switchAppService: isActivated });
  const isRunning = () => [
    phone.settings.value.switchAppService,
    activationModel().isSwitchAppServiceRunning,
  ];
  for (const _ of ['first', 'second']) {
    pad.inReach.next(false);
    await pass(1000);
    expect(isRunning()).toEqual([false, false]);
    pad.inReach.next(true);
    await pass(3000);
    expect(isRunning()).toEqual([isActivated, isActivated]);
  }
});

test('the gamepad stays activated when it drops while the phone still starts the service', async () => {
  await connect();
  phone.change({ usbDebugging: true, overlayPermission: true, switchAppService: true });
  const start = vi.spyOn(FloatingWindowGamePad, 'startSwitchAppService');
  start.mockImplementation(async () => {
    await pause(3000);
    phone.change({ switchAppService: true });
  });
  const drop = async () => {
    pad.inReach.next(false);
    await pass(100);
    pad.inReach.next(true);
    await pass(3500);
  };
  await drop();
  expect([start.mock.calls.length, activationModel()]).toMatchObject([1, { isComplete: true }]);
  await drop();
  await pass(10_000);
  start.mockRestore();
  expect(phone.settings.value.switchAppService).toBe(true);
  expect(activationModel().isComplete).toBe(true);
});

test.each([
  ['tells none', () => []],
  ['tells no text', () => [0xff, 0xfe]],
  [
    'fails to tell it',
    () => {
      throw new Error('unreadable');
    },
  ],
])('a gamepad that %s stays connected under its advertised name', async (_, read) => {
  for (const service of Object.values(pad.services))
    for (const [uuid, characteristic] of Object.entries(service))
      if (uuid.startsWith('0000ffe4')) characteristic.read = read;
  await connect();
  await pass(5000);
  expect(told.filter((call) => call.startsWith('gamePad'))).toEqual([
    'gamePadStateChange HQ19,true,80',
  ]);
  expect(model).toMatchObject({ connected: true, padName: 'HQ19', padMode: 2 });
});

test.each([
  ['its mode', ['0000a002'], 'HQ19210101V1'],
  ['its mode nor its version', ['0000a002', '0000ffd4'], ''],
])('a gamepad that can’t tell %s serves all the same', async (_, lacking, firmwareVersion) => {
  for (const service of Object.values(pad.services))
    for (const uuid of Object.keys(service))
      if (lacking.includes(uuid.slice(0, 8))) delete service[uuid];
  await connect();
  expect(model).toMatchObject({ connected: true, battery: 80, firmwareVersion });
});

test.each([
  ['a phone that needs the activator', 'Simulated', 'HQ19210101V1', 0, 2],
  ['firmware without the activator', 'Simulated', 'HQ19200224V0', 2, 0],
  ["the brand's own phones", 'varnelkite', 'HQ19210101V1', 2, 0],
])(
  'a gamepad gets the mode for %s, and comes back in it',
  async (_, maker, version, old, wanted) => {
    StorageManager.manufacturer = maker;
    pad.memory.change({ version, mode: old });
    await connect();
    expect(pad.memory.value.mode).toBe(wanted);
    expect(model).toMatchObject({ modeSwitching: true, connected: false });
    await pass(10_000);
    expect(model).toMatchObject({ padMode: wanted, connected: true });
  },
);

test('what fills up the place of a gamepad’s version is no part of it', async () => {
  pad.memory.change({ version: 'HQ19V1\0\0\0\0\0\0\0\0' });
  await connect();
  expect(model.firmwareVersion).toBe('HQ19V1');
});

test('a gamepad is brought into its mode whatever gets lost, and the user told once', async () => {
  pad.memory.change({ mode: 0 });
  const receive = pad.receive.bind(pad);
  /** The next two of each kind. */
  const lost = ['5,8,0,0,1', '6,8,8,0,1,2'].flatMap((frame) => [frame, frame]);
  vi.spyOn(pad, 'receive').mockImplementation((frame) => {
    const at = lost.indexOf(`${frame}`);
    if (at < 0) receive(frame);
    else lost.splice(at, 1);
  });
  const explain = vi.mocked(ask).mockClear();
  await connect();
  await pass(20_000);
  expect([model.padMode, pad.memory.value.mode, lost]).toEqual([2, 2, []]);
  expect(explain).toHaveBeenCalledOnce();
});

test('every calibration waits for an end of its own', async () => {
  await connect();
  const calibrate = async () => {
    const done = vi.fn();
    const calibration = linkOf(model).readCalibration().subscribe(done);
    await pass(2900);
    expect(done).not.toHaveBeenCalled();
    await pass(27_000);
    calibration.unsubscribe();
    return done.mock.calls.length;
  };
  expect(await calibrate()).toBe(1);
  expect(await calibrate()).toBe(1);
  pad.ignoresCalibration = true;
  expect(await calibrate()).toBe(0);
});

test('the overlay sets the keys', async () => {
  await connect();
  const call = (method: string, args?: unknown) => phone.callApp(OVERLAY, method, args);
  const tap = (keySequence: number) => ({ keySequence, keyType: 0, keyX: 1, keyY: 2 });
  const configures = JSON.stringify({
    extRList: [tap(9)],
    ltList: [],
    l3List: null,
    leftList: [tap(5), { ...tap(5), keyType: 2 }],
    rightList: [{ keySequence: 6, keyType: 0 }],
  });
  expect(await call('updateGamePadMapping', { configures })).toBe(true);
  await pass(50);
  expect(shown()).toMatchObject({ Left: 'tap 1,2; press 1,2' });
  expect(shown()).not.toHaveProperty('Ext R');
  await pass(300);
  expect(shown()).toMatchObject({ 'Ext R': 'tap 1,2' });
  expect(shown()).not.toHaveProperty('Right');

  const bodilyConfigs = JSON.stringify({
    bodilyConfigs: [
      { keyCode: 1, isEnable: true, isDirectionEnable: false, sensitivity: 4 },
      { keyCode: 2, isEnable: false, isDirectionEnable: true },
    ],
  });
  expect(await call('updateBodilyConfig', { bodilyConfigs })).toBe(true);
  expect(await call('updateRockerMapping', { x: 300, y: 400, r: 50 })).toBe(true);
  expect(await call('updateRotation', { rotation: 1 })).toBe(true);
  expect(await call('gamepadPixels', { heightPixels: 2400, widthPixels: 1080 })).toBe(true);
  expect(await call('gamePadMapperSave')).toBe(true);
  await pass(50);
  expect(shown()).toMatchObject({
    LT: 'turn the view, sensitivity 4, direction 1',
    LB: 'tap 0,0',
    Stick: '300, 400, 50',
    Turned: '1',
    Screen: '1080, 2400, 1080, 2400',
    Saved: 'yes',
  });

  await expect(call('updateRockerMapping', { x: 300, y: 'low', r: 50 })).rejects.toThrow();
  expect(await call('unheardOf')).toBe(false);
});

test('keys that are moved over a game play there, also while nothing can be stored or read', async () => {
  await connect();
  model.game = 'com.example.stored';
  const call = (method: string, args: unknown) => phone.callApp(OVERLAY, method, args);
  const moveKey = async (list: string, keyX: number, keySequence?: number) => {
    const configures = JSON.stringify({ [list]: [{ keySequence, keyType: 0, keyX, keyY: 600 }] });
    await call('updateGamePadMapping', { configures });
    await pass(1000);
  };
  await call('gamepadPixels', { widthPixels: 1334, heightPixels: 750 });
  const { gameBtConfigurePorvider } = await SqlDatabaseHelp.getInstance();
  await setUpGame(model.game, 'gamepad');
  const update = vi.spyOn(gameBtConfigurePorvider, 'update').mockImplementation(() => {
    throw new Error('No room');
  });
  await moveKey('ltList', 400);
  await moveKey('lbList', 500);
  expect(shown()).toMatchObject({ LT: 'tap 200,300', LB: 'tap 250,300' });
  update.mockRestore();
  await moveKey('topList', 600);
  const moved = { LT: 'tap 200,300', LB: 'tap 250,300', Up: 'tap 300,300' };
  expect(shown()).toMatchObject(moved);

  const read = vi.spyOn(gameBtConfigurePorvider, 'selectGameConfigure');
  read.mockRejectedValue(new Error('Lost'));
  await moveKey('downList', 700, 4);
  await call('updateRockerMapping', { x: 200, y: 400, r: 100 });
  await pass(1000);
  expect(shown()).toMatchObject({ ...moved, Down: 'tap 350,300', Stick: '100, 200, 50' });
  read.mockRestore();
});

test('what is changed over a game is stored, also after the app’s page has started anew', async () => {
  const game = 'com.example.anew';
  model.game = game;
  await setUpGame(game, 'gamepad');
  const call = (method: string, args: unknown) => phone.callApp(OVERLAY, method, args);
  await call('gamepadPixels', { widthPixels: 1334, heightPixels: 750 });
  await SpUtil.refresh();
  model = new GamepadModel();
  await connect();
  await call('updateRotation', { rotation: 1 });
  const configures = JSON.stringify({ ltList: [{ keyType: 0, keyX: 400, keyY: 400 }] });
  await call('updateGamePadMapping', { configures });
  await pass(1000);
  void model.reset();
  void playGame(model, game);
  await pass(1000);
  expect(shown()).toMatchObject({ LT: 'tap 200,200', Turned: '1' });
});

test('a key that is moved over a game in one layout stays where it was in the next', async () => {
  await connect();
  const game = 'com.example.two';
  model.game = game;
  await setUpGame(game, 'gamepad');
  const moveKey = async (list: string) => {
    const configures = JSON.stringify({ [list]: [{ keyType: 0, keyX: 200, keyY: 200 }] });
    await phone.callApp(OVERLAY, 'updateGamePadMapping', { configures });
    await pass(1000);
  };
  await moveKey('ltList');
  expect(shown()).toMatchObject({ LT: 'tap 200,200' });
  await addLayout(game, 'gamepad', 'images/gamebg.png');
  await moveKey('lbList');
  expect(shown()).toMatchObject({ LB: 'tap 200,200' });
  expect(shown()).not.toMatchObject({ LT: 'tap 200,200' });
});

test('all that the overlay says of a game’s keys is played, now and when the game is started again', async () => {
  await connect();
  const game = 'com.example.told';
  model.game = game;
  await setUpGame(game, 'gamepad');
  await SpUtil.putBool(game, true);
  const call = async (method: string, args: unknown) => {
    await phone.callApp(OVERLAY, method, args);
    await pass(1000);
  };
  await call('gamepadPixels', { widthPixels: 667, heightPixels: 375 });
  const at = { keyX: 100, keyY: 100 };
  const there = { keyX: 200, keyY: 200 };
  const taps = { ...at, keyType: 1, keyInterval: 20 };
  const turn = { ...at, keyType: 4, bodilyDirection: 'true', bodilySensitivity: 5 };
  // Overlays may write all numbers, also those that a kind of action doesn't need.
  const press = { keyX: 0, keyY: 0, keyPressX: 100, keyPressY: 100 };
  const pair = { ...press, keyType: 3, keyUpX: 200, keyUpY: 200 };
  const tap = { ...at, keyType: 0 };
  const tell = (mapping: object) =>
    call('updateGamePadMapping', { configures: JSON.stringify(mapping) });
  await tell({ ltList: [taps], lbList: [turn], topList: [pair], downList: [tap, there, tap] });
  expect(shown()).toMatchObject({ Up: 'press and release 100,100 200,200' });
  await tell({
    ltList: [{ ...taps, keyX: null, keyY: null, keyInterval: 50 }],
    lbList: [{ ...turn, bodilyDirection: 'false', bodilySensitivity: 9 }],
    leftList: [tap, { ...there, keyType: 2 }],
    rightList: [tap, pair],
    topList: [tap],
    downList: [tap],
  });
  const played = {
    LT: 'tap 100,100 again and again, interval 50',
    LB: 'turn the view, sensitivity 9, direction 1',
    Left: 'tap 100,100; press 200,200',
    Right: 'tap 100,100; press and release 100,100 200,200',
    Up: 'tap 100,100',
    Down: 'tap 100,100',
    Turned: '1',
  };
  expect(shown()).toMatchObject(played);

  await call('updateRotation', { rotation: 3 });
  expect(shown()).toMatchObject({ Turned: '3' });
  void model.reset();
  void playGame(model, game);
  await pass(1000);
  expect(shown()).toMatchObject(played);
});

test.each([null, 3.7])(
  'a sensitivity of %s keeps nothing from being stored',
  async (sensitivity) => {
    await connect();
    const game = `com.example.sensitive${sensitivity}`;
    model.game = game;
    await setUpGame(game, 'gamepad');
    const turn = { keyCode: 1, isEnable: true, isDirectionEnable: true, sensitivity };
    const bodilyConfigs = JSON.stringify({ bodilyConfigs: [turn] });
    await phone.callApp(OVERLAY, 'updateBodilyConfig', { bodilyConfigs });
    await pass(1000);
    const lbList = [{ keyType: 4, keyX: 100, keyY: 100, bodilySensitivity: sensitivity }];
    await phone.callApp(OVERLAY, 'updateGamePadMapping', {
      configures: JSON.stringify({ lbList }),
    });
    await pass(1000);
    void model.reset();
    void playGame(model, game);
    await pass(1000);
    const turned = expect.stringContaining('turn the view');
    expect(shown()).toMatchObject({ LT: turned, LB: turned });
  },
);

test.each([50, 3000])(
  'an overlay that answers each layout after %i ms by telling it comes to rest, and moves nothing by cutting places',
  async (time) => {
    await connect();
    const game = `com.example.echo${time}`;
    model.game = game;
    await setUpGame(game, 'gamepad');
    const call = (method: string, args: unknown) => phone.callApp(OVERLAY, method, args);
    await call('gamepadPixels', { widthPixels: 1834, heightPixels: 1031 });
    const pair = { keyType: 3, keyPressX: 500, keyPressY: 500, keyUpX: 900, keyUpY: 400 };
    await call('updateGamePadMapping', { configures: JSON.stringify({ ltList: [pair] }) });
    await pass(2000);
    const { LT } = shown();
    const load = vi.spyOn(FloatingWindowGamePad, 'loadGamePadData');
    load.mockImplementation(async (_, layout = '') => {
      const { rotation, widthPixels } = JSON.parse(layout);
      const configures = JSON.stringify(JSON.parse(layout), (field, value) =>
        /[XY]$/.test(field) ? Math.trunc((value * 1834) / widthPixels) : value,
      );
      setTimeout(() => {
        void call('updateGamePadMapping', { configures });
        void call('updateRotation', { rotation });
      }, time);
    });
    await playGame(model, game);
    await pass(20_000);
    const times = load.mock.calls.length;
    load.mockRestore();
    expect(times).toBeLessThan(5);
    expect(shown()).toMatchObject({ LT });
  },
);

test('a key is drawn where it can lie whenever it was moved off the screen', async () => {
  const game = 'com.example.corner';
  model.game = game;
  await setUpGame(game, 'gamepad');
  const configures = JSON.stringify({ ltList: [{ keyType: 0, keyX: 0, keyY: 0 }] });
  for (const times of [1, 2]) {
    await phone.callApp(OVERLAY, 'updateGamePadMapping', { configures });
    await pass(200);
    expect(told.filter((call) => call.startsWith('loadGamePadData'))).toHaveLength(times);
  }
});

test('the overlay reads and writes what only it understands', async () => {
  await connect();
  const call = (method: string, args?: unknown) => phone.callApp(OVERLAY, method, args);
  expect(await call('sendFunctionKeyForPubgTencent', [7, 8])).toBe(true);
  expect(await call('enableGattMode', true)).toBe(true);
  await pass(100);
  expect(await call('getFunctionKeyFromGamePad')).toBe('[7, 8]');
  expect(await call('getDefaultFunctionKeyFromGamePad')).toBe('[1, 2, 3]');
  expect(shown()).toMatchObject({ 'GATT mode': 'on' });
  pad.inReach.next(false);
  expect(await call('enableGattMode', false)).toBe(true);
  await pass(100);
  expect(told.filter((call) => call.startsWith('gatt'))).toEqual([
    'gattModeChange Varnel Kite HQ19,true',
    'gattModeChange Varnel Kite HQ19,false',
  ]);
  await expect(call('getFunctionKeyFromGamePad')).rejects.toThrow('device not connect');
});

test('the overlay asks which apps are games', async () => {
  const isGame = (packageName: string) => phone.callApp(OVERLAY, 'isGame', { packageName });
  const { gameListHelp } = await SqlDatabaseHelp.getInstance();
  const bundleName = 'com.example.kiteking';
  const others = { appName: 'Kite King', appId: '', appFlag: 0, appIcon: '', lunchUrl: '' };
  await gameListHelp.insert({ bundleName, ...others });
  expect(await isGame(bundleName)).toBe(true);
  expect(await isGame('com.example.mail')).toBe(false);
});
