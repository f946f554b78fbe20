import { MethodChannel } from '../channel';

/** Layouts cross the channel as JSON texts. */
export type KeyboardOverlayMethods = {
  /** Takes the place of what the bar has shown before. Answers whether it is shown. */
  showKeyboardBar(args: { configures: string; battery: number }): boolean;
  clearKeyboard(): void;
  onKeyDown(args: { keyCode: number }): void;
  onCombinedKey(args: { code: number; data: number }): void;
};

export type KeyboardOverlayCalls = {
  updateKeyboardMapping(args: { configures: string }): true;
  openReceiverKeyboardData(): true;
  closeReceiverKeyboardData(): true;
  gotoKeyboardGuidePage(): true;
  /** Takes a JSON text that names the tab. */
  gotoTabPage(message: unknown): true;
  /** In percent; 0 when it isn't known. */
  getKeyboardBatteryLevel(): Promise<number>;
  changeKeyboardOrientation(args: { orientation: number }): Promise<void>;
};

const channel = new MethodChannel<KeyboardOverlayMethods, KeyboardOverlayCalls>(
  'com.varnelkite.gearhold/floating_window_keyboard',
);

interface Handlers {
  updateKeyboardMapping(configures: string): void;
  openReceiverKeyboardData(): void;
  closeReceiverKeyboardData(): void;
  gotoKeyboardGuidePage(): void;
  gotoTabPage(message: string): void;
  readBatteryLevel(): Promise<number>;
  changeKeyboardOrientation(degrees: number): Promise<unknown>;
}

/** The keyboard's overlay over a running game. */
export const FloatingWindowKeyboard = {
  /** Takes the overlay's calls, in place of an earlier taker. What a call starts goes on behind it. */
  init(handlers: Handlers) {
    const start = (handler: () => void) => () => {
      handler();
      return true as const;
    };
    channel.answer(
      {
        updateKeyboardMapping(args) {
          handlers.updateKeyboardMapping(args?.configures);
          return true;
        },
        openReceiverKeyboardData: start(handlers.openReceiverKeyboardData),
        closeReceiverKeyboardData: start(handlers.closeReceiverKeyboardData),
        gotoKeyboardGuidePage: start(handlers.gotoKeyboardGuidePage),
        gotoTabPage(message) {
          if (typeof message !== 'string') throw new TypeError('gotoTabPage takes a text');
          handlers.gotoTabPage(message);
          return true;
        },
        getKeyboardBatteryLevel: () => handlers.readBatteryLevel(),
        async changeKeyboardOrientation(args) {
          await handlers.changeKeyboardOrientation(args?.orientation);
        },
      },
      { answer: false },
    );
  },
  androidShowKeyboardBar: (configures: string, battery: number) =>
    channel.invoke('showKeyboardBar', { configures, battery }),
  clearKeyboard: () => channel.invoke('clearKeyboard'),
  onKeyDown: (keyCode: number) => channel.invoke('onKeyDown', { keyCode }),
  onCombinedKey: (code: number, data: number) => channel.invoke('onCombinedKey', { code, data }),
};
