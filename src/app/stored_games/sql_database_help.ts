import type { GameDatabase } from './game_database';

let opening: Promise<GameDatabase> | undefined;
const forget = () => {
  opening = undefined;
};

/** The way to the stored games, layouts and macros. */
export const SqlDatabaseHelp = {
  /** Opens the database when it is first asked for, and anew after that failed or its file was lost. */
  getInstance() {
    opening ??= import('./game_database').then(({ openGameDatabase }) => openGameDatabase(forget));
    opening.catch(forget);
    return opening;
  },
};
