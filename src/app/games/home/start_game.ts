import { firstValueFrom, timeout } from 'rxjs';
import { FloatingWindow } from '../../../plugins/floating_window/floating_window';
import { FloatingWindowGamePad } from '../../../plugins/floating_window/floating_window_game_pad';
import { FloatingWindowKeyboard } from '../../../plugins/floating_window/floating_window_keyboard';
import { wheneverItComes } from '../../bluetooth/whenever_it_comes';
import { offerActivation } from '../../gamepad/activation/activator_permission_widget';
import { askForReset } from '../../gamepad/ask_for_reset';
import { gamepadModel } from '../../gamepad/gamepad_model';
import { keyboardModel } from '../../keyboard/keyboard_model';
import { whileLoading } from '../../kit/dialogs/loading_dialog';
import { showErrorToast, showToast } from '../../kit/dialogs/toast';
import { Log } from '../../kit/log';
import { pause } from '../../kit/pause';
import { StorageManager } from '../../kit/storage_manager';
import type { VKDeviceType } from '../../kit/vk_device_type';
import { SendUtil } from '../../mapping/send_util';
import { InitDBData } from '../../stored_games/init_db_data';
import { setUpGame } from '../../stored_games/layouts';
import type { GameListBean } from '../../stored_games/rows';
import { S } from '../../text/s';
import { gameListModel } from '../game_list_model';
import { GameCheckUtils } from './game_check_utils';

/** Milliseconds that a game takes to come to the front, where its keys are laid over it. */
const KEYBOARD_FOLLOWS_AFTER = 2500;
const GAMEPAD_FOLLOWS_AFTER = 3000;

/** Milliseconds that a gamepad may take to tell what it is. */
const PATIENCE = 5000;

const log = (error: unknown) => Log.i('startGame', error);

interface Options {
  /** The game is not in the list yet; the overseas build only adds it. */
  isNew?: boolean;
}

/** Starts a game with the accessory's keys over it, or leads to what keeps it from that. */
export async function startGame(game: GameListBean, device: VKDeviceType, options: Options = {}) {
  let isStarted = false;
  try {
    if (device === 'GAME_PAD' && !(await isGamepadReady())) return;
    if (!(await GameCheckUtils.checkPermission())) return;
    if (options.isNew && StorageManager.appFlavor === 'oversea')
      return await gameListModel().addGameItemToDb(game);
    isStarted = await FloatingWindow.startApp(game.bundleName);
  } catch (error) {
    log(error);
    return showErrorToast(S.error);
  }
  const { type, model, lay, layAgain } = device === 'GAME_PAD' ? gamepad : keyboard;
  model().game = game.bundleName;
  setUpGame(game.bundleName, type)
    .catch(log)
    .then(() => lay(game))
    .catch(log);
  if (!isStarted) return showToast(S.dialogTitleUninstallGame);
  wheneverItComes(model(), () => layAgain(game).catch(log));
}

async function isGamepadReady() {
  const model = gamepadModel();
  if (!model.firmwareVersion && model.isIntroducing)
    await whileLoading(firstValueFrom(model.opened.pipe(timeout(PATIENCE))));
  if (model.firmwareVersion) return StorageManager.supportVkGamePad || offerActivation();
  void askForReset();
  return false;
}

const sendGamepadKeys = ({ bundleName }: GameListBean) =>
  SendUtil.sendKeyMapping(bundleName, 'gamepad');

async function layGamepadKeys(game: GameListBean) {
  await sendGamepadKeys(game);
  await pause(GAMEPAD_FOLLOWS_AFTER);
  if (await FloatingWindowGamePad.showGamePadFloatingWindow())
    await gameListModel().addGameItemToDb(game);
}

/** Answers whether they are shown over the game. */
async function showKeyboardKeys(game: GameListBean) {
  const model = keyboardModel();
  const screen = { ...InitDBData.screen, pixelRatio: devicePixelRatio };
  await model.loadAppConfigureData(game.bundleName, game.appName, screen);
  const configures = JSON.stringify(model.configures);
  return FloatingWindowKeyboard.androidShowKeyboardBar(configures, model.battery);
}

async function layKeyboardKeys(game: GameListBean) {
  await pause(KEYBOARD_FOLLOWS_AFTER);
  if (await showKeyboardKeys(game)) await gameListModel().addGameItemToDb(game);
}

const gamepad = {
  type: 'gamepad',
  model: gamepadModel,
  lay: layGamepadKeys,
  layAgain: sendGamepadKeys,
} as const;
const keyboard = {
  type: 'keyboard',
  model: keyboardModel,
  lay: layKeyboardKeys,
  layAgain: showKeyboardKeys,
} as const;
