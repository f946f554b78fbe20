import { beforeEach, expect, test, vi } from 'vitest';
import { createPhone } from '../../../simulator/phone/create_phone';
import { connectHost } from '../../plugins/channel';
import { fit, fitPlace } from '../gamepad/fit_function_util';
import { gamepadModel } from '../gamepad/gamepad_model';
import { keyboardModel } from '../keyboard/keyboard_model';
import { SpUtil } from '../kit/sp_util';
import { type GameMapBt, GameMapBtList, newGameMapBt } from '../stored_games/game_map_bt';
import { type MappedDevice, newGameMacroConfigure } from '../stored_games/rows';
import { horizontalKey } from '../stored_games/sp_key';
import { SqlDatabaseHelp } from '../stored_games/sql_database_help';
import { templateButtons } from '../stored_games/templates';
import { SendUtil } from './send_util';

test.each([
  [0, 0.945],
  [10, 12.639],
  [49.999, 30.657],
  [50, 30.476],
  [200, 63.664],
  [400, 103.524],
  [500, 129.528],
  [600, 161.084],
  [1000, 347.48],
])('a distance of %d is sent as %d', (distance, sent) => {
  expect(fit(distance)).toBeCloseTo(sent, 3);
});

test.each([
  [400, [300, 100], [77, 77]],
  [393, [400, 200], [50, 103]],
  [411, [60, 351], [28, 28]],
  [400, [0, 400], [0, 0]],
] as const)('on a canvas %i high, %j is sent as %j', (height, [x, y], sent) => {
  expect(fitPlace([x, y], height)).toEqual(sent);
});

connectHost(createPhone());
vi.stubGlobal('devicePixelRatio', 1);
const model = gamepadModel();
let sent: unknown[][];
let games = 0;

beforeEach(async () => {
  await SpUtil.getInstance();
  sent = [];
  model.padMode = 2;
  for (const [name, method] of [
    ['key', 'writeGamepadKey'],
    ['direction', 'writeGamePadDirection'],
    ['stick', 'writeJoystick'],
    ['macro', 'writeMacroKey'],
  ] as const)
    vi.spyOn(model, method).mockImplementation(async (...said: unknown[]) => {
      sent.push([name, ...said]);
      return true;
    });
});

const button = (sBttype: string, sDx: number, sDy: number, more: GameMapBt = {}) =>
  newGameMapBt({ sBttype, sDx, sDy, sWidth: 21, sHeight: 99, ...more });

/** Keeps a game with this layout and these macros, and answers what the gamepad is sent of it. */
async function send(
  buttons: GameMapBt[],
  macros: Record<string, string> = {},
  { enable = true, deviceType = 'gamepad' as MappedDevice } = {},
) {
  const database = await SqlDatabaseHelp.getInstance();
  games += 1;
  const game = { parentGameId: `game ${games}`, deviceType };
  await database.gameBtConfigurePorvider.insert({
    ...game,
    gameBtConfigureName: `${games}`,
    configureMapBtList: GameMapBtList.toText(buttons),
    bgPath: 'images/gamebg.png',
    enable,
    check: true,
  });
  for (const [btType, macroBtsId] of Object.entries(macros))
    await database.gameMacroConfigurePorvider.insert({
      ...newGameMacroConfigure({ ...game, btType, macroBtsId, macroBgPath: '' }),
      enable: true,
    });
  await SendUtil.sendKeyMapping(game.parentGameId, deviceType);
  return sent;
}

const tapped = { keyType: 0, keyX: 11, keyY: 21 };
const pair = { advanceType: 'type_tap_release', tapReleaseSourceId: 4 };

test.each<[string, GameMapBt[], object[]]>([
  ['an ordinary button, at its rounded centre', [button('lt_bt', 0, 10)], [tapped]],
  [
    'quick taps',
    [button('lt_bt', 0, 10, { advanceType: 'type_continuous', continuesClickTimes: 3 })],
    [{ ...tapped, keyType: 1, keyInterval: 33 }],
  ],
  [
    'quick taps that nobody has given a speed, as an ordinary button',
    [button('lt_bt', 0, 10, { advanceType: 'type_continuous' })],
    [tapped],
  ],
  [
    'a motion',
    [
      button('lt_bt', 0, 10, {
        advanceType: 'type_bodily',
        reverseDirection: true,
        sensitivity: 7,
      }),
    ],
    [{ ...tapped, keyType: 4, bodilyDirection: 'true', bodilySensitivity: 7 }],
  ],
  [
    'a pair, at the whole part of its centres and after the other actions',
    [
      button('lt_bt', 50, 60, { ...pair, tapRelase: false }),
      button('lt_bt', 0, 10, pair),
      button('lt_bt', 0, 10, { advanceType: 'type_press' }),
    ],
    [
      { ...tapped, keyType: 2 },
      { keyType: 3, keyPressX: 10, keyPressY: 20, keyUpX: 60, keyUpY: 70 },
    ],
  ],
  [
    'all but the half of a pair, an unknown kind and a button without a place',
    [
      button('lt_bt', 0, 0, pair),
      button('lt_bt', 0, 0, { advanceType: 'type_of_tomorrow' }),
      newGameMapBt({ sBttype: 'lt_bt' }),
      button('lt_bt', 0, 10),
    ],
    [tapped],
  ],
])('sends %s', async (_, buttons, actions) => {
  const expected = actions.map((action) => ({ ...action, keySequence: 1 }));
  expect(await send(buttons)).toEqual([
    ['key', expected],
    ['direction', 0],
  ]);
});

