/** The kinds of accessory that layouts and macros are kept for. */
export type MappedDevice = 'gamepad' | 'keyboard';

/** A game in the user's list. */
export interface GameListBean {
  /** The row's number; a game that is not stored yet has none. */
  id?: number;
  /** The game's Android package, or the name that the user typed. */
  bundleName: string;
  /** What the game service calls the game. */
  appId: string;
  appName: string;
  /** 0: `appIcon` is a picture of the app, 1: an address, any other: a picture in Base64. */
  appFlag: number;
  appIcon: string;
  /** The game service's link to the game. */
  lunchUrl: string;
}

export function newGameListBean(
  bundleName: string,
  given: Partial<Omit<GameListBean, 'bundleName'>> = {},
): GameListBean {
  return {
    bundleName,
    appId: '0',
    appName: bundleName,
    appFlag: 0,
    appIcon: 'images/default_icon.png',
    lunchUrl: '',
    ...given,
  };
}

/** Says that the user has laid a game's keys for a kind of accessory. */
export interface GameConfigure {
  /** The game's package, or the preference that its keys were taken from, while that is still there. */
  gameId: string;
  deviceType: MappedDevice;
}

/** A layout of touch buttons for one game and kind of accessory. */
export interface GameBtConfigure {
  /** The game's package, or the name of a template. */
  parentGameId: string;
  deviceType: MappedDevice;
  /** Tells the layouts apart. */
  gameBtConfigureName: string;
  /** The buttons, as `GameMapBtList` writes them. */
  configureMapBtList: string;
  /** A picture of the app ("images/…"), or the name of one that the user added. */
  bgPath: string;
  /** Whether this is the layout in use: it is edited, shown and sent. */
  enable: boolean;
  /** Always what `enable` is. It is only written, for whatever else reads the file. */
  check: boolean;
}

/** A macro of one game and kind of accessory. */
export interface GameMacroConfigure {
  parentGameId: string;
  deviceType: MappedDevice;
  /** Tells the macros of one game and kind of accessory apart. */
  macroName: string;
  /** The button that starts the macro. */
  btType: string;
  /** The macro's steps, as `GameMapBtList` writes them. */
  macroBtsId: string;
  macroCount: string;
  enable: boolean;
  /** Whether the macro came with the app. */
  official: boolean;
  /** The day it was made: 2024-3-5. */
  createTime: string;
  macroBgPath: string;
}

export function newGameMacroConfigure(
  given: Pick<
    GameMacroConfigure,
    'parentGameId' | 'deviceType' | 'btType' | 'macroBtsId' | 'macroBgPath'
  >,
): GameMacroConfigure {
  const now = new Date();
  return {
    macroName: '',
    macroCount: '1',
    enable: false,
    official: false,
    createTime: `${now.getFullYear()}-${now.getMonth() + 1}-${now.getDate()}`,
    ...given,
  };
}
