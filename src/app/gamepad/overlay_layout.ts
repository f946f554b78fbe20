import { SpUtil } from '../kit/sp_util';
import { between, boxOf, layAt, type Size, stickLimits } from '../stored_games/button_places';
import type { GameMapBt } from '../stored_games/game_map_bt';
import { InitDBData } from '../stored_games/init_db_data';
import { isPlaced, type KeysInUse, onScreen } from '../stored_games/keys_in_use';
import { usableButtons } from '../stored_games/usable_buttons';
import type { GamepadKeyEntity } from './gamepad_key_entity';
import { actionsOf, keyCodes, keyTypes, roundedCentreOf } from './gamepad_keys';

/** The lists of the overlay's mapping and their controls, in the order in which the gamepad gets them. */
const keyLists = {
  leftList: 'left_bt',
  rightList: 'right_bt',
  topList: 'up_bt',
  downList: 'down_bt',
  ltList: 'lt_bt',
  lbList: 'lb_bt',
  l3List: 'l3',
  extLList: 'ext_l',
  extRList: 'ext_r',
} as const;
type KeyList = keyof typeof keyLists;
export const listNames = Object.keys(keyLists) as KeyList[];

/** All that keys do, in a list for each. */
export type KeyMapping = Partial<Record<KeyList, GamepadKeyEntity[] | null>>;

/** Where the stick lies, and how far it reaches. */
export interface Stick {
  x: number;
  y: number;
  r: number;
}

/** One that turns the view, or no longer does. */
export interface BodilyConfig {
  isEnable: boolean;
  isDirectionEnable: boolean;
  keyCode?: number;
  sensitivity?: number;
}

/** What the overlay draws. Places are pixels of a screen with these sides. */
export interface OverlayLayout extends KeyMapping {
  widthPixels: number;
  heightPixels: number;
  rocker?: Stick;
  /** 1 for a game that is played with the gamepad held horizontally. */
  rotation: number;
}

/** A key that starts a macro has no place of its own. */
export function overlayLayoutOf(gameId: string, { buttons, macros }: KeysInUse): OverlayLayout {
  const free = usableButtons(gameId, buttons)
    .filter(isPlaced)
    .filter(({ sBttype }) => !macros.some(({ btType }) => btType === sBttype))
    .map(onScreen);
  const { width, height } = InitDBData.canvas;
  const layout: OverlayLayout = {
    widthPixels: width,
    heightPixels: height,
    rotation: Number(SpUtil.getBool(gameId)),
  };
  const [stick] = shownOf(free, 'rocker_bt');
  if (stick) {
    const [x, y] = roundedCentreOf(stick);
    layout.rocker = { x, y, r: Math.trunc(stick.sWidth / 2) };
  }
  for (const list of listNames) {
    const keySequence = keyCodes[keyLists[list]];
    const actions = actionsOf(shownOf(free, keyLists[list]), roundedCentreOf);
    layout[list] = actions.map(({ action }) => ({ ...action, keySequence }));
  }
  return layout;
}

const shownOf = (buttons: GameMapBt[], control: string | undefined) =>
  buttons
    .filter(isPlaced)
    .filter(({ sBttype, advanceType }) => sBttype === control && advanceType !== 'type_null');

/** How many pixels of the canvas one of the overlay's pixels is. */
const scaleOf = (screen: Size) => InitDBData.landWidth / Math.max(screen.width, screen.height);

/** Lays keys where the overlay has them. What is neither moved nor given another task stays as it is. */
export function layKeys(buttons: GameMapBt[], mapping: KeyMapping, screen: Size) {
  const scale = scaleOf(screen);
  const lay = (button: GameMapBt, x = Number.NaN, y = Number.NaN) =>
    layAt(button, { x: x * scale, y: y * scale }, InitDBData.canvas);
  for (const list of listNames) {
    const known = actionsOf(shownOf(buttons, keyLists[list]), roundedCentreOf);
    for (const [index, told] of (mapping[list] ?? []).entries()) {
      const { action, button, release } = known[index] ?? {};
      if (!button) continue;
      lay(button, told.keyX ?? told.keyPressX, told.keyY ?? told.keyPressY);
      if (release) lay(release, told.keyUpX, told.keyUpY);
      else if (told.keyType !== action?.keyType) Object.assign(button, taskOf(told));
    }
  }
}

function taskOf({ keyType, keyInterval, bodilyDirection, bodilySensitivity }: GamepadKeyEntity) {
  const advanceType = Object.keys(keyTypes).find((type) => keyTypes[type] === keyType);
  return {
    ...(advanceType && { advanceType }),
    ...(keyInterval && { continuesClickTimes: Math.round(100 / keyInterval) }),
    ...(bodilyDirection && { reverseDirection: bodilyDirection === 'true' }),
    ...(bodilySensitivity && { sensitivity: bodilySensitivity }),
  };
}

export function layStick(buttons: GameMapBt[], { x, y, r }: Stick, screen: Size) {
  const [stick] = shownOf(buttons, 'rocker_bt');
  if (!stick) return;
  const { canvas } = InitDBData;
  const scale = scaleOf(screen);
  const [least, most] = stickLimits(canvas);
  const { width } = boxOf(stick, canvas);
  const isAsWide = Math.trunc(width / 2) === Math.round(r * scale);
  const side = isAsWide ? width : between(least, 2 * r * scale, most);
  layAt(stick, { x: x * scale, y: y * scale }, canvas, side);
}

/** Lets keys turn the view as the gamepad is moved, or lets them be ordinary ones. */
export function turnView(buttons: GameMapBt[], configs: BodilyConfig[]) {
  for (const { keyCode, isEnable, isDirectionEnable, sensitivity } of configs) {
    const control = Object.keys(keyCodes).find((key) => keyCodes[key] === keyCode);
    const [button] = shownOf(buttons, control);
    if (isEnable)
      Object.assign(button ?? {}, {
        advanceType: 'type_bodily',
        reverseDirection: isDirectionEnable,
        sensitivity,
      });
    else if (button?.advanceType === 'type_bodily') button.advanceType = 'type_ordinary';
  }
}
