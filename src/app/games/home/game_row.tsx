/*
 * Draws one game of the list with its three actions: a tap on the game opens the preview of its
 * keys, the start button starts it, and a swipe deletes it after a question. The kind decides
 * which of the game's two key flags counts and which device name the preview gets. Changes go
 * through the shared game list model, so the row keeps no state.
 */
import { ask } from '../../kit/dialogs/ask';
import { showErrorToast } from '../../kit/dialogs/toast';
import { SwipeRow } from '../../kit/lists/swipe_row';
import { Log } from '../../kit/log';
import { push } from '../../kit/navigation/navigation';
import type { VKDeviceType } from '../../kit/vk_device_type';
import { InitDBData } from '../../stored_games/init_db_data';
import { format } from '../../text/format';
import { S } from '../../text/s';
import { GameIcon } from '../game_icon';
import { gameListModel, type ListedGame } from '../game_list_model';
import styles from './game_row.module.css';
import { startGame } from './start_game';

interface GameRowProps {
  game: ListedGame;
  kind: VKDeviceType;
  /** In the list. */
  index: number;
}

/**
 * The first row alone carries the 'start' guide mark: index 0 gets it, index 1 gets undefined and
 * so no attribute. In an empty list the notice picture has the mark instead.
 */
export function GameRow({ game, kind, index }: GameRowProps) {
  const isGamepad = kind === 'GAME_PAD';
  const { appName, bundleName } = game;
  // Judged per accessory: a game with gamepad keys alone still reads as not configured on the
  // keyboard's page.
  const hasKeys = isGamepad ? game.hasGamePadConfigures : game.hasKeyboardConfigures;
  const openKeys = async () => {
    const { landHeight, landWidth } = InitDBData;
    const device = isGamepad ? 'gamepad' : 'keyboard';
    // The arguments go by position, height before width, and the device is a lower-case name
    // instead of the kind.
    await push('devicePreview', landHeight, landWidth, bundleName, device);
    await gameListModel().load(); // the game may have got its keys there
  };
  const remove = async () => {
    Log.i('DeviceHomePage', `onDeleteItem: ${index}`);
    const isSure = await ask({
      // A function, because the game's name has to be put into the text; the other entries are
      // plain message keys.
      title: () => format(S.dialogTitleDeleteGame, appName),
      content: 'dialogSummaryDeleteGame',
      no: 'buttonCancel',
      yes: 'dialogContentDeleteKeymapFinishButton',
    });
    if (!isSure) return;
    try {
      // The game is passed, not its index, so the deletion does not depend on a position that may
      // shift while the question is open.
      await gameListModel().deleteSingleItem(game);
    } catch (error) {
      Log.i('GameListModel', error);
      showErrorToast(S.error);
    }
  };
  return (
    <li>
      <SwipeRow onDelete={remove}>
        <div className={styles.row}>
          <button type="button" className={styles.game} onClick={() => void openKeys()}>
            <GameIcon game={game} size={55} />
            <span>
              <strong>{appName}</strong>
              {!hasKeys && <small>{S.notConfigured}</small>}
            </span>
          </button>
          <button
            type="button"
            className={styles.start}
            data-guide={index === 0 ? 'start' : undefined}
            aria-label={`${S.startGame} ${appName}`}
            onClick={() => void startGame(game, kind)}
          >
            <span>{S.startGame}</span>
          </button>
        </div>
      </SwipeRow>
    </li>
  );
}
