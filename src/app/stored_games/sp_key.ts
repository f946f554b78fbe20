import { SpUtil } from '../kit/sp_util';

/** The preference that holds what a game has for the keyboard. */
export const spKey = (bundleName: string) => `vk_keyboard_${bundleName}`;

/**
 * The preference that says whether a game is played with the gamepad held horizontally: its package. A
 * game that was added by its name may be called like another preference, unless there is a dot in it,
 * and has a key of its own. Until that is used, the name still counts where an earlier version has
 * switched it on: all other switches have a "_" in theirs, but for that of one tip.
 */
export const horizontalKey = (bundleName: string) => {
  const own = `horizontal_${bundleName}`;
  const isUsed = SpUtil.getBool(own, true) === SpUtil.getBool(own, false);
  const isOld = !isUsed && !bundleName.includes('_') && SpUtil.getBool(bundleName);
  return isOld || bundleName.includes('.') ? bundleName : own;
};
