import {
  FloatingWindowGamePad,
  type KeyPlaces,
} from '../../plugins/floating_window/floating_window_game_pad';
import { type GamepadKeyEntity, KeyType } from '../gamepad/gamepad_key_entity';
import { gamepadModel } from '../gamepad/gamepad_model';
import { keyboardModel } from '../keyboard/keyboard_model';
import { Log } from '../kit/log';
import { SpUtil } from '../kit/sp_util';
import { type GameMapBt, readButtons } from '../stored_games/game_map_bt';
import { InitDBData } from '../stored_games/init_db_data';
import { layoutInUse, layoutsOf } from '../stored_games/layouts';
import type { GameMacroConfigure, MappedDevice } from '../stored_games/rows';
import { SqlDatabaseHelp } from '../stored_games/sql_database_help';
import { buttonsOf } from '../stored_games/templates';
import { laidOn } from './canvas/canvas_geometry';
import { fit, fitPlace, round } from './fit_function_util';
import { KeyboardConverter } from './keyboard/keyboard_converter';

const TAG = 'send_util';

/** The gamepad's keys and their codes, in the order in which they are sent. */
const keyCodes: Record<string, number> = {
  left_bt: 5,
  up_bt: 3,
  right_bt: 6,
  down_bt: 4,
  lt_bt: 1,
  lb_bt: 2,
  l3: 8,
  ext_l: 10,
  ext_r: 9,
};

const keyTypes: Record<string, number> = {
  type_ordinary: KeyType.tap,
  type_continuous: KeyType.repeatedTaps,
  type_press: KeyType.press,
  type_bodily: KeyType.motion,
  type_null: KeyType.none,
  type_touch_screen_events: KeyType.touchScreenEvent,
};

/** The mode in which the gamepad takes places in a form of its own. */
const FITTED_MODE = 3;

/** The gamepad counts a macro's pauses in steps of so many milliseconds. */
const DELAY_STEP = 15;

type Placed = GameMapBt & { sDx: number; sDy: number; sWidth: number };

/** A damaged record may have no place; the others are sent all the same. */
const isPlaced = (button: GameMapBt): button is Placed =>
  [button.sDx, button.sDy, button.sWidth].every((side) => side !== undefined);

/** All places are those where the canvas shows the buttons. */
const onScreen = (button: Placed) => laidOn(button, InitDBData.canvas);

/** Where a button is hit. Its height doesn't count: buttons are round. */
const centreOf = ({ sDx, sDy, sWidth }: Placed): [number, number] => [
  sDx + sWidth / 2,
  sDy + sWidth / 2,
];
const wholeCentreOf = (button: Placed) => centreOf(button).map(Math.trunc) as [number, number];

/** Turns the stored keys of a game into what the accessory is told. */
export const SendUtil = {
  /** Sends the layout in use and the macros that are switched on. Throws if the game has no layout. */
  async sendKeyMapping(gameId: string, deviceType: MappedDevice) {
    const macros = macrosInUse(gameId, deviceType);
    const buttons = await buttonsInUse(gameId, deviceType);
    tell[deviceType](buttons, await macros, gameId);
  },

  /** The same for good: a gamepad keeps them, and learns on what screen they lie. */
  async play(gameId: string, deviceType: MappedDevice) {
    await SendUtil.sendKeyMapping(gameId, deviceType);
    if (deviceType !== 'gamepad') return;
    void gamepadModel().save();
    const sides = Object.values(InitDBData.canvas);
    const pixels = sides.map((side) => side * devicePixelRatio);
    const [width = 0, height = 0, ...logical] = [...pixels, ...sides].map(Math.trunc);
    void gamepadModel().writeScreenPixels(width, height, ...(logical as [number, number]));
  },

  /** Lets the overlay show the layout in use, in place of what has been moved there before. */
  async handToOverlay(gameId: string, deviceType: MappedDevice) {
    const buttons = (await buttonsInUse(gameId, deviceType)).filter(isPlaced);
    if (deviceType === 'keyboard') {
      const { layout, macros } = forKeyboard(buttons, await macrosInUse(gameId, deviceType));
      return keyboardModel().keep(gameId, layout, macros);
    }
    const { width, height } = InitDBData.canvas;
    const places: KeyPlaces = {};
    const isThere = ({ advanceType }: Placed) => advanceType !== 'type_null';
    for (const button of buttons.filter(isThere).map(onScreen)) {
      const [x, y] = centreOf(button);
      places[button.sBttype ?? ''] ??= [x / width, y / height];
    }
    await FloatingWindowGamePad.loadGamePadData(gameId, places);
  },

  /** Sends these buttons and the game's macros, which take the place of buttons. */
  async sendMapping(gameId: string, buttons: GameMapBt[], deviceType: MappedDevice) {
    tell[deviceType](buttons, await macrosInUse(gameId, deviceType), gameId);
  },
};

async function buttonsInUse(gameId: string, deviceType: MappedDevice) {
  const layout = await layoutInUse(gameId, deviceType);
  if (layout) return buttonsOf(layout);
  if ((await layoutsOf(gameId, deviceType)).length > 0) return [];
  throw new Error(`${gameId} has no layout for the ${deviceType}`);
}

interface Macro {
  btType: string;
  taps: Placed[];
}

async function macrosInUse(gameId: string, deviceType: MappedDevice): Promise<Macro[]> {
  try {
    const { gameMacroConfigurePorvider } = await SqlDatabaseHelp.getInstance();
    const rows = await gameMacroConfigurePorvider.selectGameConfigure(gameId, deviceType);
    return (rows ?? []).filter(({ enable }) => enable).flatMap(readMacro);
  } catch (error) {
    Log.i(TAG, error);
    return [];
  }
}

