import { SpUtil } from '../kit/sp_util';
import type { GameMapBt } from './game_map_bt';
import { horizontalKey } from './sp_key';

const extraKeys = ['ext_l', 'ext_r'];

/** The gamepad has its extra keys only while the game is played horizontally. */
export const usableButtons = (gameId: string, buttons: GameMapBt[]) =>
  SpUtil.getBool(horizontalKey(gameId))
    ? buttons
    : buttons.filter(({ sBttype = '' }) => !extraKeys.includes(sBttype));
