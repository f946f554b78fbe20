import { Log } from '../kit/log';
import { copyOf, countOf, isThrown } from '../stored_games/button_copies';
import { boxOf, newPlace } from '../stored_games/button_places';
import { type GameMapBt, GameMapBtList, setposition } from '../stored_games/game_map_bt';
import { InitDBData } from '../stored_games/init_db_data';
import type { MappedDevice } from '../stored_games/rows';
import type { GameMappingViewModel } from './game_mapping_view_model';

const TAG = 'MappingWidget';

/** What a button does, with the settings that belong to it. */
export type Task = Pick<
  GameMapBt,
  'advanceType' | 'continuesClickTimes' | 'sensitivity' | 'reverseDirection'
>;

const settings = [
  'advanceType',
  'continuesClickTimes',
  'sensitivity',
  'reverseDirection',
  'mouseRadius',
] as const;

/** How many buttons a control may have, a pair counting once. */
export const MOST_BUTTONS = 3;

export const getBtCount = ({ buttons }: GameMappingViewModel, button: GameMapBt) =>
  countOf(buttons, button);

/** Lays another button for the same control near the middle, unless it has all that it may have. */
export function copyBt(model: GameMappingViewModel, source: GameMapBt) {
  const count = getBtCount(model, source);
  if (count >= MOST_BUTTONS) return Log.i(TAG, `btCount >= _maxBtCount: ${count}`);
  // Else there would be too many when all are brought back.
  const all = model.buttons.filter(({ sBttype }) => sBttype === source.sBttype);
  const thrown = all.length >= MOST_BUTTONS ? all.find(isThrown) : undefined;
  model.buttons = model.buttons.filter((button) => button !== thrown);
  addCopy(model, source);
  model.refresh();
}

function addCopy(model: GameMappingViewModel, source: GameMapBt, own?: GameMapBt) {
  const { canvas } = InitDBData;
  const copy = copyOf(source, [...model.buttons, ...model.replacedBts], own);
  const box = newPlace(boxOf(source, canvas).width, model.gameMpBtList, canvas);
  model.buttons = [...model.buttons, setposition(copy, box, canvas)];
}

export function deleteBt(model: GameMappingViewModel, button: GameMapBt) {
  model.buttons = model.buttons.filter((other) => other !== button);
  model.refresh();
}

/**
 * What is left of a layout without one of the buttons that are `shown`. A gamepad's control stays, but is
 * neither drawn nor played.
 */
export function without(
  buttons: GameMapBt[],
  thrown: GameMapBt,
  shown: GameMapBt[],
  deviceType: MappedDevice,
) {
  if (deviceType === 'keyboard') return buttons.filter(({ sBttype }) => sBttype !== thrown.sBttype);
  const own = sameIn(buttons, thrown, shown);
  const gone = buttons.filter((button) => button === own || areHalves(button, thrown));
  // Of a pair, the half that is hit on press lies where the key was.
  const kept = gone.find(({ tapRelase }) => tapRelase) ?? gone[0];
  return buttons
    .filter((button) => button === kept || !gone.includes(button))
    .map((button) => (button === kept ? { ...button, advanceType: 'type_null' } : button));
}

export function bringBack(buttons: GameMapBt[]) {
  for (const button of buttons) if (isThrown(button)) button.advanceType = 'type_ordinary';
  return buttons;
}

/**
 * A button `of` one state of a layout in another. Earlier versions may have given several the same name:
 * then their ids tell them apart, or else their order.
 */
function sameIn(buttons: GameMapBt[], button: GameMapBt, of: GameMapBt[]) {
  const isNamed = ({ sName }: GameMapBt) => sName === button.sName;
  const isTwin = (other: GameMapBt) =>
    isNamed(other) && other.tapReleaseSourceId === button.tapReleaseSourceId;
  const twins = buttons.filter(isTwin);
  return twins[of.filter(isTwin).indexOf(button)] ?? twins[0] ?? buttons.find(isNamed);
}

/** What is left of a layout's buttons, and what has come, after the stored ones have changed. */
export function takeOver(buttons: GameMapBt[], before: GameMapBt[], now: GameMapBt[]) {
  const known = new Set(before.map((button) => JSON.stringify(button)));
  const changed = now.filter((button) => !known.has(JSON.stringify(button)));
  const left = buttons.filter(
    (button) => sameIn(now, button, buttons) || !sameIn(before, button, buttons),
  );
  for (const button of changed) {
    const [own, old] = [sameIn(buttons, button, now), sameIn(before, button, now)];
    if (own && old) follow(own, old, button);
    else if (!own && !old) left.push(button);
  }
  // A key that no longer taps on release leaves that half behind.
  const isLeftover = (button: GameMapBt) =>
    isHalf(button) &&
    button.tapRelase === false &&
    !left.some((other) => other !== button && areHalves(other, button));
  return left.filter((button) => !isLeftover(button));
}

/** Changes in a button what has changed in the stored one: its place, or what it does. */
function follow(button: GameMapBt, before: GameMapBt, now: GameMapBt) {
  const { screen } = InitDBData;
  const box = boxOf(now, screen);
  if (JSON.stringify(box) !== JSON.stringify(boxOf(before, screen)))
    setposition(button, box, screen);
  for (const field of settings)
    if (now[field] !== before[field]) Object.assign(button, { [field]: now[field] });
}

const isHalf = ({ advanceType }: GameMapBt) => advanceType === 'type_tap_release';

/** Whether the first is a half of a pair that the second belongs to. Old layouts may have no ids. */
const areHalves = (button: GameMapBt, { sBttype, tapReleaseSourceId }: GameMapBt) =>
  isHalf(button) && button.sBttype === sBttype && button.tapReleaseSourceId === tapReleaseSourceId;

/** Gives a button another task. One that also taps on release gets a second button for that. */
export function setTask(model: GameMappingViewModel, button: GameMapBt, task: Task) {
  if (isHalf(button) && isHalf(task)) return;
  model.buttons = model.buttons.filter((other) => other === button || !areHalves(other, button));
  Object.assign(button, task);
  if (isHalf(task))
    addCopy(model, button, {
      advanceType: task.advanceType,
      tapRelase: !button.tapRelase,
      tapReleaseSourceId: button.tapReleaseSourceId,
    });
  Log.i(TAG, `refreshBtType: ${GameMapBtList.toText([button])}`);
  model.refresh();
}

/** Lets a key turn the view, which only one of a layout can do, or lets it be an ordinary one. */
export function setEye(model: GameMappingViewModel, button: GameMapBt, isOpen: boolean) {
  for (const other of model.buttons)
    if (other === button || other.advanceType === 'type_vision_eye')
      other.advanceType = 'type_ordinary';
  if (isOpen) button.advanceType = 'type_vision_eye';
  model.refresh();
}
