import { Mutex } from 'async-mutex';
import { type GameMapBt, GameMapBtList } from './game_map_bt';
import type { GameBtConfigure, MappedDevice } from './rows';
import { SqlDatabaseHelp } from './sql_database_help';
import { buttonsOf, templateButtons, templates } from './templates';

const defaultBgPath: Record<string, string> = {
  'com.tencent.tmgp.sgame': 'images/default_sgame_image.png',
  'com.tencent.tmgp.pubgmhd': 'images/default_pubg_image.png',
  'com.miHoYo.bh3.mi': 'images/default_bh3_image.png',
  'com.tencent.tmgp.cf': 'images/default_cf_image.png',
  'com.tencent.af': 'images/default_af_image.png',
};

type Change = (buttons: GameMapBt[]) => GameMapBt[];

/** Whoever changes games or their layouts has them alone. */
export const lock = new Mutex();
let lastName = 0;

/** A game's layouts, the newest first. */
export async function layoutsOf(gameId: string, deviceType: MappedDevice) {
  const { gameBtConfigurePorvider } = await SqlDatabaseHelp.getInstance();
  return (await gameBtConfigurePorvider.selectGameConfigure(gameId, deviceType)) ?? [];
}

/** The layout that a game is played with, once all changes that have begun are through. */
export const layoutInUse = (gameId: string, deviceType: MappedDevice) =>
  lock.runExclusive(async () => (await layoutsOf(gameId, deviceType)).find(({ enable }) => enable));

/**
 * Makes other buttons of those that a layout holds by now, and answers it. Rejects if it was deleted.
 * Where the game has none left, the browser has cleared them: then it is stored anew.
 */
export const changeLayout = (layout: GameBtConfigure, change: Change) =>
  lock.runExclusive(async () => {
    const { parentGameId, deviceType, gameBtConfigureName } = layout;
    const layouts = await layoutsOf(parentGameId, deviceType);
    const stored = layouts.find((other) => other.gameBtConfigureName === gameBtConfigureName);
    if (stored) return write(stored, change);
    if (layouts.length > 0) throw new Error(`The layout ${gameBtConfigureName} is gone`);
    const { gameBtConfigurePorvider } = await SqlDatabaseHelp.getInstance();
    await gameBtConfigurePorvider.insert(layout);
    return write(layout, change);
  });

/**
 * Makes other buttons of those in the layout in use, whichever that is by then. A game without layouts
 * gets its first. The preference that the change was taken from, if any, is noted with it.
 */
export const changeLayoutInUse = (
  gameId: string,
  deviceType: MappedDevice,
  change: Change,
  source?: string,
) =>
  lock.runExclusive(async () => {
    await addFirst(gameId, deviceType);
    const layout = (await layoutsOf(gameId, deviceType)).find(({ enable }) => enable);
    if (layout) await write(layout, change, source);
  });

async function write(layout: GameBtConfigure, change: Change, source?: string) {
  const { gameConfigurePorvider, gameBtConfigurePorvider, together } =
    await SqlDatabaseHelp.getInstance();
  const { parentGameId: gameId, deviceType } = layout;
  const isLaid = await gameConfigurePorvider.selectGameConfigure(gameId, deviceType);
  const laid = [...(isLaid ? [] : [gameId]), ...(source ? [source] : [])];
  const changed = {
    ...layout,
    configureMapBtList: GameMapBtList.toText(change(buttonsOf(layout))),
  };
  await together<unknown>(() => [
    gameBtConfigurePorvider.update(changed),
    ...laid.map((gameId) => gameConfigurePorvider.insert({ gameId, deviceType })),
  ]);
  return changed;
}

/** Gives a game its first layout, unless it has one. Answers whether that was done. */
export const setUpGame = (gameId: string, deviceType: MappedDevice) =>
  lock.runExclusive(() => addFirst(gameId, deviceType));

export async function addFirst(gameId: string, deviceType: MappedDevice) {
  const layouts = await layoutsOf(gameId, deviceType);
  const [newest] = layouts;
  if (newest) {
    // A damaged file may have lost the one in use.
    if (!layouts.some(({ enable }) => enable)) await use(newest, layouts);
    return false;
  }
  await add(gameId, deviceType, defaultBgPath[gameId] ?? 'images/gamebg.png');
  return true;
}

/** Gives a game one more layout, and puts it to use: the template's buttons over a picture. */
export const addLayout = (gameId: string, deviceType: MappedDevice, bgPath: string) =>
  lock.runExclusive(() => add(gameId, deviceType, bgPath));

async function add(gameId: string, deviceType: MappedDevice, bgPath: string) {
  const { gameBtConfigurePorvider, together } = await SqlDatabaseHelp.getInstance();
  const others = await layoutsOf(gameId, deviceType);
  const [template] = await layoutsOf(templates[deviceType], deviceType);
  const layout: GameBtConfigure = {
    parentGameId: gameId,
    deviceType,
    gameBtConfigureName: newName(),
    configureMapBtList:
      template?.configureMapBtList ?? GameMapBtList.toText(templateButtons(deviceType)),
    bgPath,
    enable: true,
    check: true,
  };
  await together<unknown>(() => [
    ...others.map((other) =>
      gameBtConfigurePorvider.update({ ...other, enable: false, check: false }),
    ),
    gameBtConfigurePorvider.insert(layout),
  ]);
}

/** Two layouts never share a name, even if they are made at the same time. */
function newName() {
  lastName = Math.max(Date.now(), lastName + 1);
  return `${lastName}`;
}

/** Keeps buttons as one more layout that can be put to use, unless the game has such a one. */
export const keepLayout = (gameId: string, deviceType: MappedDevice, buttons: GameMapBt[]) =>
  lock.runExclusive(async () => {
    await addFirst(gameId, deviceType);
    const layouts = await layoutsOf(gameId, deviceType);
    const configureMapBtList = GameMapBtList.toText(buttons);
    const [newest] = layouts;
    if (!newest || layouts.some((other) => other.configureMapBtList === configureMapBtList)) return;
    const { gameBtConfigurePorvider } = await SqlDatabaseHelp.getInstance();
    await gameBtConfigurePorvider.insert({
      ...newest,
      gameBtConfigureName: newName(),
      configureMapBtList,
      enable: false,
      check: false,
    });
  });

/** Puts one of a game's layouts to use. */
export const chooseLayout = (chosen: GameBtConfigure) =>
  lock.runExclusive(async () =>
    use(chosen, await layoutsOf(chosen.parentGameId, chosen.deviceType)),
  );

async function use({ gameBtConfigureName }: GameBtConfigure, layouts: GameBtConfigure[]) {
  const { gameBtConfigurePorvider, together } = await SqlDatabaseHelp.getInstance();
  await together(() =>
    layouts.map((layout) => {
      const isChosen = layout.gameBtConfigureName === gameBtConfigureName;
      return gameBtConfigurePorvider.update({ ...layout, enable: isChosen, check: isChosen });
    }),
  );
}

export const deleteLayout = ({ gameBtConfigureName }: GameBtConfigure) =>
  lock.runExclusive(async () => {
    const { gameBtConfigurePorvider } = await SqlDatabaseHelp.getInstance();
    await gameBtConfigurePorvider.deleteByBundleName(gameBtConfigureName);
  });
