/** The preference that holds what a game has for the keyboard. */
export const spKey = (bundleName: string) => `vk_keyboard_${bundleName}`;
