import { changes, type Database } from './database/database';
import { workerDatabase } from './database/worker_database';
import {
  GameBtConfigurePorvider,
  GameConfigurePorvider,
  GameListDataProvider,
  GameMacroConfigurePorvider,
} from './providers';
import { seedTemplates } from './templates';

/** The tables of a database. What belongs together is written `together`. */
export function tablesOf(database: Database) {
  const { run, together } = changes(database);
  return {
    gameListHelp: new GameListDataProvider(run),
    gameConfigurePorvider: new GameConfigurePorvider(run),
    gameBtConfigurePorvider: new GameBtConfigurePorvider(run),
    gameMacroConfigurePorvider: new GameMacroConfigurePorvider(run),
    together,
  };
}

export type GameDatabase = ReturnType<typeof tablesOf>;

/** Opens "game_list.db" in a worker of its own; outside a browser, a database in memory. */
export async function openGameDatabase() {
  const database = import.meta.env.SSR ? await memoryDatabase() : workerDatabase();
  const tables = tablesOf(database);
  try {
    await seedTemplates(tables);
    return tables;
  } catch (error) {
    database.close?.();
    throw error;
  }
}

const memoryDatabase = async () => (await import('./database/sqlite')).memoryDatabase();
