import { SpUtil } from '../kit/sp_util';
import { addFirst, lock } from './layouts';
import type { GameListBean } from './rows';
import { horizontalKey, spKey } from './sp_key';
import { SqlDatabaseHelp } from './sql_database_help';

/** Puts a game into the list, with a first layout for each accessory. Answers false if it is there. */
export const addGame = (game: GameListBean) =>
  lock.runExclusive(async () => {
    const { gameListHelp, gameConfigurePorvider } = await SqlDatabaseHelp.getInstance();
    const { bundleName } = game;
    if (await gameListHelp.queryGameByBundleName(bundleName)) return false;
    // Earlier versions left the layouts of a deleted game.
    const laid = (await gameConfigurePorvider.selectAll()) ?? [];
    if (!laid.some(({ gameId }) => gameId === bundleName)) await forget(bundleName);
    await gameListHelp.insert(game);
    for (const deviceType of ['gamepad', 'keyboard'] as const)
      await addFirst(bundleName, deviceType);
    return true;
  });

/** Takes a game off the list, with all that was laid for it. Answers how often it stood there. */
export const deleteGame = (gameId: string) => lock.runExclusive(() => forget(gameId));

async function forget(gameId: string) {
  const { together, ...tables } = await SqlDatabaseHelp.getInstance();
  const [listed] = await together(() => [
    tables.gameListHelp.deleteByBundleName(gameId),
    tables.gameConfigurePorvider.deleteByBundleName(gameId),
    tables.gameBtConfigurePorvider.deleteByGame(gameId),
    tables.gameMacroConfigurePorvider.deleteByGame(gameId),
  ]);
  // How the game is held, and what earlier versions kept for the keyboard.
  for (const key of [horizontalKey(gameId), spKey(gameId)]) await SpUtil.remove(key);
  return listed;
}

/** The games whose keys the user has laid, and for what, once all changes that have begun are through. */
export const laidGames = () =>
  lock.runExclusive(async () => {
    const { gameConfigurePorvider } = await SqlDatabaseHelp.getInstance();
    return (await gameConfigurePorvider.selectAll()) ?? [];
  });
