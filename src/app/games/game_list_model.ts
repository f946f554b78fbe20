import { FloatingWindow } from '../../plugins/floating_window/floating_window';
import { gamepadModel } from '../gamepad/gamepad_model';
import { keyboardModel } from '../keyboard/keyboard_model';
import { ChangeNotifier } from '../kit/change_notifier';
import { Log } from '../kit/log';
import { once } from '../kit/once';
import { addGame, deleteGame, laidGames } from '../stored_games/listed_games';
import { type GameListBean, newGameListBean } from '../stored_games/rows';
import { SqlDatabaseHelp } from '../stored_games/sql_database_help';

/** A game of the list, and for which accessories the user has laid its keys. */
export interface ListedGame extends GameListBean {
  hasGamePadConfigures: boolean;
  hasKeyboardConfigures: boolean;
}

/** Says that a picture comes from the phone. */
const FROM_PHONE = 2;

/** The games that a gamepad or keyboard is used with. */
export class GameListModel extends ChangeNotifier {
  /** The newest first. */
  gameList: ListedGame[] = [];
  /** The phone's other games. */
  otherAppList: GameListBean[] = [];
  isLoadAppDone = false;
  hasFailed = false;
  private loads = 0;

  /** Reads the list. A later reading takes the place of one that still runs. Never rejects. */
  async load() {
    this.loads++;
    const load = this.loads;
    let games: ListedGame[] | undefined;
    try {
      games = await readGames();
    } catch (error) {
      Log.i('GameListModel', error);
    }
    if (load !== this.loads) return;
    this.gameList = games ?? this.gameList;
    this.hasFailed = !games;
    this.isLoadAppDone = true;
    this.notifyListeners();
  }

  /** Reads which of the phone's games are not listed yet. */
  async loadOtherApps() {
    const installed = await FloatingWindow.installedGames();
    const listed = new Set(this.gameList.map(({ bundleName }) => bundleName));
    this.otherAppList = installed
      .filter(({ packageName }) => !listed.has(packageName))
      .map(({ packageName, name, icon }) =>
        newGameListBean(packageName, { appName: name, appIcon: icon, appFlag: FROM_PHONE }),
      );
    this.notifyListeners();
  }

  /** Keeps a game unless it is in the list already. Answers whether it's new. */
  async singleUpdateItem(game: GameListBean) {
    const isNew = await addGame(game);
    await this.load();
    return isNew;
  }

  /** Keeps a game that the user starts, unless it is in the list already. */
  async addGameItemToDb(game: GameListBean) {
    if (await this.singleUpdateItem(game))
      Log.i('DeviceHomePage', `_launchAndroidApp insert  ${JSON.stringify(game)}`);
  }

  /** Takes a game off the list, and forgets its keys. */
  async deleteSingleItem({ bundleName }: GameListBean) {
    Log.i('GameListModel', `deleteSingleItem result:${await deleteGame(bundleName)}`);
    const gamepad = gamepadModel();
    // It has no keys left that the gamepad could play.
    if (gamepad.game === bundleName) gamepad.game = undefined;
    await this.load();
  }
}

async function readGames(): Promise<ListedGame[]> {
  const { gameListHelp } = await SqlDatabaseHelp.getInstance();
  const games = (await gameListHelp.getAllGameListData()) ?? [];
  const log = (error: unknown) => Log.i('GameListModel', error);
  for (const { bundleName } of games) await keyboardModel().takeOver(bundleName).catch(log);
  const laid = new Set((await laidGames()).map(({ gameId, deviceType }) => deviceType + gameId));
  return games.map((game) => ({
    ...game,
    hasGamePadConfigures: laid.has(`gamepad${game.bundleName}`),
    hasKeyboardConfigures: laid.has(`keyboard${game.bundleName}`),
  }));
}

export const gameListModel = once(() => new GameListModel());
