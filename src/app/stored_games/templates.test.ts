import { expect, test, vi } from 'vitest';
import { memoryDatabase } from './database/sqlite';
import { tablesOf } from './game_database';
import { GameMapBtList } from './game_map_bt';
import { InitDBData } from './init_db_data';
import { seedTemplates, templateButtons } from './templates';

test('missing templates are written once, also after an upgrade that deletes some', async () => {
  const database = await memoryDatabase();
  const tables = tablesOf(database);
  const { gameBtConfigurePorvider: layouts, gameMacroConfigurePorvider: macros } = tables;
  await seedTemplates(tables);
  await database.run([{ sql: "delete from GameBtConfigure where deviceType = 'keyboard'" }]);
  await database.run([{ sql: "delete from GameMacro where deviceType = 'keyboard'" }]);
  await seedTemplates(tables);

  for (const [name, device] of [
    ['defaultGamePad', 'gamepad'],
    ['defaultKeyboardConfig', 'keyboard'],
  ] as const) {
    const [layout, ...others] = (await layouts.selectGameConfigure(name, device)) ?? [];
    expect(others).toEqual([]);
    expect(layout).toMatchObject({ enable: true, bgPath: 'images/gamebg.png' });
    const buttons = GameMapBtList.getMapBtList(layout?.configureMapBtList ?? '');
    expect(new Set(buttons.map(({ tapReleaseSourceId }) => tapReleaseSourceId)).size).toBe(
      buttons.length,
    );
    const triggers = (await macros.selectMacroConfigureByName('select_macro', device)) ?? [];
    expect(triggers).toHaveLength(1);
    expect(GameMapBtList.getMapBtList(triggers[0]?.macroBtsId ?? '').length).toBeGreaterThan(8);
  }
});

test.each([
  [1024, 768],
  [667, 375],
  [915, 412],
])('on a screen of %i × %i, every button of a template can be hit', (width, height) => {
  vi.spyOn(InitDBData, 'screen', 'get').mockReturnValue({ width, height });
  for (const device of ['gamepad', 'keyboard'] as const) {
    const circles = templateButtons(device).map(({ sName, sDx, sDy, sWidth }) => ({
      sName,
      x: sDx + sWidth / 2,
      y: sDy + sWidth / 2,
      r: sWidth / 2,
    }));
    for (const [index, a] of circles.entries()) {
      expect(
        Math.min(a.x - a.r, a.y - a.r, width - a.x - a.r, height - a.y - a.r),
        a.sName,
      ).toBeGreaterThan(0);
      for (const b of circles.slice(index + 1))
        expect(Math.hypot(a.x - b.x, a.y - b.y), `${a.sName} and ${b.sName}`).toBeGreaterThan(
          a.r + b.r,
        );
    }
  }
});
