import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { createPhone } from '../../../simulator/phone/create_phone';
import { connectHost } from '../../plugins/channel';
import { FloatingWindowGamePad } from '../../plugins/floating_window/floating_window_game_pad';
import { gamepadModel } from '../gamepad/gamepad_model';
import { SpUtil } from '../kit/sp_util';
import { boxOf, centreOf } from '../stored_games/button_places';
import {
  type GameMapBt,
  GameMapBtList,
  newGameMapBt,
  setposition,
} from '../stored_games/game_map_bt';
import { InitDBData } from '../stored_games/init_db_data';
import { addLayout, changeLayoutInUse } from '../stored_games/layouts';
import { type MappedDevice, newGameMacroConfigure } from '../stored_games/rows';
import { SqlDatabaseHelp } from '../stored_games/sql_database_help';
import { templateButtons } from '../stored_games/templates';
import { GameMappingViewModel } from './game_mapping_view_model';
import { copyBt, deleteBt, setEye, setTask } from './layout_changes';

connectHost(createPhone());
beforeAll(() => SpUtil.getInstance());
vi.stubGlobal('devicePixelRatio', 2.5);
const told = vi.spyOn(gamepadModel(), 'writeScreenPixels');
const sent = vi.spyOn(gamepadModel(), 'writeGamepadKey').mockResolvedValue(true);
beforeEach(() => void sent.mockClear());

let games = 0;

/** A game with a layout, as the editor opens it. */
async function open(deviceType: MappedDevice = 'gamepad', text?: string) {
  const { gameBtConfigurePorvider } = await SqlDatabaseHelp.getInstance();
  const gameId = `game ${games++}`;
  await gameBtConfigurePorvider.insert({
    parentGameId: gameId,
    deviceType,
    gameBtConfigureName: gameId,
    configureMapBtList: text ?? GameMapBtList.toText(templateButtons(deviceType)),
    bgPath: 'images/gamebg.png',
    enable: true,
    check: true,
  });
  return reopen(gameId, deviceType);
}

async function reopen(gameId: string, deviceType: MappedDevice = 'gamepad') {
  const model = new GameMappingViewModel(gameId, deviceType);
  await model.loaded;
  const button = (name: string) => {
    const found = model.gameMpBtList.find(({ sName }) => sName === name);
    if (!found) throw new Error(`${name} is not on the canvas`);
    return found;
  };
  const namesOf = (type: string) =>
    model.buttons.filter(({ sBttype }) => sBttype === type).map(({ sName }) => sName);
  return { model, button, namesOf };
}

const box = { left: 10, top: 20, width: 50, height: 50 };

test('an edited layout is there again, and what was not saved is not', async () => {
  const { model, button } = await open();
  model.setBtUpChange(button('lb_bt'), box);
  await model.save();
  expect(told).toHaveBeenLastCalledWith(1667, 937, 667, 375);
  await model.save();
  model.setBtUpChange(button('lt_bt'), box);

  const again = await reopen(model.gameId);
  expect(again.model.buttons).toHaveLength(model.buttons.length);
  expect(again.button('lb_bt')).toMatchObject({ sDx: 10, sDy: 20, sWidth: 50 });
  await model.restore();
  expect(button('lt_bt').sDx).toBe(again.button('lt_bt').sDx);
  expect(button('lt_bt').sDx).not.toBe(10);
});

test('a layout is saved though the overlay can’t be reached', async () => {
  const { model, button } = await open();
  model.setBtUpChange(button('lb_bt'), box);
  vi.spyOn(FloatingWindowGamePad, 'loadGamePadData').mockRejectedValueOnce(new Error('no overlay'));
  await model.save();
  expect((await reopen(model.gameId)).button('lb_bt').sDx).toBe(10);
});

test('of two buttons with one name, the touched one is moved or deleted', async () => {
  const twins = [1, 2].map((sWidth) => newGameMapBt({ sName: 'twin', sDx: 0, sDy: 0, sWidth }));
  const { model } = await open('gamepad', GameMapBtList.toText(twins));
  const [first, second] = model.buttons as [GameMapBt, GameMapBt];
  model.setBtUpChange(second, box);
  expect(model.buttons.map(({ sDx }) => sDx)).toEqual([0, 10]);
  deleteBt(model, first);
  expect(model.buttons).toEqual([second]);
});

