import { describe, expect, test, vi } from 'vitest';
import { memoryDatabase } from './database/sqlite';
import { openGameDatabase, tablesOf } from './game_database';
import {
  type GameListBean,
  type GameMacroConfigure,
  newGameListBean,
  newGameMacroConfigure,
} from './rows';
import { SqlDatabaseHelp } from './sql_database_help';

vi.mock('./game_database', { spy: true });

const open = async (...prepare: Parameters<typeof memoryDatabase>) =>
  tablesOf(await memoryDatabase(...prepare));

/** A file as the first version of the app left it. */
const first = `
  create table gamelist (_id integer primary key autoincrement, bundlename text not null,
    appname text not null, appid text not null, lunchurl text, appicon text not null,
    appflag integer not null, time integer, reserveone integer, reservetwo text);
  create table GameConfigure (id integer primary key autoincrement, gameId text UNIQUE);
  create table GameBtConfigure (id integer primary key autoincrement, parentGameId text,
    gameBtConfigureName text, configureMapBtList text, bgPath text, enable text, btCheck text);
  create table GameMacro (id integer primary key autoincrement, macroName text, parentGameId text,
    btType text, macroBtsId text, macroCount text, GameMapBt text, official text, createTime text,
    macroBgPath text);
  insert into gamelist (bundlename, appname, appid, appicon, appflag) values ('kite', 'Kite', '0', 'k', 0);
  insert into GameConfigure (id, gameId) values (7, 'kite');
  insert into GameBtConfigure (parentGameId, gameBtConfigureName) values ('kite', 'mine');
  insert into GameMacro (macroName, parentGameId) values ('jump', 'kite');
  pragma user_version = 1;`;

const second = `${first}
  drop table GameConfigure;
  create table GameConfigure (id integer primary key autoincrement, gameId text,
    deviceType text not null default gamepad);
  alter table GameBtConfigure add deviceType text not null default gamepad;
  alter table GameMacro add deviceType text not null default gamepad;
  insert into GameConfigure (gameId) values ('kite');
  insert into GameConfigure (gameId, deviceType) values ('kite', 'keyboard');
  insert into GameBtConfigure (parentGameId, deviceType) values ('kite', 'keyboard');
  insert into GameMacro (parentGameId, deviceType) values ('kite', 'keyboard');
  pragma user_version = 2;`;

test.each([
  ['the first version', first, false],
  ['the second version', second, false],
  ['a later version', `${second} pragma user_version = 9;`, true],
])('takes over a file of %s', async (_, file, keepsKeyboard) => {
  const database = await memoryDatabase((connection) => connection.exec(file));
  const {
    gameListHelp,
    gameConfigurePorvider,
    gameBtConfigurePorvider,
    gameMacroConfigurePorvider,
  } = tablesOf(database);

  expect(await gameListHelp.queryGameByBundleName('kite')).toMatchObject([{ appName: 'Kite' }]);
  for (const table of [
    gameConfigurePorvider,
    gameBtConfigurePorvider,
    gameMacroConfigurePorvider,
  ]) {
    expect(await table.selectGameConfigure('kite', 'gamepad')).toHaveLength(1);
    expect(!!(await table.selectGameConfigure('kite', 'keyboard'))).toBe(keepsKeyboard);
  }
  // A game may be set up for both.
  await gameConfigurePorvider.insert({ gameId: 'kite', deviceType: 'keyboard' });
  expect(await gameConfigurePorvider.deleteByBundleName('kite')).toBe(keepsKeyboard ? 3 : 2);
  expect(await database.run([{ sql: 'pragma user_version' }])).toMatchObject([
    { rows: [{ user_version: 3 }] },
  ]);
});

describe('games', () => {
  test('keep any name, and come newest first', async () => {
    const { gameListHelp } = await open();
    expect(await gameListHelp.getAllGameListData()).toBeUndefined();
    const names = ["Rob'); drop table gamelist;--", '风筝王', 'كايت "👑"', 'Twin', 'Twin'];
    const games = names.map((name) => newGameListBean(name));
    for (const game of games) await gameListHelp.insert(game);

    expect(await gameListHelp.getAllGameListData()).toEqual(games.toReversed());
    for (const name of new Set(names))
      expect(await gameListHelp.queryGameByBundleName(name)).toEqual(
        games.filter(({ bundleName }) => bundleName === name),
      );
    expect(await gameListHelp.deleteByBundleName('Twin')).toBe(2);
    expect(await gameListHelp.getAllGameListData()).toHaveLength(3);
  });

  test('are lost one at a time when the file is damaged', async () => {
    const database = await memoryDatabase();
    const { gameListHelp } = tablesOf(database);
    for (const name of ['a', 'b', 'c']) await gameListHelp.insert(newGameListBean(name));
    await database.run([{ sql: "update gamelist set appicon = x'00ff' where bundlename = 'b'" }]);
    const left = await gameListHelp.getAllGameListData();
    expect(left?.map(({ bundleName }) => bundleName)).toEqual(['c', 'a']);
  });
});

