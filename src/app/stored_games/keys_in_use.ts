import { Log } from '../kit/log';
import { laidOn } from './button_places';
import { type GameMapBt, readButtons } from './game_map_bt';
import { InitDBData } from './init_db_data';
import { layoutInUse, layoutsOf } from './layouts';
import type { GameMacroConfigure, MappedDevice } from './rows';
import { SqlDatabaseHelp } from './sql_database_help';
import { buttonsOf } from './templates';

export type Placed = GameMapBt & { sDx: number; sDy: number; sWidth: number };

/** A macro that is switched on. It takes the place of the buttons of its control. */
export interface MacroInUse {
  btType: string;
  taps: Placed[];
}

/** What an accessory plays of a game. */
export interface KeysInUse {
  buttons: GameMapBt[];
  macros: MacroInUse[];
}

/** A damaged record may have no place; the others are played all the same. */
export const isPlaced = (button: GameMapBt): button is Placed =>
  [button.sDx, button.sDy, button.sWidth].every((side) => side !== undefined);

/** The button where the game has it. */
export const onScreen = (button: Placed) => laidOn(button, InitDBData.screen);

/** Rejects if the game has no layout. */
export async function keysInUse(gameId: string, deviceType: MappedDevice): Promise<KeysInUse> {
  const macros = macrosInUse(gameId, deviceType);
  const buttons = await buttonsInUse(gameId, deviceType);
  return { buttons, macros: await macros };
}

async function buttonsInUse(gameId: string, deviceType: MappedDevice) {
  const layout = await layoutInUse(gameId, deviceType);
  if (layout) return buttonsOf(layout);
  if ((await layoutsOf(gameId, deviceType)).length > 0) return [];
  throw new Error(`${gameId} has no layout for the ${deviceType}`);
}

export async function macrosInUse(gameId: string, deviceType: MappedDevice): Promise<MacroInUse[]> {
  try {
    const { gameMacroConfigurePorvider } = await SqlDatabaseHelp.getInstance();
    const rows = await gameMacroConfigurePorvider.selectGameConfigure(gameId, deviceType);
    return (rows ?? []).filter(({ enable }) => enable).flatMap(readMacro);
  } catch (error) {
    Log.i('KeysInUse', error);
    return [];
  }
}

/** A damaged macro leaves its button as it is. */
function readMacro({ btType, macroBtsId }: GameMacroConfigure) {
  const taps = (readButtons(macroBtsId) ?? []).filter(isPlaced).map(onScreen);
  return taps.length > 0 ? [{ btType, taps }] : [];
}
