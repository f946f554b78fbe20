import type { Run } from './database/database';
import { Table } from './database/table';
import type {
  GameBtConfigure,
  GameConfigure,
  GameListBean,
  GameMacroConfigure,
  MappedDevice,
} from './rows';

/** The games in the user's list. */
export class GameListDataProvider {
  private table;

  constructor(run: Run) {
    this.table = new Table<GameListBean>(run, 'gamelist', {
      id: ['_id', 'integer'],
      bundleName: ['bundlename', 'text'],
      appName: ['appname', 'text'],
      appId: ['appid', 'text'],
      lunchUrl: ['lunchurl', 'text'],
      appIcon: ['appicon', 'text'],
      appFlag: ['appflag', 'integer'],
    });
  }

  /** Keeps a new game, and gives it its number. */
  async insert(game: GameListBean) {
    game.id = await this.table.insert(game, { time: Date.now() });
    return game.id;
  }

  queryGameByBundleName(bundleName: string) {
    return this.table.select({ bundleName });
  }

  /** All games, the newest first. */
  getAllGameListData() {
    return this.table.select({}, '_id desc');
  }

  deleteByBundleName(bundleName: string) {
    return this.table.delete({ bundleName });
  }
}

/** For which games the user has laid keys, and of what. */
export class GameConfigurePorvider {
  private table;

  constructor(run: Run) {
    this.table = new Table<GameConfigure>(run, 'GameConfigure', {
      gameId: ['gameId', 'text'],
      deviceType: ['deviceType', 'text'],
    });
  }

  insert(row: GameConfigure) {
    return this.table.insert(row);
  }

  selectGameConfigure(gameId: string, deviceType: MappedDevice) {
    return this.table.select({ gameId, deviceType });
  }

  selectAll() {
    return this.table.select({});
  }

  /** Forgets a game for all kinds of accessory. */
  deleteByBundleName(gameId: string) {
    return this.table.delete({ gameId });
  }
}

/** The layouts of touch buttons. */
export class GameBtConfigurePorvider {
  private table;

  constructor(run: Run) {
    this.table = new Table<GameBtConfigure>(run, 'GameBtConfigure', {
      parentGameId: ['parentGameId', 'text'],
      deviceType: ['deviceType', 'text'],
      gameBtConfigureName: ['gameBtConfigureName', 'text'],
      configureMapBtList: ['configureMapBtList', 'text'],
      bgPath: ['bgPath', 'text'],
      enable: ['enable', 'truth'],
      check: ['btCheck', 'truth'],
    });
  }

  insert(layout: GameBtConfigure) {
    return this.table.insert(layout);
  }

  update(layout: GameBtConfigure) {
    const { gameBtConfigureName, deviceType } = layout;
    return this.table.update(layout, { gameBtConfigureName, deviceType });
  }

  /** A game's layouts, the newest first. */
  selectGameConfigure(parentGameId: string, deviceType: MappedDevice) {
    return this.table.select({ parentGameId, deviceType }, 'id desc');
  }

  /** Deletes the layout of that name, not a game's. */
  deleteByBundleName(gameBtConfigureName: string) {
    return this.table.delete({ gameBtConfigureName });
  }

  deleteByGame(parentGameId: string) {
    return this.table.delete({ parentGameId });
  }
}

type MacroAddress = Pick<GameMacroConfigure, 'parentGameId' | 'deviceType' | 'macroName'>;

/** The macros. A name tells them apart only within one game and kind of accessory. */
export class GameMacroConfigurePorvider {
  private table;

  constructor(run: Run) {
    this.table = new Table<GameMacroConfigure>(run, 'GameMacro', {
      macroName: ['macroName', 'text'],
      parentGameId: ['parentGameId', 'text'],
      macroBgPath: ['macroBgPath', 'text'],
      deviceType: ['deviceType', 'text'],
      btType: ['btType', 'text'],
      macroBtsId: ['macroBtsId', 'text'],
      macroCount: ['macroCount', 'text'],
      enable: ['GameMapBt', 'truth'],
      official: ['official', 'truth'],
      createTime: ['createTime', 'text'],
    });
  }

  insert(macro: GameMacroConfigure) {
    return this.table.insert(macro);
  }

  update(macro: GameMacroConfigure) {
    return this.table.update(macro, addressOf(macro));
  }

  selectGameConfigure(parentGameId: string, deviceType: MappedDevice) {
    return this.table.select({ parentGameId, deviceType });
  }

  /** Without a game, the macro is looked for in all of them: templates belong to none. */
  selectMacroConfigureByName(macroName: string, deviceType: MappedDevice, parentGameId?: string) {
    return this.table.select({ macroName, deviceType, parentGameId });
  }

  deleteByBundleName(macro: MacroAddress) {
    return this.table.delete(addressOf(macro));
  }

  deleteByGame(parentGameId: string) {
    return this.table.delete({ parentGameId });
  }
}

const addressOf = ({ parentGameId, deviceType, macroName }: MacroAddress): MacroAddress => ({
  parentGameId,
  deviceType,
  macroName,
});
