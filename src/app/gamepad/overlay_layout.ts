import { between } from '../kit/between';
import { SpUtil } from '../kit/sp_util';
import { copyOf, isThrown } from '../stored_games/button_copies';
import { boxOf, layAt, type Size, stickLimits } from '../stored_games/button_places';
import type { GameMapBt } from '../stored_games/game_map_bt';
import { InitDBData } from '../stored_games/init_db_data';
import { isPlaced, type KeysInUse, onScreen } from '../stored_games/keys_in_use';
import { horizontalKey } from '../stored_games/sp_key';
import { usableButtons } from '../stored_games/usable_buttons';
import { type GamepadKeyEntity, KeyType } from './gamepad_key_entity';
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

/** What both buttons of a pair do: one is hit on press, the other one on release. */
const PAIR = 'type_tap_release';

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
  const { width, height } = InitDBData.screen;
  const layout: OverlayLayout = {
    widthPixels: width,
    heightPixels: height,
    rotation: Number(SpUtil.getBool(horizontalKey(gameId))),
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
  buttons.filter(isPlaced).filter((button) => button.sBttype === control && !isThrown(button));

/** How many logical pixels one of the overlay's pixels is. */
export const scaleOf = (overlay: Size) =>
  InitDBData.screen.width / Math.max(overlay.width, overlay.height);

/** What a control does, and the buttons that say so. */
const knownOf = (buttons: GameMapBt[], control: string | undefined) =>
  actionsOf(shownOf(buttons, control), roundedCentreOf);

/**
 * Lets keys do what the overlay says, and there. What it hasn't changed stays as it is. Answers whether a
 * key had to be laid elsewhere.
 */
export function layKeys(buttons: GameMapBt[], mapping: KeyMapping, overlay: Size) {
  const scale = scaleOf(overlay);
  // What isn't told may be null, which would count as 0.
  const logical = (side?: number) => (side ?? Number.NaN) * scale;
  let isPushed = false;
  const lay = (button: GameMapBt, x?: number, y?: number) => {
    isPushed = layAt(button, { x: logical(x), y: logical(y) }, InitDBData.screen) || isPushed;
  };
  for (const list of listNames) {
    const told = mapping[list] ?? [];
    const known = knownOf(buttons, keyLists[list]);
    for (const [index, action] of told.entries()) {
      const before = known[index];
      const task = taskOf(action, before?.action);
      const button = before?.button ?? (task.advanceType && spareOf(buttons, keyLists[list]));
      if (!button) continue;
      const release = setTask(buttons, button, before?.release, task);
      // A pair may have places that it doesn't need, and a key that was one may have only the pair's.
      if (!release) lay(button, action.keyX ?? action.keyPressX, action.keyY ?? action.keyPressY);
      else {
        lay(button, action.keyPressX, action.keyPressY);
        lay(release, action.keyUpX, action.keyUpY);
      }
    }
    if (told.length > 0)
      for (const { button, release } of known.slice(told.length)) remove(buttons, button, release);
  }
  return isPushed;
}

function remove(buttons: GameMapBt[], ...gone: (GameMapBt | undefined)[]) {
  for (const button of gone) {
    const index = button ? buttons.indexOf(button) : -1;
    // In a damaged layout, two pairs may share the half that has gone with the first.
    if (index >= 0) buttons.splice(index, 1);
  }
}

/** A button for one more action: one that was thrown away, or else a new one. */
function spareOf(buttons: GameMapBt[], control: string) {
  const own = buttons.filter(({ sBttype }) => sBttype === control);
  const [first] = own;
  const thrown = own.find(isThrown);
  if (thrown || !first) return thrown;
  const copy = copyOf(first, buttons);
  buttons.push(copy);
  return copy;
}

/** Gives a button another task. Answers the one that is hit on release, if there is one then. */
function setTask(
  buttons: GameMapBt[],
  button: GameMapBt,
  release: GameMapBt | undefined,
  task: GameMapBt,
) {
  const { advanceType, tapReleaseSourceId } = Object.assign(button, task);
  if (advanceType !== PAIR) return remove(buttons, release);
  if (release) return release;
  button.tapRelase = true;
  const half = copyOf(button, buttons, { advanceType, tapReleaseSourceId, tapRelase: false });
  buttons.push(half);
  return half;
}

/** What is new in an action. */
function taskOf(told: GamepadKeyEntity, known: GamepadKeyEntity = {}): GameMapBt {
  const news = Object.entries(told).filter(
    ([field, value]) => value !== null && value !== known[field as keyof GamepadKeyEntity],
  );
  const { keyType, keyInterval, bodilyDirection, bodilySensitivity }: GamepadKeyEntity =
    Object.fromEntries(news);
  const advanceType =
    keyType === KeyType.pressAndRelease
      ? PAIR
      : Object.keys(keyTypes).find((type) => keyTypes[type] === keyType);
  return {
    ...(advanceType && { advanceType }),
    ...(keyInterval && { continuesClickTimes: Math.max(1, Math.round(100 / keyInterval)) }),
    ...(bodilyDirection && { reverseDirection: bodilyDirection === 'true' }),
    ...(bodilySensitivity !== undefined && { sensitivity: Math.trunc(bodilySensitivity) }),
  };
}

/** Answers whether the stick had to be laid elsewhere, or with another size. */
export function layStick(buttons: GameMapBt[], { x, y, r }: Stick, overlay: Size) {
  const [stick] = shownOf(buttons, 'rocker_bt');
  if (!stick) return false;
  const { screen } = InitDBData;
  const scale = scaleOf(overlay);
  const [least, most] = stickLimits(screen);
  const { width } = boxOf(stick, screen);
  const isAsWide = Math.trunc(width / 2) === Math.round(r * scale);
  const wanted = isAsWide ? width : 2 * r * scale;
  const side = isAsWide ? width : between(least, wanted, most);
  // The radius is told in whole pixels.
  const isResized = Math.abs(side - wanted) > 4;
  return layAt(stick, { x: x * scale, y: y * scale }, screen, side) || isResized;
}

/** Lets keys turn the view as the gamepad is moved, or lets them be ordinary ones. */
export function turnView(buttons: GameMapBt[], configs: BodilyConfig[]) {
  for (const { keyCode, isEnable, isDirectionEnable, sensitivity } of configs) {
    const control = Object.keys(keyCodes).find((key) => keyCodes[key] === keyCode);
    const all = knownOf(buttons, control);
    const known = all.find(({ button }) => button.advanceType === 'type_bodily') ?? all[0];
    if (!known) continue;
    const { button, release } = known;
    if (isEnable)
      setTask(buttons, button, release, {
        advanceType: 'type_bodily',
        reverseDirection: isDirectionEnable,
        // It may be told as null or with a fraction, which no layout could hold.
        sensitivity: Math.trunc(sensitivity ?? button.sensitivity ?? 0),
      });
    else if (button.advanceType === 'type_bodily') button.advanceType = 'type_ordinary';
  }
}
