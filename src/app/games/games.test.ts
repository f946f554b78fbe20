import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Gamepad } from '../../../simulator/accessories/gamepad/gamepad';
import { Keyboard } from '../../../simulator/accessories/keyboard/keyboard';
import { switchesOf } from '../../../simulator/backends/switches';
import { serveBluetoothLe } from '../../../simulator/phone/bluetooth_le';
import { createPhone } from '../../../simulator/phone/create_phone';
import type { SimulatedPhone } from '../../../simulator/phone/simulated_phone';
import { BleDevice } from '../../plugins/bluetooth_le/bluetooth_le';
import { connectHost } from '../../plugins/channel';
import { system } from '../../plugins/phone/system';
import { askForReset } from '../gamepad/ask_for_reset';
import { gamepadModel } from '../gamepad/gamepad_model';
import { overlayHandlers } from '../gamepad/overlay_handlers';
import { keyboardModel } from '../keyboard/keyboard_model';
import { showErrorToast, showToast } from '../kit/dialogs/toast';
import { pause } from '../kit/pause';
import { SpUtil } from '../kit/sp_util';
import { StorageManager } from '../kit/storage_manager';
import { startPreviewed } from '../mapping/preview/start_previewed';
import { SendUtil } from '../mapping/send_util';
import { boxOf, centreOf } from '../stored_games/button_places';
import type { GameMapBt } from '../stored_games/game_map_bt';
import { InitDBData } from '../stored_games/init_db_data';
import { changeLayoutInUse, layoutInUse, setUpGame } from '../stored_games/layouts';
import { type MappedDevice, newGameListBean } from '../stored_games/rows';
import { horizontalKey } from '../stored_games/sp_key';
import { SqlDatabaseHelp } from '../stored_games/sql_database_help';
import { buttonsOf } from '../stored_games/templates';
import { NetApi } from '../web/net_api';
import { gameListModel } from './game_list_model';
import { startGame } from './home/start_game';
import { searchListModel } from './search_list_model';
// At hand, so that its loading takes no time.
import '../keyboard/keyboard_link';

vi.mock('../kit/dialogs/toast');
vi.mock('../gamepad/ask_for_reset');

let phone: SimulatedPhone;
/** The phone's methods that fail. */
let failing: string[];
const list = gameListModel();
const listed = () => list.gameList.map(({ appName }) => appName);

beforeEach(async () => {
  vi.useRealTimers();
  vi.clearAllMocks();
  vi.stubGlobal('devicePixelRatio', 3);
  phone = createPhone({ overlayPermission: true, backgroundStart: true });
  failing = [];
  const invoke = phone.invoke.bind(phone);
  vi.spyOn(phone, 'invoke').mockImplementation(async (channel, method, args) => {
    if (failing.includes(method)) throw new Error(`No ${method}`);
    return invoke(channel, method, args);
  });
  connectHost(phone);
  await SpUtil.getInstance();
  await list.load();
  for (const game of list.gameList) await list.deleteSingleItem(game);
});

/** The user comes back from the game. */
const comeBack = () => phone.emit('phone/lifecycle', 'resumed');
afterEach(comeBack);

test('the list holds each game once, the one that was added last first', async () => {
  const quoted = `D'Arc "王者"; drop table gamelist`;
  const add = (name: string) => list.singleUpdateItem(newGameListBean(name));
  await Promise.all([add('Kite'), add('Kite'), add(quoted)]);
  await list.addGameItemToDb(newGameListBean('Kite'));
  expect(listed()).toEqual([quoted, 'Kite']);
  for (const game of list.gameList.slice(0, 1)) await list.deleteSingleItem(game);
  expect(listed()).toEqual(['Kite']);
});

test('a game has keys from the start, counts as configured once they are laid, and begins anew after it was deleted', async () => {
  const game = newGameListBean('com.example.kiteking');
  const marks = () =>
    list.gameList.map((game) => [game.hasGamePadConfigures, game.hasKeyboardConfigures]);
  const first = async (device: MappedDevice) => {
    const layout = await layoutInUse(game.bundleName, device);
    return layout && buttonsOf(layout)[0]?.sDx;
  };
  await list.singleUpdateItem(game);
  const [pad, keyboard] = [await first('gamepad'), await first('keyboard')];
  expect([pad, keyboard]).not.toContain(undefined);
  expect(marks()).toEqual([[false, false]]);

  const moved = (buttons: GameMapBt[]) => buttons.map((button) => ({ ...button, sDx: 7 }));
  for (const device of ['gamepad', 'keyboard'] as const)
    await changeLayoutInUse(game.bundleName, device, moved);
  await SpUtil.putBool(game.bundleName, true);
  await list.load();
  expect(marks()).toEqual([[true, true]]);

  gamepadModel().game = game.bundleName;
  await list.deleteSingleItem(game);
  expect(gamepadModel().game).toBeUndefined();
  await list.singleUpdateItem(game);
  expect(marks()).toEqual([[false, false]]);
  expect([await first('gamepad'), await first('keyboard')]).toEqual([pad, keyboard]);
  expect(SpUtil.getBool(game.bundleName)).toBe(false);
});

