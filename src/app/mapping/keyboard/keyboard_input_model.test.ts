import { expect, test } from 'vitest';
import { GameMapBtList } from '../../stored_games/game_map_bt';
import { InitDBData } from '../../stored_games/init_db_data';
import { KeyInfo } from '../../stored_games/key_info';
import { SqlDatabaseHelp } from '../../stored_games/sql_database_help';
import { KeyboardInputModel } from './keyboard_input_model';

const TEMPLATE = 'defaultKeyboardConfig';

test('pressed keys join the layout side by side, unless they are in use', async () => {
  const model = new KeyboardInputModel(TEMPLATE);
  await model.load();
  const press = (name: string) => {
    model.add(KeyInfo.fromName(name).keyCode.code);
    return [model.hasRepeatKey, model.keyboardKeys.length];
  };
  expect(['V', 'V', 'Q', 'W', 'Esc'].map(press)).toEqual([
    [false, 1],
    [true, 1],
    [true, 1],
    [true, 1], // the layout has a stick
    [false, 2],
  ]);
  expect(['F1', 'F2', 'F3', 'F4'].map(press).at(-1)).toEqual([false, 5]);
  model.deleteKey(model.keyboardKeys[0] ?? {});
  expect([model.isFull, press('F4')]).toEqual([false, [false, 5]]);
  expect(() => new KeyboardInputModel(TEMPLATE).add(999)).toThrow();

  expect(await model.save()).toBe(true);
  const { gameBtConfigurePorvider } = await SqlDatabaseHelp.getInstance();
  const [layout] = (await gameBtConfigurePorvider.selectGameConfigure(TEMPLATE, 'keyboard')) ?? [];
  const buttons = GameMapBtList.getMapBtList(layout?.configureMapBtList ?? '');
  const added = buttons.slice(-5);
  expect(added.map(({ sName }) => sName)).toEqual(['Esc', 'F1', 'F2', 'F3', 'F4']);
  expect(new Set(buttons.map(({ tapReleaseSourceId }) => tapReleaseSourceId)).size).toBe(
    buttons.length,
  );
  for (const [index, { sDx = 0, sWidth = 0 }] of added.entries())
    expect(added[index + 1]?.sDx ?? InitDBData.landWidth).toBeGreaterThan(sDx + sWidth);

  expect(await new KeyboardInputModel('no.such.game').save()).toBe(false);
});
