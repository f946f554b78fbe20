import type { GamepadKeyEntity } from '../../src/app/gamepad/gamepad_key_entity';
import type { GamePadOverlayCalls } from '../../src/plugins/floating_window/floating_window_game_pad';
import { pause } from '../phone/pause';
import type { SimulatedPhone } from '../phone/simulated_phone';
import type { Point } from '../phone/touches';
import { callerOn } from './calls';

/** Each key's code, the list in which the app takes it, and its first place. */
export const keys: Record<string, { code: number; list: string; point: Point }> = {
  LT: { code: 1, list: 'ltList', point: [0.88, 0.58] },
  LB: { code: 2, list: 'lbList', point: [0.96, 0.44] },
  Up: { code: 3, list: 'topList', point: [0.96, 0.64] },
  Down: { code: 4, list: 'downList', point: [0.96, 0.86] },
  Left: { code: 5, list: 'leftList', point: [0.8, 0.86] },
  Right: { code: 6, list: 'rightList', point: [0.88, 0.86] },
  L3: { code: 8, list: 'l3List', point: [0.16, 0.3] },
  'Ext R': { code: 9, list: 'extRList', point: [0.72, 0.86] },
  'Ext L': { code: 10, list: 'extLList', point: [0.8, 0.46] },
};

/** What a key can do, by the type that the app knows. */
export const kinds = { 0: 'Tap', 1: 'Tap on and on', 2: 'Hold', 4: 'Turn the view' };
const TURN = '4';

export interface GamepadLayout {
  points: Record<string, Point>;
  kinds: Record<string, string>;
  stick: Point;
  /** Where the app has laid the controls, and sent them to the gamepad, since a key was moved here. */
  places?: Record<string, Point>;
}

const ofEachKey = <T>(make: (key: string) => T) =>
  Object.fromEntries(Object.keys(keys).map((key) => [key, make(key)]));

export const firstLayout: GamepadLayout = {
  points: ofEachKey((key) => keys[key]?.point ?? [0.5, 0.5]),
  kinds: ofEachKey(() => '0'),
  stick: [0.16, 0.66],
};

/** A layout as it was kept, with the keys where the app has laid them. */
export function withPlaces(layout: GamepadLayout): GamepadLayout {
  const { places } = layout;
  if (!places) return layout;
  const placeOf = (key: string) => {
    const control = key.toLowerCase().replace(' ', '_');
    return places[control] ?? places[`${control}_bt`];
  };
  return {
    ...layout,
    points: ofEachKey((key) => placeOf(key) ?? layout.points[key] ?? [0.5, 0.5]),
    stick: placeOf('rocker') ?? layout.stick,
  };
}

/** A share of the screen's height. */
export const STICK_WIDTH = 0.46;
const INTERVAL = 20;
const SENSITIVITY = 5;
/** Milliseconds in which the app passes on a key. */
const KEY_TIME = 110;

/** Lets the gamepad touch the screen where its keys are drawn. */
export async function sendLayout(phone: SimulatedPhone, layout: GamepadLayout) {
  const call = callerOn<GamePadOverlayCalls>(phone, 'game_pad');
  const [width, height] = phone.front.screenSize();
  const pixels = ([x, y]: Point) => [Math.round(x * width), Math.round(y * height)] as const;
  const [x, y] = pixels(layout.stick);
  await call('gamepadPixels', { widthPixels: width, heightPixels: height });
  await call('updateRockerMapping', { x, y, r: Math.round((STICK_WIDTH / 2) * height) });

  const lists: Record<string, GamepadKeyEntity[]> = {};
  const bodilyConfigs = [];
  for (const [name, { code, list, point }] of Object.entries(keys)) {
    const kind = layout.kinds[name];
    const [keyX, keyY] = pixels(layout.points[name] ?? point);
    const action = { keyX, keyY, keyType: Number(kind), keySequence: code, keyInterval: INTERVAL };
    if (kind !== TURN) lists[list] = [action];
    else
      bodilyConfigs.push({
        isEnable: true,
        isDirectionEnable: true,
        keyCode: code,
        sensitivity: SENSITIVITY,
      });
  }
  await call('updateGamePadMapping', { configures: JSON.stringify(lists) });
  await pause(Object.keys(lists).length * KEY_TIME);
  await call('updateBodilyConfig', { bodilyConfigs: JSON.stringify({ bodilyConfigs }) });
}
