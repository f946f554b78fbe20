import { beforeEach, expect, test, vi } from 'vitest';
import { switchesOf } from '../../../simulator/backends/switches';
import { createPhone } from '../../../simulator/phone/create_phone';
import type { SimulatedPhone } from '../../../simulator/phone/simulated_phone';
import { connectHost } from '../../plugins/channel';
import { gamepadModel } from '../gamepad/gamepad_model';
import { showErrorToast, showToast } from '../kit/dialogs/toast';
import { pause } from '../kit/pause';
import { SpUtil } from '../kit/sp_util';
import { StorageManager } from '../kit/storage_manager';
import { newGameListBean } from '../stored_games/rows';
import { NetApi } from '../web/net_api';
import { gameListModel } from './game_list_model';
import { startGame } from './home/start_game';
import { searchListModel } from './search_list_model';
// At hand, so that its loading takes no time.
import '../keyboard/keyboard_link';

vi.mock('../kit/dialogs/toast');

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

test('the list holds what was added last first, and loses all games of a package together', async () => {
  const quoted = `D'Arc "王者"; drop table gamelist`;
  for (const name of ['Kite', quoted, 'Kite']) await list.singleUpdateItem(newGameListBean(name));
  await list.addGameItemToDb(newGameListBean('Kite'));
  expect(listed()).toEqual(['Kite', quoted, 'Kite']);
  for (const game of list.gameList.slice(0, 1)) await list.deleteSingleItem(game);
  expect(listed()).toEqual([quoted]);
});

test('a game counts as not set up where the phone can’t tell, and the phone’s others can be added', async () => {
  await list.singleUpdateItem(newGameListBean('com.example.kiteking'));
  await SpUtil.putString('vk_keyboard_com.example.kiteking', '{}');
  failing = ['queryHasGamePadConfig'];
  await list.load();
  expect(list.gameList).toMatchObject([
    { hasKeyboardConfigures: true, hasGamePadConfigures: false },
  ]);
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

test('the overseas build adds a game without starting it', async () => {
  StorageManager.appFlavor = 'oversea';
  await startGame(newGameListBean('com.example.kiteking'), 'KEYBOARD', { isNew: true });
  StorageManager.appFlavor = '';
  expect(listed()).toEqual(['com.example.kiteking']);
  expect(phone.scene.value.game).toBeUndefined();
});

test('a game that the phone doesn’t have says so', async () => {
  vi.useFakeTimers();
  await startGame(newGameListBean('My game'), 'KEYBOARD');
  expect(showToast).toHaveBeenCalledWith('Game not installed');
});

test('only the answer to the last search counts, and a useless one finds nothing', async () => {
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
    ['mistyped', 'found'],
    ['refuses', 'found'],
    ['incomplete', 'found'],
  ] as const) {
    services.change({ gameSearch: condition });
    await search.searchGame('paper');
    expect([condition, ...found()]).toEqual([condition, state]);
  }
});
