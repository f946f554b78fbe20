import { sendKeys } from '../gamepad/gamepad_keys';
import { gamepadModel } from '../gamepad/gamepad_model';
import { playGame } from '../gamepad/play_game';
import { forKeyboard } from '../keyboard/keyboard_converter';
import { keyboardModel } from '../keyboard/keyboard_model';
import { Log } from '../kit/log';
import type { GameMapBt } from '../stored_games/game_map_bt';
import { keysInUse, macrosInUse } from '../stored_games/keys_in_use';
import type { MappedDevice } from '../stored_games/rows';

/** Turns the stored keys of a game into what the accessory is told. */
export const SendUtil = {
  /** Sends the layout in use and the macros that are switched on. Rejects if the game has no layout. */
  async sendKeyMapping(gameId: string, deviceType: MappedDevice) {
    if (deviceType === 'gamepad') return playGame(gamepadModel(), gameId);
    const { layout, macros } = forKeyboard(await keysInUse(gameId, deviceType));
    const model = keyboardModel();
    const log = (error: unknown) => Log.i('send_util', error);
    if (model.game === gameId) model.showAgain().catch(log);
    else model.game = undefined;
    // The keyboard gets them in its own time.
    model.sync(layout, macros).catch(log);
  },

  /** Lets the gamepad play what is stored of the game that runs, or of this one. Never rejects. */
  playStored: (gameId: string) =>
    SendUtil.sendKeyMapping(gamepadModel().started ?? gameId, 'gamepad').catch((error) =>
      Log.i('send_util', error),
    ),

  /** Lets the gamepad play these buttons and the game's macros, which take the place of buttons. */
  async sendMapping(gameId: string, buttons: GameMapBt[]) {
    const macros = await macrosInUse(gameId, 'gamepad');
    sendKeys(gamepadModel(), gameId, { buttons, macros });
  },
};
