import type { Database as Connection } from '@sqlite.org/sqlite-wasm';
import { expect, test } from 'vitest';
import { isDamaged, mend } from './damage';
import { bringUpToDate } from './schema';
import { sqlite } from './sqlite';

const GAMES = 300;
const PAGE = 4096;

const sqlite3 = await sqlite();
const { capi, oo1, wasm } = sqlite3;

/** A file with many games and one set up, after something has been done to its bytes. */
function open(harm: (file: Uint8Array) => void) {
  const whole = new oo1.DB(':memory:');
  bringUpToDate(whole);
  whole.exec(`with recursive n(i) as (select 1 union all select i + 1 from n where i < ${GAMES})
    insert into gamelist (bundlename, appname, appid, appicon, appflag)
    select 'game ' || i, hex(randomblob(300)), '0', '', 0 from n;
    insert into GameConfigure (gameId) values ('game 7')`);
  const file = capi.sqlite3_js_db_export(whole);
  harm(file);
  const connection = new oo1.DB(':memory:');
  const memory = wasm.allocFromTypedArray(file);
  const { length } = file;
  const { SQLITE_DESERIALIZE_RESIZEABLE: mayGrow } = capi;
  capi.sqlite3_deserialize(connection, 'main', memory, length, length, mayGrow);
  return connection;
}

const count = (connection: Connection, table: string) =>
  connection.selectValue(`select count(*) from ${table}`);

test.each<[string, (file: Uint8Array) => void, boolean, number, number]>([
  ['is whole', () => {}, false, GAMES, 1],
  ['has a damaged page', (file) => file.fill(255, 30 * PAGE, 31 * PAGE), true, GAMES - 20, 1],
  ['is no database', (file) => file.fill(7), true, 0, 0],
])('of a file that %s, all is saved that can be read', (_, harm, harmed, games, laid) => {
  const connection = open(harm);
  expect(isDamaged(connection)).toBe(harmed);
  if (harmed) mend(connection, sqlite3);
  expect(count(connection, 'gamelist')).toBeGreaterThanOrEqual(games);
  expect(count(connection, 'GameConfigure')).toBe(laid);
  expect(isDamaged(connection)).toBe(false);
});
