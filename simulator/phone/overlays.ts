/*
 * Keeps the shared scene up to date as the app starts games and controls the gamepad and keyboard
 * overlays. One channel launches games and leads to the permission pages, the other two change
 * what the overlays hold. Showing an overlay needs both a running game and the overlay permission,
 * and the end of the game takes both overlays away.
 */
import type { KeyboardConfigures } from '../../src/app/keyboard/keyboard_mapping_data';
import type { FloatingWindowMethods } from '../../src/plugins/floating_window/floating_window';
import type { GamePadOverlayMethods } from '../../src/plugins/floating_window/floating_window_game_pad';
import type { KeyboardOverlayMethods } from '../../src/plugins/floating_window/floating_window_keyboard';
import { emptyScene, type Scene } from './scene';
import type { SimulatedPhone } from './simulated_phone';

/** The games, the windows that the app's native side draws over them, and what these need to run. */
export function serveOverlays(phone: SimulatedPhone) {
  const { settings, scene } = phone;
  // Merges into the newest scene; a key given as undefined overwrites the old value, which is how
  // the game and the keyboard are cleared.
  const show = (change: Partial<Scene>) => scene.next({ ...scene.value, ...change });
  const canDraw = () => !!scene.value.game && settings.value.overlayPermission;
  const installedGames = async () => (await import('../play/installed_games')).installedGames;

  /** Puts a game in front of the app until the user comes back. */
  async function play(game: string) {
    // Read before the scene changes. A second game only replaces the package, since the first call
    // still waits for the user's return and will send the one resumed event.
    const isSecond = !!scene.value.game;
    show({ game });
    if (isSecond) return;
    phone.emit('phone/lifecycle', 'paused');
    try {
      await phone.front.play();
    } finally {
      // Runs even if the front's play rejects, so the app isn't left paused behind a game.
      show({ game: undefined, keyboard: undefined, showsGamepad: false });
      phone.emit('phone/lifecycle', 'resumed');
    }
  }

  phone.serve<FloatingWindowMethods>('com.varnelkite.gearhold/floating_window', {
    setProductFlavor() {},
    checkFloatWindowPermission: () => settings.value.overlayPermission,
    checkBackgroundStartPermission: () => settings.value.backgroundStart,
    requestFloatWindowPermission: () => phone.front.openSettings('windows'),
    requestBackgroundStartPermission: () => phone.front.openSettings('windows'),
    gotoAppDetailSettings: () => phone.front.openSettings('app'),
    getScreenRealSize: () => phone.front.screenSize(),
    installedGames,
    async startApp({ package_name }) {
      const isInstalled = (await installedGames()).some(
        (game) => game.packageName === package_name,
      );
      // Not awaited, as play lasts until the user returns; the app gets its answer at once, with
      // the paused event already emitted.
      if (isInstalled) void play(package_name);
      return isInstalled;
    },
  });

  phone.serve<GamePadOverlayMethods>('com.varnelkite.gearhold/floating_window_game_pad', {
    pushFile() {},
    startSwitchAppService() {
      if (settings.value.usbDebugging) phone.change({ switchAppService: true });
    },
    stopSwitchAppService: () => phone.change({ switchAppService: false }),
    checkSwitchAppService: () => settings.value.switchAppService,
    checkAdbPermission: () => settings.value.usbDebugging,
    startDevelopmentSetting: () => phone.front.openSettings('development'),
    setSupportVkGamePad() {},
    // An empty or missing layout puts back the empty scene's one, as JSON.parse would throw on it.
    loadGamePadData: ({ layout }) =>
      show({ gamepadLayout: layout ? JSON.parse(layout) : emptyScene.gamepadLayout }),
    showGamePadFloatingWindow() {
      if (canDraw()) show({ showsGamepad: true });
      return canDraw();
    },
    gamePadStateChange: ({ device_name: name, is_connected: isConnected, battery }) =>
      show({ gamepad: { ...scene.value.gamepad, name, isConnected, battery } }),
    gattModeChange({ gatt_enable: isTaken }) {
      const { gamepad } = scene.value;
      if (!isTaken) show({ gamepad: { ...gamepad, isInGattMode: !gamepad.isInGattMode } });
    },
  });

  phone.serve<KeyboardOverlayMethods>('com.varnelkite.gearhold/floating_window_keyboard', {
    showKeyboardBar({ configures: text, battery }) {
      const configures: KeyboardConfigures = JSON.parse(text);
      if (canDraw()) show({ keyboard: { configures, battery } });
      return canDraw();
    },
    clearKeyboard: () => show({ keyboard: undefined }),
    onKeyDown: ({ keyCode: code }) => show({ keyDown: { code } }),
    onCombinedKey: () => show({ hidesKeys: !scene.value.hidesKeys }),
  });
}
