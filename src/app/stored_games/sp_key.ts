import { SpUtil } from '../kit/sp_util';

/** The preference that holds what a game has for the keyboard. */
export const spKey = (bundleName: string) => `vk_keyboard_${bundleName}`;

/** The preference that says whether a game is played with the gamepad held horizontally. */
export function horizontalKey(bundleName: string) {
  if (bundleName.includes('.')) return bundleName;
  // A game that was added by its name may be called like another preference.
  const own = `horizontal_${bundleName}`;
  const isUsed = SpUtil.getBool(own, true) === SpUtil.getBool(own, false);
  // Earlier versions used the name all the same. Only one other switch, that of a tip, has no "_".
  const isOld = !isUsed && !bundleName.includes('_') && SpUtil.getBool(bundleName);
  return isOld ? bundleName : own;
}
