/** What a key does. Replace it, don't change it. */
export interface KeyRemapT {
  /** 0: as the pad has it; 1: up to three of the pad's keys; 2: keys of a keyboard. */
  mapType: number;
  /** Three bytes: keys, 255 for none; or a modifier and two keys, 0 for none. */
  mapBuf: readonly number[];
}

export const NO_KEY = 255;
export const unmapped: KeyRemapT = { mapType: 0, mapBuf: [0, 0, 0] };

/** What a key does that acts as another one, or as itself. */
export const toEntry = (target: number, key: number): KeyRemapT =>
  target === key ? unmapped : { mapType: 1, mapBuf: [target, NO_KEY, NO_KEY] };

/** The pad's keys that it presses. */
export const gamePadKeyList = ({ mapType, mapBuf }: KeyRemapT) =>
  mapType === 1 ? mapBuf.filter((id) => id !== NO_KEY) : [];

/** Modifiers have codes of their own, beyond those of the keys. */
export const MODIFIERS = 99;

/** The keys of a keyboard that it presses, by their codes. */
export const keyboardKeyList = ({ mapType, mapBuf: [modifier, ...keys] }: KeyRemapT) =>
  mapType === 2 ? [modifier ? MODIFIERS + modifier : 0, ...keys].filter(Boolean) : [];