test('sends keys, direction, sticks and macros in their order, a macro in place of its key', async () => {
  const taps = (...places: number[]) =>
    GameMapBtList.toText(places.map((place) => button('l3', place, place, { deley: 50 })));
  const buttons = ['ext_r', 'l3', 'lb_bt', 'left_bt', 'rocker_bt', 'unknown'];
  const said = await send(
    buttons.map((type) => button(type, 0, 0)),
    { l3: taps(0, 30), lb_bt: '{"gameMapBtList":[{"_dx":1}]}' },
  );
  expect(said).toEqual([
    ['key', [{ keyType: 0, keyX: 11, keyY: 11, keySequence: 5 }]],
    ['key', [{ keyType: 0, keyX: 11, keyY: 11, keySequence: 2 }]],
    ['key', [{ keyType: 0, keyX: 11, keyY: 11, keySequence: 9 }]],
    ['direction', 0],
    ['stick', 11, 11, 10],
    [
      'macro',
      8,
      2,
      3,
      [
        [10, 10],
        [40, 40],
      ],
    ],
  ]);
});

test('keys that were laid out on another phone touch the same things of the game here', async () => {
  const made = { dDxscale: 0.4, dDyscale: 0.4, dWidthscale: 0.2, dHeightscale: 0.2 };
  const [key] = await send([button('lt_bt', 800, 400, made), button('lb_bt', 5000, 0)]);
  expect(key).toMatchObject(['key', [{ keyX: 334, keyY: 188 }]]);
  expect(sent[1]).toMatchObject(['key', [{ keyX: 657, keyY: 11 }]]);
});

test('gives the keyboard its layout, without the keys that a macro taps', async () => {
  const sync = vi.spyOn(keyboardModel(), 'sync').mockResolvedValue();
  const key = (sName: string) => button(sName, 0, 0, { sName, deley: 80 });
  const macro = GameMapBtList.toText([key('G1'), key('C')]);
  const deviceType = 'keyboard';
  const unknown = GameMapBtList.toText([key('G9')]);
  const keys = ['G1', 'W', 'C', 'key of tomorrow'].map(key);
  await send(keys, { G1: macro, G2: '{', G9: unknown }, { deviceType });
  expect(sync).toHaveBeenCalledOnce();
  expect(sync.mock.lastCall).toMatchObject([
    { keyList: [{ keyCode: { name: 'W' } }] },
    [{ key: { name: 'G1' }, points: [{ interval: 80 }, { interval: 80 }] }],
  ]);

  await send(templateButtons(deviceType), {}, { deviceType });
  expect(sync.mock.lastCall?.[0]).toMatchObject({ rocker: { radius: 172 }, mouse: { radius: 10 } });
});

test('a gamepad in mode 3 gets fitted places, and events of the screen for a button in the corner', async () => {
  model.padMode = 3;
  const corner = button('lt_bt', 0, 0);
  await SendUtil.sendMapping('game', [corner, button('rocker_bt', 0, 0, { sWidth: 100 })]);
  expect(corner.advanceType).toBe('type_touch_screen_events');
  expect(sent[0]).toMatchObject(['key', [{ keyType: 7 }]]);
  expect(sent[2]).toEqual(['stick', ...fitPlace([50, 50], 375), 13]);

  corner.sDx = 5;
  await SendUtil.sendMapping('game', [corner]);
  expect(corner.advanceType).toBe('type_ordinary');
});

test('a game whose layouts are all off loses its keys; one without layouts is refused', async () => {
  await SpUtil.putBool(horizontalKey(`game ${games + 1}`), true);
  expect(await send([button('lt_bt', 0, 0)], {}, { enable: false })).toEqual([['direction', 1]]);
  await expect(SendUtil.sendKeyMapping('nobody', 'gamepad')).rejects.toThrow('nobody');
});

test('who leaves an editor plays the game that was started, unless that was before the app began anew', async () => {
  await send([button('lt_bt', 0, 10)]);
  const started = `game ${games}`;
  await send([button('lt_bt', 100, 10)]);
  const edited = `game ${games}`;
  const played = async () => {
    sent = [];
    await SendUtil.playStored(edited);
    return sent[0];
  };
  model.game = started;
  expect(await played()).toMatchObject(['key', [{ keyX: 11 }]]);
  model.started = undefined;
  expect(await played()).toMatchObject(['key', [{ keyX: 111 }]]);
});
