/** What a key does to the touch screen. Newer pads know more kinds than these. */
export const KeyType = {
  none: -1,
  tap: 0,
  repeatedTaps: 1,
  press: 2,
  pressAndRelease: 3,
  motion: 4,
  touchScreenEvent: 7,
} as const;

/** One thing that a key of the gamepad does; what it needs beside the type depends on that. */
export interface GamepadKeyEntity {
  /** One of `KeyType`. */
  keyType?: number;
  /** The code of the key. */
  keySequence?: number;
  keyX?: number;
  keyY?: number;
  /** Between repeated taps. */
  keyInterval?: number;
  /** Where it presses, and where it lets go. */
  keyPressX?: number;
  keyPressY?: number;
  keyUpX?: number;
  keyUpY?: number;
  bodilyDirection?: 'true' | 'false';
  bodilySensitivity?: number;
}