test('a game that can’t be taken off the list keeps its keys', async () => {
  const game = newGameListBean('com.example.kiteking');
  await list.singleUpdateItem(game);
  const { gameListHelp } = await SqlDatabaseHelp.getInstance();
  vi.spyOn(gameListHelp, 'deleteByBundleName').mockImplementationOnce(() => {
    throw new Error('No room');
  });
  await expect(list.deleteSingleItem(game)).rejects.toThrow('No room');
  expect(await layoutInUse(game.bundleName, 'gamepad')).toBeDefined();
});

test('a game that is called like a preference leaves it alone', async () => {
  await SpUtil.putString('devices', '{}');
  await SpUtil.putBool('agree_privacy_policy', true);
  for (const game of ['devices', 'agree_privacy_policy'].map((name) => newGameListBean(name))) {
    await list.singleUpdateItem(game);
    await list.deleteSingleItem(game);
  }
  expect(SpUtil.getString('devices')).toBe('{}');
  expect(SpUtil.getBool('agree_privacy_policy')).toBe(true);
});

test('a game with a typed name is played horizontally as in an earlier version, until it is deleted', async () => {
  const game = newGameListBean('Kite King');
  await list.singleUpdateItem(game);
  await SpUtil.putBool('Kite King', true);
  const isHorizontal = () => SpUtil.getBool(horizontalKey('Kite King'));
  expect(isHorizontal()).toBe(true);
  await SpUtil.putBool(horizontalKey('Kite King'), false);
  expect(isHorizontal()).toBe(false);
  await SpUtil.putBool(horizontalKey('Kite King'), true);
  expect(isHorizontal()).toBe(true);
  // Two earlier versions may each have left their own.
  await SpUtil.putBool('Kite King', true);
  await SpUtil.putBool(horizontalKey('Kite King'), false);
  expect(isHorizontal()).toBe(false);
  await list.deleteSingleItem(game);
  await list.singleUpdateItem(game);
  expect(isHorizontal()).toBe(false);
});

test('the phone’s other games can be added', async () => {
  await list.singleUpdateItem(newGameListBean('com.example.kiteking'));
  await list.loadOtherApps();
  expect(list.otherAppList.map(({ appName }) => appName)).toEqual(['Lantern Race', 'Paper Armada']);
});

test.each([
  ['GAME_PAD', [], ['Lantern Race']],
  ['GAME_PAD', ['loadGamePadData'], []],
  ['GAME_PAD', ['showGamePadFloatingWindow'], []],
  ['KEYBOARD', [], ['Lantern Race']],
  ['KEYBOARD', ['getScreenRealSize'], []],
  ['KEYBOARD', ['showKeyboardBar'], []],
  ['KEYBOARD', ['startApp'], []],
] as const)(
  'a game started for the %s joins the list once its keys are over it (failing: %j)',
  async (device, methods, games) => {
    StorageManager.supportVkGamePad = true;
    gamepadModel().rawFirmwareVersion = 'HQ19';
    failing = [...methods];
    const game = newGameListBean('com.example.lanternrace', { appName: 'Lantern Race' });
    vi.useFakeTimers();
    await startGame(game, device, { isNew: true });
    await vi.advanceTimersByTimeAsync(5000);
    vi.useRealTimers();
    await pause(50);
    expect(listed()).toEqual(games);
    expect(showErrorToast).toHaveBeenCalledTimes(
      methods.some((name) => name === 'startApp') ? 1 : 0,
    );
  },
);

test.each([
  ['GAME_PAD', gamepadModel, new Gamepad()],
  ['KEYBOARD', keyboardModel, new Keyboard()],
] as const)(
  'its keys follow each %s that comes to a game, also after a look into the app, until others are sent',
  async (device, model, accessory) => {
    serveBluetoothLe(phone, [accessory]);
    StorageManager.supportVkGamePad = true;
    gamepadModel().rawFirmwareVersion = 'HQ19';
    const send = vi.spyOn(SendUtil, 'sendKeyMapping');
    const laid = () =>
      device === 'GAME_PAD'
        ? send.mock.calls.length
        : vi.mocked(phone.invoke).mock.calls.filter(([, name]) => name === 'showKeyboardBar')
            .length;
    const comes = async () => {
      void model().connect(new BleDevice(accessory.address));
      await vi.dynamicImportSettled();
      await vi.advanceTimersByTimeAsync(3000);
      return laid();
    };
    vi.useFakeTimers();
    await startGame(newGameListBean('com.example.lanternrace'), device);
    await vi.advanceTimersByTimeAsync(5000);
    expect([laid(), await comes(), await comes()]).toEqual([1, 2, 3]);
    comeBack();
    expect(await comes()).toBe(3);
    phone.emit('phone/lifecycle', 'paused');
    expect(await comes()).toBe(4);
    const type = device === 'GAME_PAD' ? 'gamepad' : 'keyboard';
    await SendUtil.sendKeyMapping('com.example.lanternrace', type);
    await vi.advanceTimersByTimeAsync(1000);
    expect(laid()).toBe(5);
    await setUpGame('com.example.kiteking', type);
    await SendUtil.sendKeyMapping('com.example.kiteking', type);
    const before = laid();
    expect(await comes()).toBe(before);
  },
);

