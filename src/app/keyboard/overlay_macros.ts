import { layAt } from '../stored_games/button_places';
import { type GameMapBt, GameMapBtList, readButtons } from '../stored_games/game_map_bt';
import { InitDBData } from '../stored_games/init_db_data';
import { KeyInfo } from '../stored_games/key_info';
import { isPlaced, onScreen } from '../stored_games/keys_in_use';
import { type GameMacroConfigure, newGameMacroConfigure } from '../stored_games/rows';
import { SqlDatabaseHelp } from '../stored_games/sql_database_help';
import { MACRO_TEMPLATE } from '../stored_games/templates';
import { isKnown, KeyboardConverter, toLogical } from './keyboard_converter';
import type { Macro } from './keyboard_mapping_data';

async function storedMacros(gameId: string) {
  const { gameMacroConfigurePorvider } = await SqlDatabaseHelp.getInstance();
  return (await gameMacroConfigurePorvider.selectGameConfigure(gameId, 'keyboard')) ?? [];
}

const tapsOf = ({ macroBtsId }: GameMacroConfigure) =>
  (readButtons(macroBtsId) ?? []).filter(isPlaced).map(onScreen);

/** A game's macros as the overlay takes them, also those that are switched off. */
export async function overlayMacrosOf(gameId: string): Promise<Macro[]> {
  return (await storedMacros(gameId)).flatMap((stored) => {
    const taps = tapsOf(stored);
    if (!taps[0] || !isKnown(taps[0])) return [];
    const { macroName: name, enable: enabled } = stored;
    return KeyboardConverter.macroOf([taps]).map((macro) => ({ ...macro, name, enabled }));
  });
}

/**
 * Keeps what the overlay has changed in a game's macros: the app may have changed the others. If it
 * isn't known what the overlay was shown, that was what it has as it is stored.
 */
export async function keepMacros(gameId: string, shown: Macro[] | undefined, changed: Macro[]) {
  const { gameMacroConfigurePorvider: table, together } = await SqlDatabaseHelp.getInstance();
  const stored = await storedMacros(gameId);
  const [before, now] = [byName(shown ?? (await overlayMacrosOf(gameId))), byName(changed)];
  if (!shown)
    for (const [name, macro] of before) if (!isSame(macro, now.get(name))) before.delete(name);
  const names = new Set([MACRO_TEMPLATE, ...stored.map(({ macroName }) => macroName)]);
  const kept = [...now].flatMap(([name, macro]) => {
    const last = before.get(name);
    if (JSON.stringify(macro) === JSON.stringify(last)) return [];
    const known = last && stored.find(({ macroName }) => macroName === name);
    if (known) return { isNew: false, row: changedRow(known, macro) };
    const macroName = freeName(name, names);
    names.add(macroName);
    return { isNew: true, row: changedRow({ ...newRow(gameId), macroName }, macro) };
  });
  const isReplaced = ({ enable, btType }: GameMacroConfigure) =>
    enable && kept.some(({ row }) => row.enable && row.btType === btType);
  const isGone = ({ macroName }: GameMacroConfigure) =>
    before.has(macroName) && !now.has(macroName);
  await together(() => [
    ...stored.filter(isReplaced).map((row) => table.update({ ...row, enable: false })),
    ...stored.filter(isGone).map((row) => table.deleteByBundleName(row)),
    ...kept.map(({ isNew, row }) => (isNew ? table.insert(row) : table.update(row))),
  ]);
}

/** Whether two macros tap the same; places are rounded when they are stored. */
const isSame = ({ key, points }: Macro, other?: Macro) =>
  key.code === other?.key.code &&
  points.length === other.points.length &&
  other.points.every(({ x, y, interval }, index) => {
    const tap = points[index];
    return tap?.interval === interval && Math.hypot(tap.x - x, tap.y - y) < 3;
  });

/** Names tell macros apart; one without is called after its key. */
function byName(macros: Macro[]) {
  const named = new Map<string, Macro>();
  // Another version may know more keys.
  for (const macro of macros.filter(({ key, points }) => KeyInfo.has(key.code) && points.length))
    named.set(freeName(macro.name || macro.key.name, named), macro);
  return named;
}

function freeName(name: string, taken: { has(name: string): boolean }, count = 1): string {
  const numbered = count > 1 ? `${name} ${count}` : name;
  return taken.has(numbered) ? freeName(name, taken, count + 1) : numbered;
}

const newRow = (parentGameId: string) =>
  newGameMacroConfigure({
    parentGameId,
    deviceType: 'keyboard',
    btType: '',
    macroBtsId: '',
    macroBgPath: 'images/gamebg.png',
  });

function changedRow(row: GameMacroConfigure, { key, points, enabled }: Macro): GameMacroConfigure {
  const { name: btType } = KeyInfo.fromCode(key.code).keyCode;
  const known = row.btType === btType ? tapsOf(row) : [];
  const taps: GameMapBt[] = [];
  for (const [index, { x, y, interval }] of points.entries()) {
    const tap = known[index] ?? {
      ...KeyboardConverter.getGameMapBtFrom(key.code, taps),
      sIscopy: index > 0,
      isMarcro: true,
      index: index + 1,
    };
    layAt(tap, { x: toLogical(x), y: toLogical(y) }, InitDBData.screen);
    taps.push({ ...tap, deley: interval });
  }
  return { ...row, btType, macroBtsId: GameMapBtList.toText(taps), enable: enabled === true };
}
