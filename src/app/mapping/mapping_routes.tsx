import { later } from '../kit/later_page';

type MappedGame = [height: number, width: number, packageName: string, deviceKind: string];

/** All of them are played in landscape. */
export const mappingRoutes = {
  devicePreview: later<MappedGame>('devicePreview', true),
  gamepadTest: later<
    [height: number, width: number, game: string, configuration: string, deviceKind: string]
  >('gamepadTest', true),
  deviceConfigure: later<MappedGame>('deviceConfigure', true),
  deviceMacroConfigure: later<
    [height: number, width: number, packageName: string, _: unknown, deviceKind: string]
  >('deviceMacroConfigure', true),
  deviceMacroConfigureEdit: later<
    [height: number, width: number, packageName: string, macro: unknown, deviceKind: string]
  >('deviceMacroConfigureEdit', true),
};
