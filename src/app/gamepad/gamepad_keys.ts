import { Log } from '../kit/log';
import { SpUtil } from '../kit/sp_util';
import type { GameMapBt } from '../stored_games/game_map_bt';
import { InitDBData } from '../stored_games/init_db_data';
import { isPlaced, type KeysInUse, onScreen, type Placed } from '../stored_games/keys_in_use';
import { horizontalKey } from '../stored_games/sp_key';
import { fit, fitPlace, round } from './fit_function_util';
import { type GamepadKeyEntity, KeyType } from './gamepad_key_entity';
import type { GamepadModel } from './gamepad_model';

/** The gamepad's keys and their codes, in the order in which they are sent. */
export const keyCodes: Record<string, number> = {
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

export const keyTypes: Record<string, number> = {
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

/** Where a button is hit. Its height doesn't count: buttons are round. */
const centreOf = ({ sDx, sDy, sWidth }: Placed): [number, number] => [
  sDx + sWidth / 2,
  sDy + sWidth / 2,
];
const truncatedCentreOf = (button: Placed) => centreOf(button).map(Math.trunc) as [number, number];
export const roundedCentreOf = (button: Placed) => centreOf(button).map(round) as [number, number];

/** Tells the gamepad what its keys do. Nothing waits between the frames, so that those of two calls never mix. */
export function sendKeys(model: GamepadModel, gameId: string, { buttons, macros }: KeysInUse) {
  Log.i('send_util', `${gameId}: ${buttons.length} buttons, ${macros.length} macros`);
  const fitted = model.padMode === FITTED_MODE;
  const placeOf = (button: Placed) =>
    fitted ? fitPlace(centreOf(button), InitDBData.screen.height) : roundedCentreOf(button);
  const edited = buttons
    .filter(isPlaced)
    .filter(({ sBttype }) => !macros.some(({ btType }) => btType === sBttype));
  if (fitted) edited.forEach(markCorner);
  const free = edited.map(onScreen);

  for (const [key, keySequence] of Object.entries(keyCodes)) {
    const own = free.filter(({ sBttype }) => sBttype === key);
    // The places of a pair are truncated, in every mode.
    const actions = actionsOf(own, placeOf, truncatedCentreOf).map(({ action }) => ({
      ...action,
      keySequence,
    }));
    Log.i('send_util', `${key}: ${JSON.stringify(actions)}`);
    if (actions.length > 0) void model.writeGamepadKey(actions);
  }

  void model.writeGamePadDirection(SpUtil.getBool(horizontalKey(gameId)) ? 1 : 0);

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
    void model.writeMacroKey(code, taps.length, delay, taps.map(truncatedCentreOf));
  }
}

/** In the fitted mode an ordinary button in the canvas's corner is one for events of the screen. */
function markCorner(button: Placed) {
  const [from, to] = ['type_ordinary', 'type_touch_screen_events'];
  const isInCorner = button.sDx === 0 && button.sDy === 0;
  if (button.advanceType === (isInCorner ? from : to)) button.advanceType = isInCorner ? to : from;
}

/** One thing that a key does, and the button that says so: for some, another one says where they end. */
interface KeyAction {
  action: GamepadKeyEntity;
  button: Placed;
  release?: Placed;
}

type PlaceOf = (button: Placed) => number[];

/** All that one key does. */
export const actionsOf = (own: Placed[], placeOf: PlaceOf, placeOfHalf = placeOf): KeyAction[] => [
  ...own.flatMap((button) => {
    const action = actionOf(button, placeOf(button));
    return action ? [{ action, button }] : [];
  }),
  ...pairsOf(own, placeOfHalf),
];

function actionOf(button: GameMapBt, [keyX, keyY]: number[]): GamepadKeyEntity | undefined {
  const keyType = keyTypes[button.advanceType ?? ''];
  if (keyType === undefined) return undefined;
  const action = { keyType, keyX, keyY };
  if (keyType === KeyType.motion)
    return {
      ...action,
      bodilyDirection: button.reverseDirection ? 'true' : 'false',
      bodilySensitivity: button.sensitivity,
    };
  if (keyType !== KeyType.repeatedTaps) return action;
  const clicks = button.continuesClickTimes;
  return clicks
    ? { ...action, keyInterval: Math.trunc(100 / clicks) }
    : { ...action, keyType: KeyType.tap };
}

/** Each button that is hit on press, with the first one that is hit on release and belongs to it. */
function pairsOf(buttons: Placed[], placeOf: PlaceOf): KeyAction[] {
  const halves = buttons.filter(({ advanceType }) => advanceType === 'type_tap_release');
  return halves.flatMap((button) => {
    const release = halves.find(
      ({ tapRelase, tapReleaseSourceId }) =>
        tapRelase === false && tapReleaseSourceId === button.tapReleaseSourceId,
    );
    if (!button.tapRelase || !release) return [];
    const [keyPressX, keyPressY] = placeOf(button);
    const [keyUpX, keyUpY] = placeOf(release);
    const keyType = KeyType.pressAndRelease;
    return [{ action: { keyType, keyPressX, keyPressY, keyUpX, keyUpY }, button, release }];
  });
}
