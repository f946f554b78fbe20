import type { GameDatabase } from './game_database';

let opening: Promise<GameDatabase> | undefined;

/** The way to the stored games, layouts and macros. */
export const SqlDatabaseHelp = {
  /** Opens the database when it is first asked for; after a failure the next call tries again. */
  getInstance() {
    opening ??= import('./game_database').then(({ openGameDatabase }) => openGameDatabase());
    opening.catch(() => {
      opening = undefined;
    });
    return opening;
  },
};
