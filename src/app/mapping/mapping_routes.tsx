import { lazyPage } from '../kit/lazy_page';
import type { GameMacroConfigure, MappedDevice } from '../stored_games/rows';

const DevicePreviewPage = lazyPage(() => import('./preview/device_preview_page'));
const GamePadTestPage = lazyPage(() => import('./gamepad_test_page'));
const DeviceConfigurePage = lazyPage(() => import('./editor/device_configure_page'));
const DeviceMacroConfigure = lazyPage(() => import('./macros/device_macro_configure'));
const DeviceMacroConfigureEdit = lazyPage(() => import('./macros/device_macro_configure_edit'));

type MappedGame = [height: number, width: number, packageName: string, deviceKind: MappedDevice];

type MacroArguments<Macro> = [
  height: number,
  width: number,
  packageName: string,
  macro: Macro,
  deviceKind: MappedDevice,
];

/** All of them are played in landscape. */
export const mappingRoutes = {
  devicePreview: (...[, , gameId, deviceType]: MappedGame) => (
    <DevicePreviewPage gameId={gameId} deviceType={deviceType} />
  ),
  gamepadTest: (...[, , gameId]: MacroArguments<string>) => <GamePadTestPage gameId={gameId} />,
  deviceConfigure: (...[, , gameId, deviceType]: MappedGame) => (
    <DeviceConfigurePage gameId={gameId} deviceType={deviceType} />
  ),
  deviceMacroConfigure: (...[, , gameId, , deviceType]: MacroArguments<unknown>) => (
    <DeviceMacroConfigure gameId={gameId} deviceType={deviceType} />
  ),
  deviceMacroConfigureEdit: (...[, , , macro]: MacroArguments<GameMacroConfigure>) => (
    <DeviceMacroConfigureEdit macro={macro} />
  ),
};
