import { MethodChannel } from '../channel';

export type GamePadOverlayMethods = {
  pushFile(args: { isFirst: boolean }): void;
  startSwitchAppService(): void;
  checkSwitchAppService(): boolean;
  checkAdbPermission(): boolean;
  setSupportVkGamePad(args: { support: boolean }): void;
};

export type GamePadOverlayCalls = {
  gotoGamePadGuidePage(): boolean;
};

const channel = new MethodChannel<GamePadOverlayMethods, GamePadOverlayCalls>(
  'com.varnelkite.gearhold/floating_window_game_pad',
);

/** The gamepad's overlay over a running game, and the service that drives it. */
export const FloatingWindowGamePad = {
  /** Takes the overlay's calls, in place of an earlier taker. */
  init: (handlers: { gotoGamePadGuidePage(): void }) =>
    channel.answer({
      gotoGamePadGuidePage() {
        handlers.gotoGamePadGuidePage();
        return true;
      },
    }),
  /** Puts the file that the switch-app service needs in its place. */
  pushFile: ({ isFirst = false } = {}) => channel.invoke('pushFile', { isFirst }),
  startSwitchAppService: () => channel.invoke('startSwitchAppService'),
  checkSwitchAppService: () => channel.invoke('checkSwitchAppService'),
  checkAdbDebugPermission: () => channel.invoke('checkAdbPermission'),
  setSupportVkGamePad: (support: boolean) => channel.invoke('setSupportVkGamePad', { support }),
};
