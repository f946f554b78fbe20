import { MethodChannel, type Service } from '../channel';

export type GamePadOverlayMethods = {
  pushFile(args: { isFirst: boolean }): void;
  startSwitchAppService(): void;
  stopSwitchAppService(): void;
  checkSwitchAppService(): boolean;
  checkAdbPermission(): boolean;
  startDevelopmentSetting(): void;
  setSupportVkGamePad(args: { support: boolean }): void;
  /**
   * Loads a game's keys. `layout` is what the overlay draws, as JSON: the lists that it gives back
   * with `updateGamePadMapping` when the user has changed some of them, `rocker` as for
   * `updateRockerMapping`, `rotation`, and `widthPixels` and `heightPixels` of the screen in whose
   * pixels all places are. The gamepad has got the keys already.
   */
  loadGamePadData(args: { package_name: string; layout?: string }): void;
  showGamePadFloatingWindow(): boolean;
  gamePadStateChange(args: { device_name: string; is_connected: boolean; battery: number }): void;
  gattModeChange(args: { device_name: string; gatt_enable: boolean }): void;
};

/** What the overlay asks of the app. True means no more than that the app has understood. */
export type GamePadOverlayCalls = {
  /** Takes what all keys do, as JSON: a list of actions for each key. */
  updateGamePadMapping(args: { configures: string }): boolean;
  updateRockerMapping(args: { x: number; y: number; r: number }): boolean;
  /** Takes which keys turn the view as the gamepad is moved, as JSON. */
  updateBodilyConfig(args: { bodilyConfigs: string }): boolean;
  updateRotation(args: { rotation: number }): boolean;
  gamePadMapperSave(): boolean;
  gamepadPixels(args: { heightPixels: number; widthPixels: number }): boolean;
  /** Answers whether the app is on the list of games. */
  isGame(args: { packageName: string }): boolean;
  gotoGamePadGuidePage(): boolean;
  enableGattMode(on: boolean): boolean;
  /** Answers bytes as text: "[1, 2, 3]". */
  getFunctionKeyFromGamePad(): string;
  getDefaultFunctionKeyFromGamePad(): string;
  sendFunctionKeyForPubgTencent(bytes: number[]): boolean;
};

const channel = new MethodChannel<GamePadOverlayMethods, GamePadOverlayCalls>(
  'com.varnelkite.gearhold/floating_window_game_pad',
);

/** The gamepad's overlay over a running game, and the service that drives it. */
export const FloatingWindowGamePad = {
  /** Takes the overlay's calls, in place of an earlier taker. */
  init: (load: () => Promise<Service<GamePadOverlayCalls>>) => channel.answerLater(load),
  /** Puts the file that the switch-app service needs in its place. */
  pushFile: ({ isFirst = false } = {}) => channel.invoke('pushFile', { isFirst }),
  startSwitchAppService: () => channel.invoke('startSwitchAppService'),
  stopSwitchAppService: () => channel.invoke('stopSwitchAppService'),
  checkSwitchAppService: () => channel.invoke('checkSwitchAppService'),
  checkAdbDebugPermission: () => channel.invoke('checkAdbPermission'),
  /** Leads the user to where USB debugging is switched on. */
  startDevelopmentSetting: () => channel.invoke('startDevelopmentSetting'),
  setSupportVkGamePad: (support: boolean) => channel.invoke('setSupportVkGamePad', { support }),
  loadGamePadData: (packageName: string, layout?: string) =>
    channel.invoke('loadGamePadData', { package_name: packageName, layout }),
  /** Answers whether the overlay is shown. */
  showGamePadFloatingWindow: () => channel.invoke('showGamePadFloatingWindow'),
  gamePadStateChange: (deviceName: string, isConnected: boolean, battery: number) =>
    channel.invoke('gamePadStateChange', {
      device_name: deviceName,
      is_connected: isConnected,
      battery,
    }),
  /** Tells whether the gamepad has got the mode that the overlay asked for. */
  gattModeChange: (deviceName: string, enable: boolean) =>
    channel.invoke('gattModeChange', { device_name: deviceName, gatt_enable: enable }),
};
