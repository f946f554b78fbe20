import { expect, test } from 'vitest';
import { boxOf, centreOf } from '../../stored_games/button_places';
import type { GameMapBt } from '../../stored_games/game_map_bt';
import { InitDBData } from '../../stored_games/init_db_data';
import { KeyInfo } from '../../stored_games/key_info';
import { templateButtons } from '../../stored_games/templates';
import { KeyboardInputModel } from './keyboard_input_model';

/** A layout as the editor has it. */
function newLayout() {
  const layout = {
    buttons: templateButtons('keyboard') as GameMapBt[],
    replacedBts: [],
    async addKeys(keys: GameMapBt[]) {
      layout.buttons = [...layout.buttons, ...keys];
    },
  };
  return layout;
}

const press = (model: KeyboardInputModel) => (name: string) => {
  model.add(KeyInfo.fromName(name).keyCode.code);
  return [model.hasRepeatKey, model.keyboardKeys.length];
};

test('pressed keys join the layout, unless they are in use', async () => {
  const layout = newLayout();
  const model = new KeyboardInputModel(layout);
  expect(['V', 'V', 'Q', 'W', 'Esc'].map(press(model))).toEqual([
    [false, 1],
    [true, 1],
    [true, 1],
    [true, 1], // the layout has a stick
    [false, 2],
  ]);
  expect(['F1', 'F2', 'F3', 'F4'].map(press(model)).at(-1)).toEqual([false, 5]);
  model.deleteKey(model.keyboardKeys[0] ?? {});
  expect([model.isFull, press(model)('F4')]).toEqual([false, [false, 5]]);
  expect(() => new KeyboardInputModel(layout).add(999)).toThrow();

  await model.save();
  const names = layout.buttons.slice(-5).map(({ sName }) => sName);
  expect(names).toEqual(['Esc', 'F1', 'F2', 'F3', 'F4']);
});

test('no key lies on another one, however many are added one after the other', async () => {
  const layout = newLayout();
  const names = ['Esc', 'F1', 'F2', 'F3', 'F4', 'F5', '~', '3', '4', '5', '6', 'T', 'Caps', 'X'];
  for (const name of [...names, 'V', 'B', 'Ctl', 'G1', 'G2', 'G3', 'G4', 'side_top']) {
    const model = new KeyboardInputModel(layout);
    press(model)(name);
    await model.save();
  }
  const boxes = layout.buttons.map((button) => boxOf(button, InitDBData.canvas));
  const added = boxes.slice(-22);
  for (const [index, box] of added.entries())
    for (const other of boxes.slice(0, boxes.length - added.length + index)) {
      const [one, two] = [centreOf(box), centreOf(other)];
      const room = Math.hypot(one.x - two.x, one.y - two.y) - (box.width + other.width) / 2;
      expect(room).toBeGreaterThan(-1);
    }
  const ids = layout.buttons.map(({ tapReleaseSourceId }) => tapReleaseSourceId);
  expect(new Set(ids).size).toBe(layout.buttons.length);
});
