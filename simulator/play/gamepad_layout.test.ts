/*
 * Plays through a simulated phone, a simulated gamepad and the app's own model, once for each of
 * two pad modes. It stores a layout with varied tasks and a macro, starts the game, and compares
 * the places that the overlay draws with those that the pad touches. Then it moves one spot and
 * gives one key another task, and looks at what the app has stored. The order matters, as each
 * step builds on the layout left by the one before.
 */
import { expect, test, vi } from 'vitest';
import { GamepadModel } from '../../src/app/gamepad/gamepad_model';
import { playGame } from '../../src/app/gamepad/play_game';
import { SpUtil } from '../../src/app/kit/sp_util';
import { type GameMapBt, GameMapBtList } from '../../src/app/stored_games/game_map_bt';
import { changeLayoutInUse, layoutInUse } from '../../src/app/stored_games/layouts';
import { newGameMacroConfigure } from '../../src/app/stored_games/rows';
import { SqlDatabaseHelp } from '../../src/app/stored_games/sql_database_help';
import { buttonsOf } from '../../src/app/stored_games/templates';
import { BleDevice } from '../../src/plugins/bluetooth_le/bluetooth_le';
import { connectHost } from '../../src/plugins/channel';
import { Gamepad } from '../accessories/gamepad/gamepad';
import { serveBluetoothLe } from '../phone/bluetooth_le';
import { createPhone } from '../phone/create_phone';
import type { Point } from '../phone/touches';
import { sendChanges, sendKind, spotsOf } from './gamepad_layout';

/**
 * Dynamic imports don't hang on the faked clock, so they are awaited first; then the clock moves
 * on and the promises between the timers get their turn.
 */
const pass = async (time = 1000) => {
  await vi.dynamicImportSettled();
  await vi.advanceTimersByTimeAsync(time);
};

/** How far two places are from each other, in pixels of a small phone. */
const distance = ([x, y]: Point, [left, top]: Point) =>
  Math.hypot(667 * (x - left), 375 * (y - top));

test.each([2, 3])(
  'in mode %i the gamepad touches where its keys are drawn, and moving one leaves the others alone',
  async (mode) => {
    vi.useFakeTimers();
    vi.stubGlobal('devicePixelRatio', 3);
    const phone = createPhone();
    connectHost(phone);
    await SpUtil.getInstance();
    const pad = new Gamepad(undefined, `19:0${mode}`);
    pad.memory.change({ mode });
    vi.spyOn(pad, 'turnTo').mockReturnValue();
    serveBluetoothLe(phone, [pad]);
    const model = new GamepadModel();
    void model.connect(new BleDevice(pad.address));
    await pass(2000);
    expect(model.padMode).toBe(mode);

    // Each mode has a game name of its own, which keeps its stored rows apart from those of the
    // other.
    const game = `game ${mode}`;
    const tasks: Record<string, object> = {
      up_bt: { advanceType: 'type_continuous', continuesClickTimes: 3 },
      down_bt: { advanceType: 'type_null' },
      lb_bt: { advanceType: 'type_tap_release', tapReleaseSourceId: 90 },
    };
    // What sets a second button apart from its original. It takes over the rest, the task
    // included, so the copy of lb_bt is of type_tap_release too.
    const copies: Record<string, object> = {
      lt_bt: { sName: 'lt_bt2', tapReleaseSourceId: 91 },
      lb_bt: { sName: 'lb_bt2', tapRelase: false },
    };
    await changeLayoutInUse(game, 'gamepad', (buttons) =>
      buttons.flatMap((button) => {
        const { sBttype = '' } = button;
        const laid = { ...button, ...tasks[sBttype] };
        const copy = { ...laid, ...copies[sBttype], dDxscale: 0.4, dDyscale: 0.6 };
        return sBttype in copies ? [laid, copy] : [laid];
      }),
    );
    const { gameMacroConfigurePorvider } = await SqlDatabaseHelp.getInstance();
    // The same tap stands in the macro twice. The last count of L3 expects two touches, so equal
    // taps must not be merged.
    const tap = { sBttype: 'l3', sDx: 50, sDy: 50, sWidth: 40 };
    await gameMacroConfigurePorvider.insert({
      ...newGameMacroConfigure({
        parentGameId: game,
        deviceType: 'gamepad',
        btType: 'l3',
        macroBtsId: GameMapBtList.toText([tap, tap]),
        macroBgPath: '',
      }),
      enable: true,
    });
    model.game = game;
    await playGame(model, game);

    const drawn = () =>
      Object.fromEntries(spotsOf(phone.scene.value.gamepadLayout).map((spot) => [spot.name, spot]));
    // Presses each row of the pad that can be pressed and notes the points by key. It unsubscribes
    // straight afterwards, so only touches sent during press() itself count.
    const expectTouches = () => {
      const touches: Record<string, Point[]> = {};
      const touched = pad.touches.subscribe(({ key, ways }) => {
        touches[key] = ways.flatMap(({ points }) => points);
      });
      for (const row of pad.rows()) if ('press' in row) row.press();
      touched.unsubscribe();
      const { Stick, ...spots } = drawn();
      expect(distance(touches['Stick up']?.[0] ?? [9, 9], Stick?.point ?? [0, 0])).toBeLessThan(5);
      for (const [name, { point }] of Object.entries(spots)) {
        // Cuts the number of the spot off but keeps the 3 of a key's name: "LT 2" gives "LT", and
        // "L3 2" gives "L3".
        const [key = ''] = /^\D*[a-zA-Z]3?/.exec(name) ?? [];
        const nearest = Math.min(...(touches[key] ?? []).map((touch) => distance(touch, point)));
        // Comparing pairs makes a failure show the spot's name and its distance in pixels. A key
        // without touches gives Infinity.
        expect([name, nearest < 5 || nearest]).toEqual([name, true]);
      }
      return touches;
    };
    // LT and LB have a second spot from their copies. Down has none, since its task is type_null.
    expect(Object.keys(drawn())).toEqual([
      ...['Stick', 'LT', 'LT 2', 'LB', 'LB 2', 'Up', 'Left', 'Right'],
    ]);
    expect(expectTouches().Up).toHaveLength(5);

    const stored = async () => buttonsOf((await layoutInUse(game, 'gamepad')) ?? ({} as never));
    const before = await stored();
    const { gamepadLayout } = phone.scene.value;
    const to: Point = [0.3, 0.3];
    // Not awaited: the clock stands still until pass() moves it, and by then the change must be
    // stored.
    void sendChanges(phone, gamepadLayout, drawn()['LT 2']?.movedTo(to) ?? gamepadLayout);
    await pass();
    const others = ({ sName }: GameMapBt) => sName !== 'lt_bt2';
    expect((await stored()).filter(others)).toEqual(before.filter(others));
    // A pixel of leeway is needed because movedTo rounds to whole pixels.
    expect(distance(drawn()['LT 2']?.point ?? [0, 0], to)).toBeLessThan(1);
    expect(expectTouches().L3).toHaveLength(2);

    // A look into the app, from where the phone leads back to the game that still runs.
    for (const state of ['resumed', 'paused']) phone.emit('phone/lifecycle', state);
    // Kind 4 goes to the app as a bodily configuration and not as a key mapping, with the
    // sensitivity 5 that is expected below.
    void sendKind(phone, phone.scene.value.gamepadLayout, 'leftList', 4);
    await pass();
    expect(await stored()).toContainEqual(
      expect.objectContaining({ sName: 'left_bt', advanceType: 'type_bodily', sensitivity: 5 }),
    );
  },
);
