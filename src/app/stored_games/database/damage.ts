import type { Database as Connection, Sqlite3Static } from '@sqlite.org/sqlite-wasm';
import type { Value } from './database';
import { bringUpToDate } from './schema';

/** SQLite's codes for a file that is damaged, and for one that isn't a database at all. */
const DAMAGED = [11, 26];

const tables = ['gamelist', 'GameConfigure', 'GameBtConfigure', 'GameMacro'];

type Row = Record<string, Value>;

/** Looks through the whole file: one damaged page would else be found by whoever needs it. */
export function isDamaged(connection: Connection) {
  try {
    return connection.selectValue('pragma quick_check') !== 'ok';
  } catch (error) {
    if (DAMAGED.includes((error as { resultCode: number }).resultCode)) return true;
    throw error;
  }
}

/**
 * Lets a damaged file begin anew with all that can be read of it. SQLite copies a database as one
 * change: if the app ends meanwhile, the file is what it was.
 */
export function mend(damaged: Connection, { capi, oo1 }: Sqlite3Static) {
  const anew = new oo1.DB(':memory:');
  const treatAsEmpty = (isOn: boolean) =>
    capi.sqlite3_db_config(damaged, capi.SQLITE_DBCONFIG_RESET_DATABASE, Number(isOn), 0);
  try {
    bringUpToDate(anew);
    fill(anew, rowsLeftIn(damaged));
    treatAsEmpty(true);
    const copying = capi.sqlite3_backup_init(damaged, 'main', anew, 'main');
    capi.sqlite3_backup_step(copying, -1);
    damaged.checkRc(capi.sqlite3_backup_finish(copying));
    treatAsEmpty(false);
  } finally {
    anew.close();
  }
}

/** All rows that can be read, by their tables. */
const rowsLeftIn = (connection: Connection) =>
  tables.map((table) => [table, rowsOf(connection, table)] as const);

/** Reading ends at the first damaged row, so it begins at both ends. */
function rowsOf(connection: Connection, table: string) {
  const rows = new Map<Value, Row>();
  for (const order of ['asc', 'desc'])
    try {
      connection.exec({
        sql: `select rowid as number, * from ${table} order by rowid ${order}`,
        rowMode: 'object',
        callback: ({ number, ...row }) => void rows.set(number as Value, row as Row),
      });
    } catch {
      // The rest can't be read from this end.
    }
  return [...rows.values()];
}

/** Keeps rows that were read from a damaged file. */
function fill(connection: Connection, saved: ReturnType<typeof rowsLeftIn>) {
  connection.transaction(() => {
    for (const [table, rows] of saved)
      for (const row of rows)
        connection.exec({
          sql: `insert or ignore into ${table} (${Object.keys(row)})
            values (${Object.keys(row).map(() => '?')})`,
          bind: Object.values(row),
        });
  });
}
