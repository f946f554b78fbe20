import type { GameMacroConfigure, MappedDevice } from '../games/data/rows';
import { later } from '../kit/later_page';
import { lazyPage } from '../kit/lazy_page';

const DeviceMacroConfigure = lazyPage(() => import('./macros/device_macro_configure'));
const DeviceMacroConfigureEdit = lazyPage(() => import('./macros/device_macro_configure_edit'));

type MappedGame = [height: number, width: number, packageName: string, deviceKind: string];

type MacroArguments<Macro> = [
  height: number,
  width: number,
  packageName: string,
  macro: Macro,
  deviceKind: MappedDevice,
];

/** All of them are played in landscape. */
export const mappingRoutes = {
  devicePreview: later<MappedGame>('devicePreview', true),
  gamepadTest: later<
    [height: number, width: number, game: string, configuration: string, deviceKind: string]
  >('gamepadTest', true),
  deviceConfigure: later<MappedGame>('deviceConfigure', true),
  deviceMacroConfigure: (...[, , gameId, , deviceType]: MacroArguments<unknown>) => (
    <DeviceMacroConfigure gameId={gameId} deviceType={deviceType} />
  ),
  deviceMacroConfigureEdit: (...[, , , macro]: MacroArguments<GameMacroConfigure>) => (
    <DeviceMacroConfigureEdit macro={macro} />
  ),
};
