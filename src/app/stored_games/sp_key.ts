/** The preference that holds what a game has for the keyboard. */
export const spKey = (bundleName: string) => `vk_keyboard_${bundleName}`;

/**
 * The preference that says whether a game is played with the gamepad held horizontally: its package. A
 * game that was added by its name may be called like another preference, unless there is a dot in it.
 */
export const horizontalKey = (bundleName: string) =>
  bundleName.includes('.') ? bundleName : `horizontal_${bundleName}`;