test.each<[string, boolean, number, string?]>([
  ['HQ19210101V1', true, 0, 'com.example.lanternrace'],
  ['HQ19210101V1', false, 0],
  ['\ufffd', true, 1],
])('a game waits until the gamepad has told its version (%j, stays %s)', async (...row) => {
  const [version, stays, resets, started] = row;
  vi.mocked(askForReset).mockClear();
  const pad = new Gamepad();
  pad.memory.change({ version, mode: 0 });
  serveBluetoothLe(phone, [pad]);
  StorageManager.supportVkGamePad = true;
  const model = gamepadModel();
  model.rawFirmwareVersion = '';
  vi.useFakeTimers();
  void model.connect(new BleDevice(pad.address));
  await vi.advanceTimersByTimeAsync(100);
  expect([model.connected, model.firmwareVersion]).toEqual([true, '']);
  pad.inReach.next(stays);
  void startGame(newGameListBean('com.example.lanternrace'), 'GAME_PAD');
  await vi.dynamicImportSettled();
  await vi.advanceTimersByTimeAsync(6000);
  // The gamepad's link asks for it, too.
  expect(vi.mocked(askForReset)).toHaveBeenCalledTimes(2 * resets);
  expect(phone.scene.value.game).toBe(started);
});

test('the overseas build adds a game without starting it', async () => {
  StorageManager.appFlavor = 'oversea';
  await startGame(newGameListBean('com.example.kiteking'), 'KEYBOARD', { isNew: true });
  StorageManager.appFlavor = '';
  expect(listed()).toEqual(['com.example.kiteking']);
  expect(phone.scene.value.game).toBeUndefined();
});

test.each([
  ['on a phone whose overlay refuses', true],
  ['but not without a layout', false],
])('a game starts from its preview, %s', async (_, hasLayout) => {
  const bundleName = `com.example.previewed${hasLayout}`;
  const game = newGameListBean(bundleName, { lunchUrl: 'https://example.com/play' });
  if (hasLayout) await setUpGame(bundleName, 'gamepad');
  failing = ['loadGamePadData'];
  const open = vi.spyOn(system, 'open').mockResolvedValue(true);
  await startPreviewed(game, 'gamepad');
  expect(open).toHaveBeenCalledTimes(Number(hasLayout));
  expect(showErrorToast).toHaveBeenCalledTimes(Number(!hasLayout));
});

test('keys that are moved over a game that was started from its preview are kept', async () => {
  const game = newGameListBean('com.example.moved', { lunchUrl: 'https://example.com/play' });
  await setUpGame(game.bundleName, 'gamepad');
  vi.spyOn(system, 'open').mockResolvedValue(true);
  await startPreviewed(game, 'gamepad');
  const configures = JSON.stringify({ ltList: [{ keyType: 0, keyX: 500, keyY: 300 }] });
  overlayHandlers(gamepadModel()).updateGamePadMapping({ configures });
  const layout = await layoutInUse(game.bundleName, 'gamepad');
  const key = layout && buttonsOf(layout).find(({ sBttype }) => sBttype === 'lt_bt');
  expect(key && centreOf(boxOf(key, InitDBData.canvas))).toEqual({ x: 500, y: 300 });
});

test('a game that the phone doesn’t have says so', async () => {
  vi.useFakeTimers();
  await startGame(newGameListBean('My game'), 'KEYBOARD');
  expect(showToast).toHaveBeenCalledWith('Game not installed');
});

test('only the answer to the last search counts, and only a whole one says that there is no such game', async () => {
  const search = searchListModel();
  const found = () => [search.state, ...search.resultList.map(({ appName }) => appName)];
  const earlier = search.searchGame('kite');
  await Promise.all([earlier, search.searchGame('paper')]);
  expect(found()).toEqual(['found', 'Paper Armada']);

  let fail = () => {};
  vi.spyOn(NetApi, 'searchGameFromServer').mockImplementationOnce(
    () =>
      new Promise((_, reject) => {
        fail = () => reject(new Error('Too late'));
      }),
  );
  const failing = search.searchGame('paper');
  await search.searchGame('paper');
  fail();
  await failing;
  expect(found()).toEqual(['found', 'Paper Armada']);

  const services = switchesOf(phone.texts);
  for (const [condition, state] of [
    ['away', 'unreachable'],
    ['damaged', 'unreachable'],
    ['mistyped', 'failed'],
    ['refuses', 'failed'],
    ['incomplete', 'found'],
  ] as const) {
    services.change({ gameSearch: condition });
    await search.searchGame('paper');
    expect([condition, ...found()]).toEqual([condition, state]);
  }
});
