import { FloatingWindow } from '../../plugins/floating_window/floating_window';
import { FloatingWindowGamePad } from '../../plugins/floating_window/floating_window_game_pad';
import { ChangeNotifier } from '../kit/change_notifier';
import { Log } from '../kit/log';
import { once } from '../kit/once';
import { SpUtil } from '../kit/sp_util';
import { type GameListBean, newGameListBean } from '../stored_games/rows';
import { spKey } from '../stored_games/sp_key';
import { SqlDatabaseHelp } from '../stored_games/sql_database_help';

/** A game of the list, and which accessories have keys for it. */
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
  /** A game has just been started: coming back from it changes nothing here. */
  skipResumeRefresh = false;
  private loads = 0;

  /** Reads the list. A later reading takes the place of one that still runs. Never rejects. */
  async load() {
    this.loads++;
    const load = this.loads;
    let games: ListedGame[] | undefined;
    try {
      const { gameListHelp } = await SqlDatabaseHelp.getInstance();
      games = await Promise.all(((await gameListHelp.getAllGameListData()) ?? []).map(mark));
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

  /** Keeps a game, also one that is in the list already. */
  async singleUpdateItem(game: GameListBean) {
    const { gameListHelp } = await SqlDatabaseHelp.getInstance();
    await gameListHelp.insert(game);
    await this.load();
  }

  /** Keeps a game unless it is in the list already. */
  async addGameItemToDb(game: GameListBean) {
    const { gameListHelp } = await SqlDatabaseHelp.getInstance();
    if (await gameListHelp.queryGameByBundleName(game.bundleName)) return;
    Log.i('DeviceHomePage', `_launchAndroidApp insert  ${JSON.stringify(game)}`);
    await this.singleUpdateItem(game);
  }

  /** Takes a game off the list, and forgets that it was set up. */
  async deleteSingleItem({ bundleName }: GameListBean) {
    const { gameListHelp, gameConfigurePorvider } = await SqlDatabaseHelp.getInstance();
    const deleted = await gameListHelp.deleteByBundleName(bundleName);
    Log.i('GameListModel', `deleteSingleItem result:${deleted}`);
    await gameConfigurePorvider.deleteByBundleName(bundleName);
    await this.load();
  }
}

async function mark(game: GameListBean): Promise<ListedGame> {
  const hasKeyboardConfigures = SpUtil.getString(spKey(game.bundleName)) !== '';
  const answer = FloatingWindowGamePad.queryHasGamePadConfig(game.bundleName);
  const hasGamePadConfigures = (await answer.catch(() => false)) === true;
  return { ...game, hasKeyboardConfigures, hasGamePadConfigures };
}

export const gameListModel = once(() => new GameListModel());
