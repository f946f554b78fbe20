import { ChangeNotifier } from '../kit/change_notifier';
import { Log } from '../kit/log';
import { once } from '../kit/once';
import { newGameListBean } from '../stored_games/rows';
import { successCodes } from '../web/clients';
import { NetApi } from '../web/net_api';
import { gameListModel } from './game_list_model';

/** A game that was found. */
export interface SearchListBean {
  /** The game's package. */
  pkgName: string;
  appName: string;
  /** The address of its picture, if it has one. */
  appIcon?: string;
  /** The service's link to the game. */
  buttonUrl?: string;
}

/** Says that a picture stands at an address. */
const AT_ADDRESS = 1;

export const pictureOf = ({ appIcon }: SearchListBean) =>
  appIcon ? { appIcon, appFlag: AT_ADDRESS } : { appIcon: 'images/default_icon.png', appFlag: 0 };

/** The search for games by name. */
export class SearchListModel extends ChangeNotifier {
  searchWord = '';
  resultList: SearchListBean[] = [];
  state: 'trending' | 'searching' | 'found' | 'unreachable' | 'failed' = 'trending';

  private searches = 0;

  /** Looks for games with the word in their names. Answers to earlier searches count no more. */
  async searchGame(name: string) {
    this.searches++;
    const search = this.searches;
    this.searchWord = name;
    this.show(name ? 'searching' : 'trending');
    if (!name) return;
    let isUnreachable = false;
    const reply = await NetApi.searchGameFromServer(name, () => {
      isUnreachable = true;
    }).catch((error) => void Log.i('SearchListModel', error));
    if (search !== this.searches) return;
    this.resultList = (reply?.Data ?? []).flatMap(({ pkg_name, app_name, app_icon, button_url }) =>
      pkg_name
        ? [
            {
              pkgName: pkg_name,
              appName: app_name || pkg_name,
              appIcon: app_icon,
              buttonUrl: button_url,
            },
          ]
        : [],
    );
    const hasSearched = reply?.Data || successCodes.includes(reply?.Code);
    this.show(isUnreachable ? 'unreachable' : hasSearched ? 'found' : 'failed');
  }

  /** Puts a game that was found into the list. Answers its number there. */
  async addGame(game: SearchListBean) {
    const { pkgName, appName, buttonUrl: lunchUrl } = game;
    const added = newGameListBean(pkgName, { appName, lunchUrl, ...pictureOf(game) });
    await gameListModel().singleUpdateItem(added);
    return added.id;
  }

  private show(state: SearchListModel['state']) {
    this.state = state;
    this.notifyListeners();
  }
}

export const searchListModel = once(() => new SearchListModel());
