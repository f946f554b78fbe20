import sqlite3InitModule, { type Database as Connection } from '@sqlite.org/sqlite-wasm';
import { once } from '../../kit/once';
import type { Database, Outcome, Statement } from './database';
import { bringUpToDate } from './schema';

export const sqlite = once(() => sqlite3InitModule());

export function serve(connection: Connection): Database {
  const run = ({ sql, values }: Statement): Outcome => {
    const rows = connection.exec({
      sql,
      bind: values,
      rowMode: 'object',
      returnValue: 'resultRows',
    });
    const lastId = Number(connection.selectValue('select last_insert_rowid()'));
    return { rows, changes: connection.changes(), lastId };
  };
  return { run: async (statements) => connection.transaction(() => statements.map(run)) };
}

/** A database that nobody keeps. `prepare` may fill it before, as a file from earlier days. */
export async function memoryDatabase(prepare?: (connection: Connection) => void) {
  const { oo1 } = await sqlite();
  const connection = new oo1.DB(':memory:');
  prepare?.(connection);
  bringUpToDate(connection);
  return serve(connection);
}