test('a layout is written by its name, the newest one read first', async () => {
  const { gameBtConfigurePorvider } = await open();
  const layout = {
    parentGameId: 'kite',
    deviceType: 'gamepad' as const,
    configureMapBtList: '{}',
    bgPath: 'images/gamebg.png',
    enable: false,
    check: true,
  };
  await gameBtConfigurePorvider.insert({ ...layout, gameBtConfigureName: '1' });
  await gameBtConfigurePorvider.insert({ ...layout, gameBtConfigureName: '2' });
  await gameBtConfigurePorvider.update({ ...layout, gameBtConfigureName: '1', enable: true });
  expect(await gameBtConfigurePorvider.selectGameConfigure('kite', 'gamepad')).toEqual([
    { ...layout, gameBtConfigureName: '2' },
    { ...layout, gameBtConfigureName: '1', enable: true },
  ]);
  expect(await gameBtConfigurePorvider.deleteByBundleName('2')).toBe(1);
});

test('what belongs together is written whole or not at all', async () => {
  const { gameListHelp, gameConfigurePorvider, together } = await open();
  const add = (bundleName: string, appIcon?: string) =>
    together(() => [
      gameConfigurePorvider.insert({ gameId: bundleName, deviceType: 'gamepad' }),
      gameListHelp.insert({ ...newGameListBean(bundleName), appIcon } as GameListBean),
    ]);
  const failure = expect(add('half')).rejects.toThrow('appicon');
  await Promise.all([failure, gameListHelp.insert(newGameListBean('between')), add('whole', '')]);

  expect(await gameConfigurePorvider.selectGameConfigure('half', 'gamepad')).toBeUndefined();
  expect(await gameConfigurePorvider.selectGameConfigure('whole', 'gamepad')).toHaveLength(1);
  expect(await gameListHelp.getAllGameListData()).toHaveLength(2);
  const broken = together(() => [gameListHelp.deleteByBundleName('whole'), fail()]);
  await expect(broken).rejects.toThrow('on the way');
  expect(await gameListHelp.getAllGameListData()).toHaveLength(2);
});
const fail = () => {
  throw new Error('on the way');
};

test("a macro changes and goes without touching its namesakes in other games' lists", async () => {
  const { gameMacroConfigurePorvider: macros } = await open();
  const macro = (parentGameId: string, deviceType: 'gamepad' | 'keyboard'): GameMacroConfigure => ({
    ...newGameMacroConfigure({
      parentGameId,
      deviceType,
      btType: 'l3',
      macroBtsId: '{}',
      macroBgPath: 'images/gamebg.png',
    }),
    macroName: 'jump',
  });
  const [mine, keys, other] = [
    macro('kite', 'gamepad'),
    macro('kite', 'keyboard'),
    macro('race', 'gamepad'),
  ];
  for (const each of [mine, keys, other]) await macros.insert(each);

  const changed = { ...mine, macroCount: '5', enable: true };
  expect(await macros.update(changed)).toBe(1);
  expect(await macros.selectMacroConfigureByName('jump', 'gamepad')).toEqual([changed, other]);
  expect(await macros.selectMacroConfigureByName('jump', 'gamepad', 'race')).toEqual([other]);
  expect(await macros.deleteByBundleName(mine)).toBe(1);
  expect(await macros.selectGameConfigure('kite', 'keyboard')).toEqual([keys]);
});

test('games that could not be opened are opened by the next who needs them, and then only once', async () => {
  vi.mocked(openGameDatabase).mockRejectedValueOnce(new Error('in use'));
  await expect(SqlDatabaseHelp.getInstance()).rejects.toThrow('in use');
  const games = await SqlDatabaseHelp.getInstance();
  expect(await SqlDatabaseHelp.getInstance()).toBe(games);
});
