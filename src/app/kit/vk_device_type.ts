/** The kinds of accessory that guides, help and route arguments tell apart. */
export type VKDeviceType = 'KEYBOARD' | 'GAME_PAD' | 'HEADSET' | 'COOLER';
