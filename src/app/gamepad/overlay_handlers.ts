import type { Service } from '../../plugins/channel';
import type { GamePadOverlayCalls } from '../../plugins/floating_window/floating_window_game_pad';
import { bus } from '../kit/event_bus';
import { Log } from '../kit/log';
import { pause } from '../kit/pause';
import { SqlDatabaseHelp } from '../stored_games/sql_database_help';
import { type GamepadKeyEntity, KeyType } from './gamepad_key_entity';
import { linkOf } from './gamepad_link';
import type { GamepadModel } from './gamepad_model';

/** Milliseconds from one key to the next. */
const KEY_PAUSE = 100;
/** Milliseconds that the gamepad needs before it is written to outside its keys. */
const WRITE_PAUSE = 30;

/** The lists of the overlay's mapping, in the order in which the gamepad gets them. */
const keyLists = [
  'leftList',
  'rightList',
  'topList',
  'downList',
  'ltList',
  'lbList',
  'l3List',
  'extLList',
  'extRList',
] as const;
type KeyMapping = Partial<Record<(typeof keyLists)[number], GamepadKeyEntity[] | null>>;

interface BodilyConfigs {
  bodilyConfigs?: {
    /** The key turns the view. */
    isEnable: boolean;
    isDirectionEnable: boolean;
    keyCode?: number;
    sensitivity?: number;
  }[];
}

/** What the gamepad's overlay may ask of the app. */
export function overlayHandlers(model: GamepadModel): Service<GamePadOverlayCalls> {
  const link = linkOf(model);
  return {
    updateGamePadMapping({ configures }) {
      writeMapping(model, configures).catch((error) => Log.i('updateGamePadMapping', error));
      return true;
    },
    updateRockerMapping({ x, y, r }) {
      check(x, y, r);
      void model.writeJoystick(x, y, r);
      return true;
    },
    updateBodilyConfig({ bodilyConfigs }) {
      writeBodilyConfigs(model, bodilyConfigs);
      return true;
    },
    updateRotation({ rotation }) {
      check(rotation);
      void model.writeGamePadDirection(rotation);
      return true;
    },
    gamePadMapperSave() {
      void model.save();
      return true;
    },
    gamepadPixels({ heightPixels: height, widthPixels: width }) {
      check(height, width);
      void model.writeScreenPixels(width, height, width, height);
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

function check(...numbers: unknown[]) {
  if (!numbers.every(Number.isInteger)) throw new TypeError(`No whole numbers: ${numbers}`);
}

async function writeMapping(model: GamepadModel, configures: string) {
  const mapping: KeyMapping = JSON.parse(configures);
  for (const list of keyLists) {
    const actions = mapping[list];
    if (!actions?.length) continue;
    await model.writeGamepadKey(actions);
    await pause(KEY_PAUSE);
  }
}

function writeBodilyConfigs(model: GamepadModel, text: string) {
  const { bodilyConfigs = [] }: BodilyConfigs = JSON.parse(text);
  for (const { isEnable, isDirectionEnable, keyCode, sensitivity } of bodilyConfigs) {
    if (typeof isEnable !== 'boolean' || typeof isDirectionEnable !== 'boolean')
      throw new TypeError('A switch is missing');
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