test.each([
  ['ids', [1, 2]],
  ['no ids', [undefined, undefined]],
])(
  'of two buttons with %s that an earlier version gave one name, only one changes or is thrown away',
  async (_, ids) => {
    const twins = ids.map((id, sDx) =>
      newGameMapBt({ sName: 'lt_bt3', sBttype: 'lt_bt', tapReleaseSourceId: id, sDx }),
    );
    const { model } = await open('gamepad', GameMapBtList.toText(twins));
    await model.deleteStored(model.buttons[1] as GameMapBt);
    const again = await reopen(model.gameId);
    for (const { gameMpBtList } of [model, again.model]) expect(gameMpBtList).toEqual([twins[0]]);
    await model.restoreDeletedKey();
    expect((await reopen(model.gameId)).model.gameMpBtList).toEqual(twins);

    const changed = [twins[0], { ...twins[1], advanceType: 'type_press' }] as GameMapBt[];
    await changeLayoutInUse(model.gameId, 'gamepad', () => changed);
    await model.loadData(true);
    expect(model.buttons).toEqual(changed);
  },
);

test('a control has up to three buttons, whose names never meet', async () => {
  const { model, button, namesOf } = await open();
  for (let i = 0; i < 4; i++) copyBt(model, button('lt_bt'));
  expect(namesOf('lt_bt')).toEqual(['lt_bt', 'lt_bt2', 'lt_bt3']);
  deleteBt(model, button('lt_bt2'));
  copyBt(model, button('lt_bt'));
  expect(namesOf('lt_bt')).toEqual(['lt_bt', 'lt_bt3', 'lt_bt4']);
  expect(new Set(model.buttons.map((one) => one.tapReleaseSourceId)).size).toBe(
    model.buttons.length,
  );
  // The gamepad plays every change at once.
  await vi.waitFor(() => expect(sent.mock.calls.map(([actions]) => actions.length)).toContain(3));
});

test('a button that also taps on release has a second one, until it gets another task', async () => {
  const { model, button, namesOf } = await open();
  setTask(model, button('lt_bt'), { advanceType: 'type_tap_release' });
  setTask(model, button('lt_bt'), { advanceType: 'type_tap_release' });
  expect(namesOf('lt_bt')).toEqual(['lt_bt', 'lt_bt2']);
  expect(button('lt_bt2')).toMatchObject({ tapRelase: false, advanceType: 'type_tap_release' });
  setTask(model, button('lt_bt2'), { advanceType: 'type_continuous', continuesClickTimes: 7 });
  expect(namesOf('lt_bt')).toEqual(['lt_bt2']);
});

test('one key of the keyboard turns the view', async () => {
  const { model, button } = await open('keyboard');
  setEye(model, button('Q'), true);
  setEye(model, button('E'), true);
  const eyes = () => model.buttons.filter((one) => one.advanceType === 'type_vision_eye');
  expect(eyes()).toEqual([button('E')]);
  setEye(model, button('E'), false);
  expect(eyes()).toEqual([]);
});

test("a gamepad's key can be thrown away and brought back, a keyboard's is gone", async () => {
  const pad = await open();
  await pad.model.deleteStored(pad.button('l3'));
  expect(() => pad.button('l3')).toThrow();
  await pad.model.restoreDeletedKey();
  expect(pad.button('l3').advanceType).toBe('type_ordinary');
  expect((await reopen(pad.model.gameId)).button('l3').advanceType).toBe('type_ordinary');

  const keyboard = await open('keyboard');
  await keyboard.model.deleteStored(keyboard.button('Q'));
  expect(keyboard.namesOf('Q')).toEqual([]);
  // It isn't in the game either, though nothing has been saved since.
  expect((await reopen(keyboard.model.gameId, 'keyboard')).namesOf('Q')).toEqual([]);
});

