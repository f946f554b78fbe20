import { later } from '../kit/later_page';

type MappedGame = [height: number, width: number, packageName: string, deviceKind: string];

export const mappingRoutes = {
  devicePreview: later<MappedGame>('devicePreview'),
  gamepadTest:
    later<[height: number, width: number, game: string, configuration: string, deviceKind: string]>(
      'gamepadTest',
    ),
  deviceConfigure: later<MappedGame>('deviceConfigure'),
  deviceMacroConfigure:
    later<[height: number, width: number, packageName: string, _: unknown, deviceKind: string]>(
      'deviceMacroConfigure',
    ),
  deviceMacroConfigureEdit: later<
    [height: number, width: number, packageName: string, macro: unknown, deviceKind: string]
  >('deviceMacroConfigureEdit'),
};
