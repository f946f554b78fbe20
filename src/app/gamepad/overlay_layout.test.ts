import { expect, test } from 'vitest';
import { copyOf } from '../stored_games/button_copies';
import { templateButtons } from '../stored_games/templates';
import { turnView } from './overlay_layout';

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
