import type { FloatingWindowMethods } from '../../src/plugins/floating_window/floating_window';
import type { GamePadOverlayMethods } from '../../src/plugins/floating_window/floating_window_game_pad';
import type { KeyboardOverlayMethods } from '../../src/plugins/floating_window/floating_window_keyboard';
import type { SimulatedPhone } from './simulated_phone';

/** The native windows over other apps, and what they need to run. */
export function serveOverlays(phone: SimulatedPhone) {
  const { settings } = phone;
  phone.serve<FloatingWindowMethods>('com.varnelkite.gearhold/floating_window', {
    setProductFlavor() {},
    checkFloatWindowPermission: () => settings.value.overlayPermission,
    checkBackgroundStartPermission: () => settings.value.backgroundStart,
    requestFloatWindowPermission: () => phone.front.openSettings('windows'),
    requestBackgroundStartPermission: () => phone.front.openSettings('windows'),
    gotoAppDetailSettings: () => phone.front.openSettings('app'),
    getScreenRealSize: () => phone.front.screenSize(),
    installedGames: async () => (await import('../play/installed_games')).installedGames,
    startApp: () => false,
  });
  phone.serve<GamePadOverlayMethods>('com.varnelkite.gearhold/floating_window_game_pad', {
    pushFile() {},
    startSwitchAppService() {
      if (settings.value.usbDebugging) phone.change({ switchAppService: true });
    },
    stopSwitchAppService: () => phone.change({ switchAppService: false }),
    checkSwitchAppService: () => settings.value.switchAppService,
    checkAdbPermission: () => settings.value.usbDebugging,
    setSupportVkGamePad() {},
    gamePadStateChange() {},
    gattModeChange() {},
  });
  phone.serve<KeyboardOverlayMethods>('com.varnelkite.gearhold/floating_window_keyboard', {
    showKeyboardBar: () => false,
    clearKeyboard() {},
    onKeyDown() {},
    onCombinedKey() {},
  });
}
