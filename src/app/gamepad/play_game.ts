import { FloatingWindowGamePad } from '../../plugins/floating_window/floating_window_game_pad';
import { GivenToOverlay } from '../kit/given_to_overlay';
import { InitDBData } from '../stored_games/init_db_data';
import { keysInUse } from '../stored_games/keys_in_use';
import { sendKeys } from './gamepad_keys';
import type { GamepadModel } from './gamepad_model';
import { overlayLayoutOf } from './overlay_layout';

const given = new GivenToOverlay();

/**
 * Lets the gamepad play a game's layout in use for good, and its overlay draw it. Rejects if there is
 * none. `isTold`: the overlay has just told this layout itself.
 */
export async function playGame(model: GamepadModel, gameId: string, { isTold = false } = {}) {
  const keys = await keysInUse(gameId, 'gamepad');
  sendKeys(model, gameId, keys);
  void model.save();
  const sides = Object.values(InitDBData.screen);
  const pixels = sides.map((side) => side * devicePixelRatio);
  const [width = 0, height = 0, ...logical] = [...pixels, ...sides].map(Math.trunc);
  void model.writeScreenPixels(width, height, ...(logical as [number, number]));
  // The overlay draws another game's keys now.
  if (model.game !== gameId) model.game = undefined;
  const layout = JSON.stringify(overlayLayoutOf(gameId, keys));
  if (given.isNews(layout, isTold)) await FloatingWindowGamePad.loadGamePadData(gameId, layout);
}