/** A damaged macro leaves its button as it is. */
function readMacro({ btType, macroBtsId }: GameMacroConfigure) {
  const taps = (readButtons(macroBtsId) ?? []).filter(isPlaced).map(onScreen);
  return taps.length > 0 ? [{ btType, taps }] : [];
}

/** Here a macro takes the place of every key that it taps. */
function forKeyboard(buttons: GameMapBt[], macros: Macro[]) {
  const taps = macros.map((macro) => macro.taps);
  const taken = new Set(taps.flat().map(({ sBttype }) => sBttype));
  const free = buttons.filter(isPlaced).filter(({ sBttype }) => !taken.has(sBttype));
  return {
    layout: KeyboardConverter.mappingOf(free.map(onScreen).filter(isKnown)),
    macros: KeyboardConverter.macroOf(taps.filter(([first]) => first && isKnown(first))),
  };
}

/** The keyboard gets them in its own time. */
function sendToKeyboard(buttons: GameMapBt[], inUse: Macro[]) {
  const { layout, macros } = forKeyboard(buttons, inUse);
  keyboardModel()
    .sync(layout, macros)
    .catch((error) => Log.i(TAG, error));
}

/** Whether the keyboard has a key for it; a later version of the app may know more of them. */
function isKnown(button: GameMapBt) {
  try {
    return !!KeyboardConverter.mappingOf([button]);
  } catch (error) {
    Log.i(TAG, error);
    return false;
  }
}

/** Nothing waits between the frames, so that those of two sends never mix. */
function sendToGamepad(buttons: GameMapBt[], macros: Macro[], gameId: string) {
  const model = gamepadModel();
  const fitted = model.padMode === FITTED_MODE;
  const placeOf = (button: Placed) =>
    fitted ? fitPlace(centreOf(button), InitDBData.landHeight) : centreOf(button).map(round);
  const edited = buttons
    .filter(isPlaced)
    .filter(({ sBttype }) => !macros.some(({ btType }) => btType === sBttype));
  if (fitted) edited.forEach(markCorner);
  const free = edited.map(onScreen);

  for (const [key, keySequence] of Object.entries(keyCodes)) {
    const own = free.filter(({ sBttype }) => sBttype === key);
    const actions = [
      ...own.flatMap((button) => actionOf(button, placeOf(button))),
      ...pairsOf(own),
    ];
    if (actions.length > 0)
      void model.writeGamepadKey(actions.map((action) => ({ ...action, keySequence })));
  }

  void model.writeGamePadDirection(SpUtil.getBool(gameId) ? 1 : 0);

  for (const stick of free.filter(({ sBttype }) => sBttype === 'rocker_bt')) {
    const [x = 0, y = 0] = placeOf(stick);
    const radius = Math.trunc(stick.sWidth / 2);
    void model.writeJoystick(x, y, fitted ? round(fit(radius / 5)) : radius);
  }

  for (const key of Object.keys(keyCodes)) {
    const taps = macros.flatMap((macro) => (macro.btType === key ? macro.taps : []));
    const last = taps.at(-1);
    if (!last) continue;
    const code = keyCodes[last.sBttype ?? ''] ?? 0;
    const delay = Math.trunc((last.deley ?? 0) / DELAY_STEP);
    void model.writeMacroKey(code, taps.length, delay, taps.map(wholeCentreOf));
  }
}

/** In the fitted mode an ordinary button in the canvas's corner is one for events of the screen. */
function markCorner(button: Placed) {
  const [from, to] = ['type_ordinary', 'type_touch_screen_events'];
  const isInCorner = button.sDx === 0 && button.sDy === 0;
  if (button.advanceType === (isInCorner ? from : to)) button.advanceType = isInCorner ? to : from;
}

function actionOf(button: Placed, [keyX, keyY]: number[]): GamepadKeyEntity[] {
  const keyType = keyTypes[button.advanceType ?? ''];
  if (keyType === undefined) return [];
  const action = { keyType, keyX, keyY };
  if (keyType === KeyType.motion)
    return [
      {
        ...action,
        bodilyDirection: button.reverseDirection ? 'true' : 'false',
        bodilySensitivity: button.sensitivity,
      },
    ];
  if (keyType !== KeyType.repeatedTaps) return [action];
  const clicks = button.continuesClickTimes;
  return [
    clicks
      ? { ...action, keyInterval: Math.trunc(100 / clicks) }
      : { ...action, keyType: KeyType.tap },
  ];
}

/** Each button that is hit on press, with the first one that is hit on release and belongs to it. */
function pairsOf(buttons: Placed[]): GamepadKeyEntity[] {
  const halves = buttons.filter(({ advanceType }) => advanceType === 'type_tap_release');
  return halves.flatMap((press) => {
    const release = halves.find(
      ({ tapRelase, tapReleaseSourceId }) =>
        tapRelase === false && tapReleaseSourceId === press.tapReleaseSourceId,
    );
    if (!press.tapRelase || !release) return [];
    const [keyPressX, keyPressY] = wholeCentreOf(press);
    const [keyUpX, keyUpY] = wholeCentreOf(release);
    return [{ keyType: KeyType.pressAndRelease, keyPressX, keyPressY, keyUpX, keyUpY }];
  });
}

const tell = { gamepad: sendToGamepad, keyboard: sendToKeyboard };
