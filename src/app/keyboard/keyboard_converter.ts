import { Log } from '../kit/log';
import { newPlace } from '../stored_games/button_places';
import { type GameMapBt, newGameMapBt, setposition } from '../stored_games/game_map_bt';
import { InitDBData } from '../stored_games/init_db_data';
import { KeyInfo } from '../stored_games/key_info';
import { isPlaced, type KeysInUse, onScreen } from '../stored_games/keys_in_use';
import { type Macro, newKeyboardMappingData, newMacro } from './keyboard_mapping_data';

/** The name of the button that stands for W, A, S and D. */
export const STICK = '_directMapbt';

/** The mouse's, where its button has none. */
const LOWEST_SENSITIVITY = 10;
/** How many new buttons the screen has room for, one above the other. */
const NEW_BUTTONS_HIGH = 8;

const pixelRatio = () => globalThis.devicePixelRatio ?? 1;
const toPhysical = (length: number) => Math.trunc(length * pixelRatio());
export const toLogical = (length: number) => length / pixelRatio();

/** The button's centre on the screen. Throws for a button without a place. */
function centreOf({ sName, sDx, sDy, sWidth, sHeight }: GameMapBt, { wholeTop = false } = {}) {
  if (sDx === undefined || sDy === undefined || sWidth === undefined || sHeight === undefined)
    throw new Error(`${sName} has no place`);
  const top = wholeTop ? Math.trunc(sDy) : sDy;
  return { x: toPhysical(sDx + sWidth / 2), y: toPhysical(top + sHeight / 2) };
}

/** Makes what the keyboard takes of the buttons that the editor keeps. */
export const KeyboardConverter = {
  mappingOf(buttons: readonly GameMapBt[]) {
    const mapping = newKeyboardMappingData();
    for (const button of buttons) {
      const { sName, sWidth = 0, mouseRadius = LOWEST_SENSITIVITY } = button;
      const centre = centreOf(button, { wholeTop: true });
      if (sName === STICK) mapping.rocker = { ...centre, radius: toPhysical(sWidth) };
      else if (sName === 'mouse') mapping.mouse = { ...centre, radius: mouseRadius };
      else if (sName === 'mouse_roller') mapping.mouseScroller = centre;
      else
        mapping.keyList.push({
          keyCode: KeyInfo.fromName(sName).keyCode,
          ...centreOf(button),
          keyType: button.advanceType === 'type_vision_eye' ? 'vision' : 'normal',
        });
    }
    return mapping;
  },

  /** Each macro is the list of its taps; its key is that of the first. */
  macroOf(macros: readonly (readonly GameMapBt[])[]): Macro[] {
    const made = macros.map((taps) => ({
      ...newMacro(KeyInfo.fromName(taps[0]?.sName).keyCode),
      points: taps.map((tap) => ({ ...centreOf(tap), interval: tap.deley ?? 0 })),
    }));
    Log.d('InitData', `macros: ${JSON.stringify(made)}`);
    return made;
  },

  /** A new button for a pressed key, beside those that its layout has. */
  getGameMapBtFrom(keyCode: number, others: GameMapBt[] = []) {
    const { keyCode: key, normalImage, innerImage } = KeyInfo.fromCode(keyCode);
    const { screen } = InitDBData;
    const ids = others.map(({ tapReleaseSourceId = 0 }) => tapReleaseSourceId);
    return setposition(
      newGameMapBt({
        sName: key.name,
        sBttype: key.name,
        sBg: normalImage,
        sInnermovebg: innerImage,
        sIscopy: false,
        tapReleaseSourceId: 1 + Math.max(0, ...ids),
      }),
      newPlace(screen.height / NEW_BUTTONS_HIGH, others, screen),
      screen,
    );
  },
};

/** What the keyboard takes of a game's keys. Here a macro takes the place of every key that it taps. */
export function forKeyboard({ buttons, macros }: KeysInUse) {
  const taps = macros.map((macro) => macro.taps);
  const taken = new Set(taps.flat().map(({ sBttype }) => sBttype));
  const free = buttons.filter(isPlaced).filter(({ sBttype }) => !taken.has(sBttype));
  return {
    layout: KeyboardConverter.mappingOf(free.map(onScreen).filter(isKnown)),
    macros: KeyboardConverter.macroOf(taps.filter(([first]) => first && isKnown(first))),
  };
}

/** Whether the keyboard has a key for it; a later version of the app may know more of them. */
export function isKnown(button: GameMapBt) {
  try {
    return !!KeyboardConverter.mappingOf([button]);
  } catch (error) {
    Log.i('KeyboardConverter', error);
    return false;
  }
}
