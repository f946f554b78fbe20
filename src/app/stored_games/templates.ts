import type { GameDatabase } from './game_database';
import { GameMapBtList, isArea, newGameMapBt, readButtons, setposition } from './game_map_bt';
import { InitDBData } from './init_db_data';
import { KeyInfo } from './key_info';
import { type GameBtConfigure, type MappedDevice, newGameMacroConfigure } from './rows';

/**
 * A control and its place, in hundredths of the screen's height: its centre from the left (from
 * the right if negative) and from the top, and its width if it's not the usual one.
 */
type Placed = [control: string, x: number, y: number, width?: number];

/** Where shooters have their own buttons: running left, shooting right. */
const layouts: Record<MappedDevice, Placed[]> = {
  gamepad: [
    ['rocker_bt', 34, 66, 46],
    ['l3', 34, 30],
    ['lt_bt', -26, 58, 20],
    ['lb_bt', -9, 44],
    ['up_bt', -9, 64],
    ['right_bt', -26, 86],
    ['down_bt', -9, 86],
    ['left_bt', -43, 86],
    ['ext_l', -44, 46],
    ['ext_r', -59, 86],
  ],
  keyboard: [
    ['rocker_bt', 34, 66, 46],
    ['Q', 8, 32],
    ['Shift', 34, 30],
    ['E', 60, 32],
    ['Tab', 8, 92],
    ['mouse', -62, 50, 18],
    ['mouse_left', -26, 58, 20],
    ['mouse_right', -9, 44],
    ['mouse_roller', -57, 24],
    ['2', -41, 24],
    ['1', -25, 24],
    ['Alt', -9, 24],
    ['F', -44, 46],
    ['space', -9, 64],
    ['C', -26, 86],
    ['Z', -9, 86],
    ['R', -43, 86],
    ['G', -59, 86],
  ],
};

const USUAL_WIDTH = 13;

/** The layout that a game starts with, as large as this phone's screen. */
export function templateButtons(device: MappedDevice) {
  const { screen } = InitDBData;
  return layouts[device].map(([control, x, y, width = USUAL_WIDTH], index) => {
    const hundredths = screen.height / 100;
    const side = width * hundredths;
    const isStick = control === 'rocker_bt';
    const button = newGameMapBt({
      // A keyboard's converter knows the stick by this name.
      sName: isStick && device === 'keyboard' ? '_directMapbt' : control,
      sBttype: control,
      sBg:
        isStick || device === 'gamepad'
          ? `btn_${control.replace('_bt', '')}_normal`
          : KeyInfo.fromName(control).normalImage,
      sInnermovebg: isStick ? 'btn_rocker_inner' : undefined,
      sIscopy: false,
      // Buttons that share it are one pair.
      tapReleaseSourceId: index + 1,
      mouseRadius: control === 'mouse' ? 10 : undefined,
    });
    const left = (x < 0 ? screen.width : 0) + x * hundredths - side / 2;
    const top = y * hundredths - side / 2;
    return setposition(button, { left, top, width: side, height: side }, screen);
  });
}

/** The buttons of a stored layout. An unreadable one begins anew. */
export const buttonsOf = ({ configureMapBtList, deviceType }: GameBtConfigure) =>
  readButtons(configureMapBtList) ?? templateButtons(deviceType);

export const templates = { gamepad: 'defaultGamePad', keyboard: 'defaultKeyboardConfig' } as const;
const BACKGROUND = 'images/gamebg.png';

/** The name of the macro that holds the keys among which a new one's is chosen. */
export const MACRO_TEMPLATE = 'select_macro';

/** The keys among which a new macro's is chosen. */
export const templateKeys = (device: MappedDevice) =>
  templateButtons(device).filter((button) => !isArea(button));

/** Writes the templates that are missing. */
export const seedTemplates = (database: GameDatabase) =>
  Promise.all(
    (['gamepad', 'keyboard'] as const).flatMap((device) => [
      seedLayout(database, device),
      seedMacro(database, device),
    ]),
  );

/** The layout that a game's first one is a copy of. */
async function seedLayout({ gameBtConfigurePorvider }: GameDatabase, deviceType: MappedDevice) {
  const parentGameId = templates[deviceType];
  if (await gameBtConfigurePorvider.selectGameConfigure(parentGameId, deviceType)) return;
  await gameBtConfigurePorvider.insert({
    parentGameId,
    deviceType,
    gameBtConfigureName: `${parentGameId}_bt_configure`,
    configureMapBtList: GameMapBtList.toText(templateButtons(deviceType)),
    bgPath: BACKGROUND,
    enable: true,
    check: true,
  });
}

async function seedMacro({ gameMacroConfigurePorvider }: GameDatabase, deviceType: MappedDevice) {
  const macroName = MACRO_TEMPLATE;
  if (await gameMacroConfigurePorvider.selectMacroConfigureByName(macroName, deviceType)) return;
  const macro = newGameMacroConfigure({
    parentGameId: templates[deviceType],
    deviceType,
    btType: '',
    macroBtsId: GameMapBtList.toText(templateKeys(deviceType)),
    macroBgPath: BACKGROUND,
  });
  await gameMacroConfigurePorvider.insert({ ...macro, macroName });
}