test.each(['gamepad', 'keyboard'] as const)(
  'what is not saved yet stays on the canvas of the %s while keys come and go, and is not stored',
  async (device) => {
    const [moved, thrown] = device === 'gamepad' ? ['lb_bt', 'l3'] : ['E', 'Q'];
    const { model, button } = await open(device);
    model.setBtUpChange(button(moved), box);
    await model.deleteStored(button(thrown));
    await model.addKeys([newGameMapBt({ sName: 'new', sBttype: 'new' })]);
    expect(button(moved).sDx).toBe(10);
    const stored = await reopen(model.gameId, device);
    expect(stored.button(moved).sDx).not.toBe(10);
    expect(() => stored.button(thrown)).toThrow();
    expect(stored.button('new')).toBeDefined();
    await model.save();
    expect((await reopen(model.gameId, device)).button(moved).sDx).toBe(10);
  },
);

test.each(['gamepad', 'keyboard'] as const)(
  'what was changed over the game comes to the open editor of the %s, beside what is not saved yet',
  async (device) => {
    const [moved, both, thrown] = device === 'gamepad' ? ['lb_bt', 'lt_bt', 'l3'] : ['E', 'F', 'Q'];
    const { model, button, namesOf } = await open(device);
    const { gameId } = model;
    model.setBtUpChange(button(moved), box);
    const task = { advanceType: 'type_press' };
    const kept = button(both);
    setTask(model, kept, task);
    const overGame = (change: (name?: string) => Partial<GameMapBt>) =>
      changeLayoutInUse(gameId, device, (buttons) =>
        buttons.map((one) => ({ ...one, ...change(one.sName) })),
      );
    const elsewhere = setposition({}, { ...box, left: 300 }, InitDBData.canvas);
    await overGame((name) => (name === both ? elsewhere : {}));
    await changeLayoutInUse(gameId, device, (buttons) => [
      ...buttons.filter(({ sName }) => sName !== thrown),
      newGameMapBt({ sName: 'new', sBttype: 'new' }),
    ]);

    // One reading may fail.
    const { gameBtConfigurePorvider } = await SqlDatabaseHelp.getInstance();
    vi.spyOn(gameBtConfigurePorvider, 'selectGameConfigure').mockRejectedValueOnce(new Error());
    await model.loadData(true);
    expect(button(moved).sDx).toBe(10);
    expect(button(both)).toBe(kept);
    expect(kept).toMatchObject({ ...task, sDx: 300 });
    expect(namesOf(thrown)).toEqual([]);
    expect(namesOf('new')).toEqual(['new']);

    // Also what the editor hasn't heard of isn't put back.
    await overGame((name) => (name === 'new' ? task : {}));
    await model.save();
    const stored = await reopen(gameId, device);
    expect(stored.button(moved).sDx).toBe(10);
    expect(stored.button(both)).toMatchObject({ ...task, sDx: 300 });
    expect(stored.button('new')).toMatchObject(task);
    expect(stored.namesOf(thrown)).toEqual([]);
  },
);

test.each([
  ['shares the screen', { width: 375, height: 333 }],
  ['has no size yet', { width: 0, height: 0 }],
])('a key that was moved to the edge of a game stays there when the app %s', async (_, size) => {
  const { model, button } = await open();
  const screen = InitDBData.canvas;
  const spies = [
    vi.spyOn(InitDBData, 'screen', 'get').mockReturnValue(screen),
    vi.spyOn(InitDBData, 'canvas', 'get').mockReturnValue(size),
  ];
  const atEdge = setposition({}, { ...box, left: 0 }, screen);
  await changeLayoutInUse(model.gameId, 'gamepad', (buttons) =>
    buttons.map((one) => (one.sName === 'lb_bt' ? { ...one, ...atEdge } : one)),
  );
  await model.loadData(true);
  for (const spy of spies) spy.mockRestore();
  expect(centreOf(boxOf(button('lb_bt'), screen)).x).toBeCloseTo(25);
});

test('half of a pair that is not saved yet goes when its key gets another task over the game', async () => {
  const { model, button } = await open('gamepad');
  setTask(model, button('lt_bt'), { advanceType: 'type_tap_release' });
  await changeLayoutInUse(model.gameId, 'gamepad', (buttons) =>
    buttons.map((one) => (one.sName === 'lt_bt' ? { ...one, advanceType: 'type_press' } : one)),
  );
  await model.loadData(true);
  expect(model.buttons.filter(({ sBttype }) => sBttype === 'lt_bt')).toEqual([button('lt_bt')]);
});

