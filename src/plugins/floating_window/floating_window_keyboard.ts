import { MethodChannel } from '../channel';

export type KeyboardOverlayCalls = {
  gotoKeyboardGuidePage(): boolean;
  gotoTabPage(message: unknown): boolean;
};

const channel = new MethodChannel<Record<never, never>, KeyboardOverlayCalls>(
  'com.varnelkite.gearhold/floating_window_keyboard',
);

interface Handlers {
  gotoKeyboardGuidePage(): void;
  /** The message is a JSON text that names the tab. */
  gotoTabPage(message: string): void;
}

/** The keyboard's overlay over a running game. */
export const FloatingWindowKeyboard = {
  /** Takes the overlay's calls, in place of an earlier taker. */
  init: (handlers: Handlers) =>
    channel.answer({
      gotoKeyboardGuidePage() {
        handlers.gotoKeyboardGuidePage();
        return true;
      },
      gotoTabPage(message) {
        if (typeof message !== 'string') throw new TypeError('gotoTabPage takes a text');
        handlers.gotoTabPage(message);
        return true;
      },
    }),
};
