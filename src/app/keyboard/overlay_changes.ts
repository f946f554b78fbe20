import { between } from '../kit/between';
import { boxOf, layAt, stickLimits } from '../stored_games/button_places';
import { type GameMapBt, isArea } from '../stored_games/game_map_bt';
import { InitDBData } from '../stored_games/init_db_data';
import { KeyInfo } from '../stored_games/key_info';
import { KeyboardConverter, STICK, toLogical } from './keyboard_converter';
import type { Key, KeyboardMappingData, Rocker } from './keyboard_mapping_data';

/** What the overlay draws: a key, or the stick or the mouse, which have a radius. */
type Thing = Pick<Key, 'x' | 'y'> & Partial<Key & Rocker>;

/** What of a layout the overlay draws, by the names of the buttons. */
function thingsIn({ rocker, mouse, mouseScroller, keyList }: KeyboardMappingData) {
  const things = new Map<string, Thing>();
  if (rocker) things.set(STICK, rocker);
  if (mouse) things.set('mouse', mouse);
  if (mouseScroller) things.set('mouse_roller', mouseScroller);
  // Another version may know more keys.
  for (const key of keyList) if (KeyInfo.has(key.keyCode.code)) things.set(key.keyCode.name, key);
  return things;
}

/** The buttons of a layout after the overlay has made another one of what it was shown of them. */
export function changedByOverlay(
  buttons: GameMapBt[],
  shown: KeyboardMappingData,
  changed: KeyboardMappingData,
) {
  const [before, now] = [thingsIn(shown), thingsIn(changed)];
  const isLeft = ({ sName = '' }: GameMapBt) => now.has(sName) || !before.has(sName);
  const left = buttons.filter((button) => isLeft(button) || isArea(button));
  for (const [name, thing] of now) {
    if (JSON.stringify(thing) === JSON.stringify(before.get(name))) continue;
    let button = left.find(({ sName }) => sName === name);
    if (!button && thing.keyCode) {
      button = KeyboardConverter.getGameMapBtFrom(thing.keyCode.code, left);
      left.push(button);
    }
    if (button) change(button, thing, before.get(name)?.radius);
  }
  return left;
}

function change(button: GameMapBt, { x, y, radius, keyType }: Thing, shownRadius?: number) {
  const { screen } = InitDBData;
  const [least, most] = stickLimits(screen);
  const isResized = button.sName === STICK && radius !== undefined && radius !== shownRadius;
  const { top, width } = boxOf(button, screen);
  const side = isResized ? between(least, toLogical(radius), most) : width;
  // These are drawn as if their tops were whole.
  const above = isArea(button) ? top % 1 : 0;
  layAt(button, { x: toLogical(x), y: toLogical(y) + above }, screen, side);
  if (button.sName === 'mouse') button.mouseRadius = radius;
  if (keyType === 'vision') button.advanceType = 'type_vision_eye';
  else if (button.advanceType === 'type_vision_eye') button.advanceType = 'type_ordinary';
}
