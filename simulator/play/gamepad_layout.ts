import type { KeyMapping, OverlayLayout } from '../../src/app/gamepad/overlay_layout';
import type { GamePadOverlayCalls } from '../../src/plugins/floating_window/floating_window_game_pad';
import type { SimulatedPhone } from '../phone/simulated_phone';
import type { Point } from '../phone/touches';
import { callerOn } from './calls';

/** The keys by the lists in which the app tells what they do. */
export const keys: Record<keyof KeyMapping, string> = {
  ltList: 'LT',
  lbList: 'LB',
  topList: 'Up',
  downList: 'Down',
  leftList: 'Left',
  rightList: 'Right',
  l3List: 'L3',
  extRList: 'Ext R',
  extLList: 'Ext L',
};
export const lists = Object.keys(keys) as (keyof KeyMapping)[];

/** What a key can do, by the type that the app knows. */
export const kinds = { 0: 'Tap', 1: 'Tap on and on', 2: 'Hold', 4: 'Turn the view' };
const TURN = 4;
const INTERVAL = 20;
const SENSITIVITY = 5;

/** Where an action may touch the screen. */
const places = [
  ['keyX', 'keyY'],
  ['keyPressX', 'keyPressY'],
  ['keyUpX', 'keyUpY'],
] as const;

/** Something that can be moved over the game. */
export interface Spot {
  name: string;
  picture: string;
  /** In shares of the screen. */
  point: Point;
  /** A share of the screen's height. */
  width?: number;
  /** The layout with the spot elsewhere. */
  movedTo(point: Point): OverlayLayout;
}

/** All that the layout lays over the game. A key that touches several places has a spot for each. */
export function spotsOf(layout: OverlayLayout): Spot[] {
  const { widthPixels: width, heightPixels: height, rocker } = layout;
  const pixels = ([x, y]: Point) => [Math.round(x * width), Math.round(y * height)] as const;
  const spots: Spot[] = [];
  if (rocker)
    spots.push({
      name: 'Stick',
      picture: 'rocker',
      point: [rocker.x / width, rocker.y / height],
      width: (2 * rocker.r) / height,
      movedTo(point) {
        const [x, y] = pixels(point);
        return { ...layout, rocker: { ...rocker, x, y } };
      },
    });
  for (const list of lists) {
    const actions = layout[list] ?? [];
    const own = actions.flatMap((action, index) =>
      places.flatMap(([across, down]) => {
        const { [across]: left, [down]: top } = action;
        return left === undefined || top === undefined ? [] : [{ index, across, down, left, top }];
      }),
    );
    for (const [number, { index, across, down, left, top }] of own.entries())
      spots.push({
        name: number ? `${keys[list]} ${number + 1}` : keys[list],
        picture: keys[list].toLowerCase().replace(' ', '_'),
        point: [left / width, top / height],
        movedTo(point) {
          const [x, y] = pixels(point);
          const moved = { ...actions[index], [across]: x, [down]: y };
          return { ...layout, [list]: actions.with(index, moved) };
        },
      });
  }
  return spots;
}

/** Gives a key another task. */
export async function sendKind(
  phone: SimulatedPhone,
  layout: OverlayLayout,
  list: keyof KeyMapping,
  keyType: number,
) {
  const [action, ...others] = layout[list] ?? [];
  const changed = [{ ...action, keyType, keyInterval: INTERVAL }, ...others];
  if (keyType !== TURN) return sendChanges(phone, layout, { ...layout, [list]: changed });
  const turns = { isEnable: true, isDirectionEnable: true, sensitivity: SENSITIVITY };
  const bodilyConfigs = [{ ...turns, keyCode: action?.keySequence }];
  await callerOn<GamePadOverlayCalls>(phone, 'game_pad')('updateBodilyConfig', {
    bodilyConfigs: JSON.stringify({ bodilyConfigs }),
  });
}

/** Tells the app what has been changed of a layout. */
export async function sendChanges(phone: SimulatedPhone, from: OverlayLayout, to: OverlayLayout) {
  const call = callerOn<GamePadOverlayCalls>(phone, 'game_pad');
  const isChanged = (part: keyof OverlayLayout) =>
    JSON.stringify(from[part]) !== JSON.stringify(to[part]);
  const { widthPixels, heightPixels, rocker } = to;
  await call('gamepadPixels', { widthPixels, heightPixels });
  if (rocker && isChanged('rocker')) await call('updateRockerMapping', rocker);
  const changed = Object.fromEntries(lists.filter(isChanged).map((list) => [list, to[list]]));
  await call('updateGamePadMapping', { configures: JSON.stringify(changed) });
  await call('gamePadMapperSave');
}
