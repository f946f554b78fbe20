import type { Service } from '../../plugins/channel';
import type { GamePadOverlayCalls } from '../../plugins/floating_window/floating_window_game_pad';
import { bus } from '../kit/event_bus';
import { Log } from '../kit/log';
import { pause } from '../kit/pause';
import { SpUtil } from '../kit/sp_util';
import type { Size } from '../stored_games/button_places';
import { type GameMapBt, GameMapBtList } from '../stored_games/game_map_bt';
import { InitDBData } from '../stored_games/init_db_data';
import { keysInUse } from '../stored_games/keys_in_use';
import { changeLayoutInUse } from '../stored_games/layouts';
import { horizontalKey } from '../stored_games/sp_key';
import { SqlDatabaseHelp } from '../stored_games/sql_database_help';
import { type GamepadKeyEntity, KeyType } from './gamepad_key_entity';
import { sendKeys } from './gamepad_keys';
import { linkOf } from './gamepad_link';
import type { GamepadModel } from './gamepad_model';
import {
  type BodilyConfig,
  type KeyMapping,
  layKeys,
  layStick,
  listNames,
  scaleOf,
  turnView,
} from './overlay_layout';
import { playGame } from './play_game';

/** Milliseconds from one key to the next. */
const KEY_PAUSE = 100;
/** Milliseconds that the gamepad needs before it is written to outside its keys. */
const WRITE_PAUSE = 30;

const SCREEN = 'gamepad_screen';

const log = (error: unknown) => Log.i('OverlayHandlers', error);

/** What the gamepad's overlay may ask of the app. */
export function overlayHandlers(model: GamepadModel): Service<GamePadOverlayCalls> {
  const link = linkOf(model);
  /** What is drawn over a game but couldn't be stored, and the stored layout that it was made from. */
  let drawn: { from: string; buttons: GameMapBt[] } | undefined;

  /**
   * Changes the layout of the game that runs. Where none is known or can be read, only the gamepad
   * is told, in pixels of the screen that it knows. `lay` answers true when something can't lie where
   * the overlay has it.
   */
  async function change(
    lay: (buttons: GameMapBt[], screen: Size) => unknown,
    tell: (scale: number) => unknown,
  ) {
    const { game } = model;
    let isPushed = false;
    const layOn = (stored: GameMapBt[]) => {
      const from = `${game} ${GameMapBtList.toText(stored)}`;
      const buttons = drawn?.from === from ? drawn.buttons : stored;
      isPushed = lay(buttons, overlayScreen()) === true;
      drawn = { from, buttons };
      return buttons;
    };
    try {
      if (!game) return void (await tell(1));
      const isStored = await changeLayoutInUse(game, 'gamepad', layOn).then(() => true, log);
      if (isStored) {
        drawn = undefined;
        // A key that can't lie where it was moved to is drawn where it lies.
        return await playGame(model, game, { isTold: !isPushed });
      }
      // The gamepad plays what is drawn all the same.
      const keys = await keysInUse(game, 'gamepad').catch(log);
      if (keys) sendKeys(model, game, { ...keys, buttons: layOn(keys.buttons) });
      else await tell(scaleOf(overlayScreen()));
    } catch (error) {
      log(error);
    }
  }

  return {
    updateGamePadMapping({ configures }) {
      void change(
        (buttons, screen) => layKeys(buttons, JSON.parse(configures), screen),
        (scale) => writeMapping(model, JSON.parse(configures, scaled(scale))),
      );
      return true;
    },
    updateRockerMapping(stick) {
      const { x, y, r } = stick;
      check(x, y, r);
      void change(
        (buttons, screen) => layStick(buttons, stick, screen),
        (scale) => model.writeJoystick(x * scale, y * scale, r * scale),
      );
      return true;
    },
    updateBodilyConfig({ bodilyConfigs }) {
      const configs = bodilyConfigsIn(bodilyConfigs);
      void change(
        (buttons) => turnView(buttons, configs),
        () => writeBodilyConfigs(model, configs),
      );
      return true;
    },
    updateRotation({ rotation }) {
      check(rotation);
      const { game } = model;
      // Only 0 and 1 tell whether the game is played horizontally.
      if (!game || rotation > 1) void model.writeGamePadDirection(rotation);
      else {
        void SpUtil.putBool(horizontalKey(game), rotation === 1);
        playGame(model, game, { isTold: true }).catch(log);
      }
      return true;
    },
    gamePadMapperSave() {
      void model.save();
      return true;
    },
    gamepadPixels({ heightPixels: height, widthPixels: width }) {
      check(height, width);
      void SpUtil.putStringList(SCREEN, [`${width}`, `${height}`]);
      if (!model.game) void model.writeScreenPixels(width, height, width, height);
      return true;
    },
    async isGame({ packageName }) {
      const { gameListHelp } = await SqlDatabaseHelp.getInstance();
      return !!(await gameListHelp.queryGameByBundleName(packageName));
    },
    gotoGamePadGuidePage() {
      bus.emit('gotoGamePadGuidePage');
      return true;
    },
    enableGattMode(on) {
      if (typeof on !== 'boolean') throw new TypeError(`enableGattMode takes no ${on}`);
      void pause(WRITE_PAUSE).then(() => link.writeGattMode(on));
      return true;
    },
    getFunctionKeyFromGamePad: () => link.readFunctionKey(),
    getDefaultFunctionKeyFromGamePad: () => link.readDefaultFunctionKey(),
    sendFunctionKeyForPubgTencent(bytes) {
      check(...bytes);
      void pause(WRITE_PAUSE).then(() => link.writeFunctionKey(bytes));
      return true;
    },
  };
}

/** In whose pixels the overlay tells places. It may have said so before the app's page started anew. */
function overlayScreen(): Size {
  const [width, height] = SpUtil.getStringList(SCREEN, []).map(Number);
  return width && height ? { width, height } : InitDBData.screen;
}

function check(...numbers: unknown[]) {
  if (!numbers.every(Number.isInteger)) throw new TypeError(`No whole numbers: ${numbers}`);
}

/** Reads places, whose names end in X or Y, in other pixels. */
const scaled = (scale: number) => (field: string, value: unknown) =>
  typeof value === 'number' && /[XY]$/.test(field) ? value * scale : value;

async function writeMapping(model: GamepadModel, mapping: KeyMapping) {
  for (const list of listNames) {
    const actions = mapping[list];
    if (!actions?.length) continue;
    await model.writeGamepadKey(actions);
    await pause(KEY_PAUSE);
  }
}

function bodilyConfigsIn(text: string) {
  const { bodilyConfigs }: { bodilyConfigs?: BodilyConfig[] | null } = JSON.parse(text);
  const configs = bodilyConfigs ?? [];
  for (const { isEnable, isDirectionEnable } of configs)
    if (typeof isEnable !== 'boolean' || typeof isDirectionEnable !== 'boolean')
      throw new TypeError('A switch is missing');
  return configs;
}

function writeBodilyConfigs(model: GamepadModel, configs: BodilyConfig[]) {
  for (const { isEnable, isDirectionEnable, keyCode, sensitivity } of configs) {
    const action: GamepadKeyEntity = {
      keyX: 0,
      keyY: 0,
      keyType: isEnable ? KeyType.motion : KeyType.tap,
      keySequence: keyCode,
      bodilyDirection: isDirectionEnable ? 'true' : 'false',
      bodilySensitivity: sensitivity,
    };
    void model.writeGamepadKey([action]);
  }
}
