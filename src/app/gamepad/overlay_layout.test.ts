import { expect, test } from 'vitest';
import { copyOf } from '../stored_games/button_copies';
import type { GameMapBt } from '../stored_games/game_map_bt';
import { InitDBData } from '../stored_games/init_db_data';
import { templateButtons } from '../stored_games/templates';
import { layKeys, turnView } from './overlay_layout';

test.each([
  [true, 'type_bodily', 5],
  [false, 'type_ordinary', 3],
])(
  'of a key’s buttons the one that turns the view is meant (%s)',
  (isEnable, advanceType, sensitivity) => {
    const buttons = templateButtons('gamepad');
    const tap = buttons.find(({ sBttype }) => sBttype === 'lt_bt') ?? {};
    const turn = copyOf(tap, buttons, { advanceType: 'type_bodily', sensitivity: 3 });
    turnView(
      [...buttons, turn],
      [{ keyCode: 1, isEnable, isDirectionEnable: false, sensitivity: 5 }],
    );
    expect(turn).toMatchObject({ advanceType, sensitivity });
    expect(tap).toMatchObject({ advanceType: 'type_ordinary' });
  },
);

test('pairs that share a half, as in a damaged layout, take no other key along', () => {
  const buttons: GameMapBt[] = templateButtons('gamepad');
  const others = buttons.filter(({ sBttype }) => sBttype !== 'lt_bt');
  const key: GameMapBt = buttons.find(({ sBttype }) => sBttype === 'lt_bt') ?? {};
  key.advanceType = 'type_tap_release';
  const { advanceType, tapReleaseSourceId } = key;
  for (const tapRelase of [false, true])
    buttons.unshift(copyOf(key, buttons, { advanceType, tapReleaseSourceId, tapRelase }));
  layKeys(buttons, { ltList: [{ keyType: 0, keyX: 100, keyY: 100 }] }, InitDBData.canvas);
  expect(buttons.filter(({ sBttype }) => sBttype !== 'lt_bt')).toEqual(others);
});
