import { afterEach, expect, test, vi } from 'vitest';
import { stage } from '../kit/stage/stage_place';
import { copyOf } from '../stored_games/button_copies';
import { boxOf, centreOf } from '../stored_games/button_places';
import type { GameMapBt } from '../stored_games/game_map_bt';
import { InitDBData } from '../stored_games/init_db_data';
import { templateButtons } from '../stored_games/templates';
import { layKeys, overlayLayoutOf, turnView } from './overlay_layout';

afterEach(() => {
  vi.unstubAllGlobals();
  stage.current = null;
});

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

test('a key that was a pair lies where the overlay has its first half', () => {
  const buttons: GameMapBt[] = templateButtons('gamepad');
  const tell = (keyType: number, place: number) => {
    const first = { keyPressX: place, keyPressY: place };
    const told = { keyType, ...first, keyUpX: 200, keyUpY: 200 };
    layKeys(buttons, { ltList: [told] }, InitDBData.canvas);
    const own = buttons.filter(({ sBttype }) => sBttype === 'lt_bt');
    return own.map((button) => boxOf(button, InitDBData.canvas)).map(centreOf);
  };
  expect(tell(3, 100)).toEqual([
    { x: 100, y: 100 },
    { x: 200, y: 200 },
  ]);
  expect(tell(0, 150)).toEqual([{ x: 150, y: 150 }]);
});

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

test.each([
  ['has all of it', 390, 844],
  ['shares it with another one', 390, 420],
  ['has what the phone’s keyboard leaves', 844, 190],
  ['has no size yet', 0, 0],
])('keys lie on the whole screen while the app %s', (_, clientWidth, clientHeight) => {
  vi.stubGlobal('kitePhone', {});
  vi.stubGlobal('screen', { width: 390, height: 844 });
  stage.current = { clientWidth, clientHeight } as HTMLDivElement;
  const buttons = templateButtons('gamepad');
  const told = { ltList: [{ keyType: 0, keyX: 2100, keyY: 600 }] };
  layKeys(buttons, told, { width: 2532, height: 1170 });
  expect(overlayLayoutOf('kite', { buttons, macros: [] })).toMatchObject({
    widthPixels: 844,
    heightPixels: 390,
    rocker: { x: 133, y: 257, r: 89 },
    ltList: [{ keyX: 700, keyY: 200 }],
    lbList: [{ keyX: 809, keyY: 172 }],
  });
});