test('a copy that is thrown away leaves the others, half of a pair takes the other half along', async () => {
  const { model, button } = await open();
  const shown = () =>
    model.gameMpBtList.filter(({ sBttype }) => sBttype === 'lt_bt').map(({ sName }) => sName);
  copyBt(model, button('lt_bt'));
  await model.deleteStored(button('lt_bt2'));
  expect(shown()).toEqual(['lt_bt']);
  setTask(model, button('lt_bt'), { advanceType: 'type_tap_release' });
  await model.deleteStored(button('lt_bt'));
  expect(shown()).toEqual([]);
  await model.restoreDeletedKey();
  expect(shown()).toEqual(['lt_bt', 'lt_bt2']);
});

test("in an earlier version's layout, whose buttons have no ids, a key changes alone", async () => {
  const ids = /(?<="_tap_release_source_id":)\d+/g;
  const text = GameMapBtList.toText(templateButtons('gamepad')).replace(ids, 'null');
  const { model, button } = await open('gamepad', text);
  for (const key of ['lt_bt', 'lb_bt'])
    setTask(model, button(key), { advanceType: 'type_tap_release' });
  setTask(model, button('l3'), { advanceType: 'type_press' });
  await model.save();
  await model.deleteStored(button('up_bt'));
  const { namesOf, model: again } = await reopen(model.gameId);
  expect([...namesOf('lt_bt'), ...namesOf('lb_bt')]).toEqual([
    'lt_bt',
    'lt_bt2',
    'lb_bt',
    'lb_bt2',
  ]);
  expect(again.gameMpBtList).toHaveLength(model.gameMpBtList.length);
});

test('the taps of a macro stand in place of its button, which is kept', async () => {
  const { model } = await open();
  const { gameId: parentGameId, deviceType } = model;
  const { gameMacroConfigurePorvider } = await SqlDatabaseHelp.getInstance();
  const taps = [1, 2].map((index) => newGameMapBt({ sName: `${index}`, sBttype: 'lt_bt', index }));
  const macro = newGameMacroConfigure({
    parentGameId,
    deviceType,
    btType: 'lt_bt',
    macroBtsId: GameMapBtList.toText(taps),
    macroBgPath: '',
  });
  await gameMacroConfigurePorvider.insert({ ...macro, enable: true });

  const { model: withMacro, namesOf, button } = await reopen(parentGameId);
  expect(namesOf('lt_bt')).toEqual([]);
  expect(button('2')).toMatchObject({ isMarcro: true, disable: true });
  await withMacro.save();
  await withMacro.save();
  await gameMacroConfigurePorvider.deleteByBundleName(macro);
  expect((await reopen(parentGameId)).namesOf('lt_bt')).toEqual(['lt_bt']);
});

test.each<[string, string, number]>([
  ['is unreadable', '{"gameMapBtList":[{"_dx":"left"}]}', 10],
  ['has a button of a later version', GameMapBtList.toText([{ sBttype: 'paddle' }]), 1],
  ['is empty', '{}', 0],
])('a layout that %s can be edited and saved', async (_, text, count) => {
  const { model } = await open('gamepad', text);
  expect(model.buttons).toHaveLength(count);
  await model.save();
  expect((await reopen(model.gameId)).model.buttons).toHaveLength(count);
});

test('a layout that has gone meanwhile is not said to be saved', async () => {
  const { model } = await open();
  await addLayout(model.gameId, 'gamepad', 'images/gamebg.png');
  const { gameBtConfigurePorvider } = await SqlDatabaseHelp.getInstance();
  await gameBtConfigurePorvider.deleteByBundleName(model.gameId);
  await expect(model.save()).rejects.toThrow('gone');
});

test('an open editor saves its layout also after the browser has cleared the games', async () => {
  const { model, button } = await open();
  model.setBtUpChange(button('lb_bt'), box);
  const { gameBtConfigurePorvider } = await SqlDatabaseHelp.getInstance();
  await gameBtConfigurePorvider.deleteByGame(model.gameId);
  await model.save();
  const again = await reopen(model.gameId);
  expect(again.button('lb_bt').sDx).toBe(10);
  expect(again.model.buttons).toHaveLength(model.buttons.length);
});
