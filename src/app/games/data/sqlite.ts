import sqlite3InitModule, { type Database as Connection } from '@sqlite.org/sqlite-wasm';
import type { Database, Outcome, Statement } from './database';
import { bringUpToDate } from './schema';

export const sqlite = () => sqlite3InitModule();

/** Makes an open file ready for use, and answers what runs its statements. */
export function serve(connection: Connection) {
  bringUpToDate(connection);
  return ({ sql, values }: Statement): Outcome => {
    const rows = connection.exec({
      sql,
      bind: values,
      rowMode: 'object',
      returnValue: 'resultRows',
    });
    const lastId = Number(connection.selectValue('select last_insert_rowid()'));
    return { rows, changes: connection.changes(), lastId };
  };
}

/** A database that nobody keeps. What `prepare` does to it comes first, as in a file from before. */
export async function memoryDatabase(
  prepare?: (connection: Connection) => void,
): Promise<Database> {
  const { oo1 } = await sqlite();
  const connection = new oo1.DB(':memory:');
  prepare?.(connection);
  const run = serve(connection);
  return { run: async (statement) => run(statement) };
}
