import type { Database as Connection } from '@sqlite.org/sqlite-wasm';

const VERSION = 3;

const firstTables = `
  create table gamelist (
    _id integer primary key autoincrement, bundlename text not null, appname text not null,
    appid text not null, lunchurl text, appicon text not null, appflag integer not null,
    time integer, reserveone integer, reservetwo text);
  create table GameConfigure (id integer primary key autoincrement, gameId text UNIQUE);
  create table GameBtConfigure (
    id integer primary key autoincrement, parentGameId text, gameBtConfigureName text,
    configureMapBtList text, bgPath text, enable text, btCheck text);
  create table GameMacro (
    id integer primary key autoincrement, macroName text, parentGameId text, btType text,
    macroBtsId text, macroCount text, GameMapBt text, official text, createTime text,
    macroBgPath text);`;

/** The keyboard joined the gamepad: a game may be set up once for each. */
const kindsOfAccessory = `
  create table temp (
    id integer primary key autoincrement, gameId text,
    deviceType text not null default gamepad);
  insert into temp(id, gameId) select id, gameId from GameConfigure;
  drop table GameConfigure;
  alter table temp rename to GameConfigure;
  alter table GameBtConfigure add deviceType text not null default gamepad;
  alter table GameMacro add deviceType text not null default gamepad;`;

/** The keyboard's layouts were made anew. */
const withoutKeyboard = `
  delete from GameConfigure where deviceType = 'keyboard';
  delete from GameBtConfigure where deviceType = 'keyboard';
  delete from GameMacro where deviceType = 'keyboard';`;

/** What turns a file of a version into one of today's. Files of the first version hold no keyboards. */
const steps = [firstTables + kindsOfAccessory, kindsOfAccessory, withoutKeyboard];

/** Creates the tables of a new file, or rebuilds an old one's, wholly or not at all. */
export function bringUpToDate(connection: Connection) {
  connection.transaction('EXCLUSIVE', () => {
    const version = Number(connection.selectValue('pragma user_version'));
    const step = steps[version];
    if (step) connection.exec(step);
    if (version !== VERSION) connection.exec(`pragma user_version = ${VERSION}`);
  });
}
