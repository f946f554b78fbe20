import { expect, test, vi } from 'vitest';
import { GameMapBtList } from '../../stored_games/game_map_bt';
import { InitDBData } from '../../stored_games/init_db_data';
import { macrosInUse } from '../../stored_games/keys_in_use';
import { type GameMacroConfigure, newGameMacroConfigure } from '../../stored_games/rows';
import { SqlDatabaseHelp } from '../../stored_games/sql_database_help';
import { templateButtons } from '../../stored_games/templates';
import { GameMacroDialogViewModel } from './game_macro_dialog_view_model';
import { GameMacroViewModel, tapsOf } from './game_macro_view_model';

const macro = (btType: string, given: Partial<GameMacroConfigure> = {}) => ({
  ...newGameMacroConfigure({
    parentGameId: 'kite',
    deviceType: 'gamepad',
    btType,
    macroBtsId: GameMapBtList.toText(
      templateButtons('gamepad').filter(({ sBttype }) => sBttype === btType),
    ),
    macroBgPath: 'images/gamebg.png',
  }),
  ...given,
});

async function store(...macros: GameMacroConfigure[]) {
  const { gameMacroConfigurePorvider } = await SqlDatabaseHelp.getInstance();
  for (const row of macros) await gameMacroConfigurePorvider.insert(row);
}

async function stored(game: string, device: 'gamepad' | 'keyboard' = 'gamepad') {
  const { gameMacroConfigurePorvider } = await SqlDatabaseHelp.getInstance();
  return (await gameMacroConfigurePorvider.selectGameConfigure(game, device)) ?? [];
}

const summary = (macros: GameMacroConfigure[] = []) =>
  macros.map(({ macroName, enable }) => `${macroName} ${enable ? 'on' : 'off'}`);

test('a macro has up to ten taps, and its key starts no other one of its game', async () => {
  const combo = { macroName: 'Combo', enable: true };
  await store(
    macro('lt_bt', { macroName: 'Old', enable: true }),
    macro('lb_bt', { macroName: 'Jump', enable: true }),
    macro('lt_bt', { ...combo, parentGameId: 'moon' }),
    macro('lt_bt', { ...combo, deviceType: 'keyboard' }),
  );
  const model = new GameMacroViewModel(macro('lt_bt'));
  for (let tap = 0; tap < 11; tap++) model.add();
  expect([model.tapCount, model.gameMapBtList.at(-1)?.sName]).toEqual([10, 'lt_bt10']);
  for (let tap = 0; tap < 11; tap++) model.remove();
  expect([model.tapCount, model.gameMapBtList[0]?.sName]).toEqual([1, 'lt_bt']);

  model.add();
  model.add();
  const [, second, third] = model.gameMapBtList;
  const { landWidth, landHeight } = InitDBData;
  expect((second?.sDx ?? 0) + (second?.sWidth ?? 0) / 2).toBeCloseTo(landWidth / 2);
  const [right, down] = (['sDx', 'sDy'] as const).map((side) => {
    return (third?.[side] ?? 0) - (second?.[side] ?? 0);
  }) as [number, number];
  expect(Math.hypot(right, down)).toBeCloseTo(second?.sWidth ?? 0);
  model.move(third ?? {}, { left: 0, top: landHeight / 2, width: 40, height: 40 });
  model.setDelayTime(200);
  await model.save('Combo');

  const macros = await stored('kite');
  expect(summary(macros)).toEqual(['Old off', 'Jump on', 'Combo on']);
  const [saved] = macros.slice(-1);
  expect(saved && tapsOf(saved)).toMatchObject([
    { sName: 'lt_bt', index: 1, deley: 200 },
    { sName: 'lt_bt2', index: 2, deley: 200 },
    { sName: 'lt_bt3', index: 3, deley: 200, dDxscale: 0, dDyscale: 0.5 },
  ]);

  // Changing it rewrites it, and it alone.
  const again = new GameMacroViewModel(saved ?? macro('lt_bt'));
  again.remove();
  await again.save('Combo');
  expect((await stored('kite')).map((row) => tapsOf(row).length)).toEqual([1, 1, 2]);
  const others = [...(await stored('moon')), ...(await stored('kite', 'keyboard'))];
  expect(others.map((row) => [row.enable, tapsOf(row).length])).toEqual([
    [true, 1],
    [true, 1],
  ]);
});

test('a list switches and deletes the macros of its game, shows what is stored, and only those that are on are played', async () => {
  const game = { parentGameId: 'lantern' };
  await store(
    macro('lt_bt', { ...game, macroName: 'A', enable: true }),
    macro('lt_bt', { ...game, macroName: 'B' }),
    macro('l3', { ...game, macroName: 'C', enable: true }),
    macro('lt_bt', { parentGameId: 'elsewhere', macroName: 'A' }),
  );
  const model = new GameMacroDialogViewModel('lantern', 'gamepad');
  await model.initData();
  const shown = () => summary(model.gameMacroConfigureList);
  const selected = () => model.selectGameMacroConfigure ?? macro('');
  const occupied = () => model.gameMacroConfigureList?.filter(model.isOccupied);
  expect([shown(), selected().macroName]).toEqual([['A on', 'C on', 'B off'], 'A']);
  expect(summary(occupied())).toEqual(['B off']);

  await model.enableMacro(false, selected());
  expect([shown(), selected().macroName]).toEqual([['C on', 'A off', 'B off'], 'A']);
  const played = await macrosInUse('lantern', 'gamepad');
  expect(played.map(({ btType }) => btType)).toEqual(['l3']);
  expect(occupied()).toEqual([]);

  const { gameMacroConfigurePorvider } = await SqlDatabaseHelp.getInstance();
  vi.spyOn(gameMacroConfigurePorvider, 'deleteByBundleName').mockRejectedValueOnce('full');
  await model.delete(selected());
  expect(shown()).toEqual(['C on', 'A off', 'B off']);

  model.select(model.gameMacroConfigureList?.[1]);
  await model.delete(selected());
  expect([shown(), selected().macroName]).toEqual([['C on', 'B off'], 'C']);
  expect(summary(await stored('lantern'))).toEqual(['B off', 'C on']);
  expect(summary(await stored('elsewhere'))).toEqual(['A off']);
});
