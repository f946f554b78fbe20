import type { OverlayLayout } from '../../src/app/gamepad/overlay_layout';
import type { KeyboardConfigures } from '../../src/app/keyboard/keyboard_mapping_data';

/** What stands in front of the app. */
export interface Scene {
  /** The package of the game that runs. */
  game?: string;
  /** Which way round the phone lies, in degrees. */
  rotation: 90 | 270;
  /** The gamepad, as the app has told of it. */
  gamepad: { name: string; isConnected: boolean; battery: number; isInGattMode: boolean };
  /** What the gamepad's overlay draws. */
  gamepadLayout: OverlayLayout;
  showsGamepad: boolean;
  /** What the keyboard's overlay shows. */
  keyboard?: { configures: KeyboardConfigures; battery: number };
  /** The newest key that the keyboard has told; another object each time. */
  keyDown?: { code: number };
  /** Each combined key of the keyboard hides the keys, or brings them back. */
  hidesKeys: boolean;
}

export const emptyScene: Scene = {
  rotation: 90,
  gamepad: { name: '', isConnected: false, battery: -1, isInGattMode: false },
  gamepadLayout: { widthPixels: 1, heightPixels: 1, rotation: 0 },
  showsGamepad: false,
  hidesKeys: false,
};
