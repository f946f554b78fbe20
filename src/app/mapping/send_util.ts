import {
  FloatingWindowGamePad,
  type KeyPlaces,
} from '../../plugins/floating_window/floating_window_game_pad';
import { roundedCentreOf, sendKeys } from '../gamepad/gamepad_keys';
import { gamepadModel } from '../gamepad/gamepad_model';
import { forKeyboard } from '../keyboard/keyboard_converter';
import { keyboardModel } from '../keyboard/keyboard_model';
import { Log } from '../kit/log';
import type { GameMapBt } from '../stored_games/game_map_bt';
import { InitDBData } from '../stored_games/init_db_data';
import {
  isPlaced,
  type KeysInUse,
  keysInUse,
  macrosInUse,
  onScreen,
} from '../stored_games/keys_in_use';
import type { MappedDevice } from '../stored_games/rows';

/** Turns the stored keys of a game into what the accessory is told. */
export const SendUtil = {
  /** Sends the layout in use and the macros that are switched on. Throws if the game has no layout. */
  async sendKeyMapping(gameId: string, deviceType: MappedDevice) {
    tell[deviceType](await keysInUse(gameId, deviceType), gameId);
  },

  /** The same for good: a gamepad keeps them, and learns on what screen they lie. */
  async play(gameId: string, deviceType: MappedDevice) {
    await SendUtil.sendKeyMapping(gameId, deviceType);
    if (deviceType !== 'gamepad') return;
    void gamepadModel().save();
    const sides = Object.values(InitDBData.canvas);
    const pixels = sides.map((side) => side * devicePixelRatio);
    const [width = 0, height = 0, ...logical] = [...pixels, ...sides].map(Math.trunc);
    void gamepadModel().writeScreenPixels(width, height, ...(logical as [number, number]));
  },

  /** Lets the overlay show the layout in use, in place of what has been moved there before. */
  async handToOverlay(gameId: string, deviceType: MappedDevice) {
    const keys = await keysInUse(gameId, deviceType);
    if (deviceType === 'keyboard') {
      const { layout, macros } = forKeyboard(keys);
      return keyboardModel().keep(gameId, layout, macros);
    }
    const { width, height } = InitDBData.canvas;
    const places: KeyPlaces = {};
    const isThere = ({ advanceType }: GameMapBt) => advanceType !== 'type_null';
    for (const button of keys.buttons.filter(isPlaced).filter(isThere).map(onScreen)) {
      const [x, y] = roundedCentreOf(button);
      places[button.sBttype ?? ''] ??= [x / width, y / height];
    }
    await FloatingWindowGamePad.loadGamePadData(gameId, places);
  },

  /** Sends these buttons and the game's macros, which take the place of buttons. */
  async sendMapping(gameId: string, buttons: GameMapBt[], deviceType: MappedDevice) {
    tell[deviceType]({ buttons, macros: await macrosInUse(gameId, deviceType) }, gameId);
  },
};

/** The keyboard gets them in its own time. */
function sendToKeyboard(keys: KeysInUse) {
  const { layout, macros } = forKeyboard(keys);
  keyboardModel()
    .sync(layout, macros)
    .catch((error) => Log.i('send_util', error));
}

const tell = {
  gamepad: (keys: KeysInUse, gameId: string) => sendKeys(gamepadModel(), gameId, keys),
  keyboard: sendToKeyboard,
};
