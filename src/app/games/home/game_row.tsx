import { BasicDialogWidget, DialogButtons } from '../../kit/dialogs/basic_dialog_widget';
import { showErrorToast } from '../../kit/dialogs/toast';
import { SwipeRow } from '../../kit/lists/swipe_row';
import { Log } from '../../kit/log';
import { push, showSheet, useClose } from '../../kit/navigation/navigation';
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

export function GameRow({ game, kind, index }: GameRowProps) {
  const isGamepad = kind === 'GAME_PAD';
  const { appName, bundleName } = game;
  const hasKeys = isGamepad ? game.hasGamePadConfigures : game.hasKeyboardConfigures;
  const openKeys = async () => {
    const { landHeight, landWidth } = InitDBData;
    const device = isGamepad ? 'gamepad' : 'keyboard';
    await push('devicePreview', landHeight, landWidth, bundleName, device);
    await gameListModel().load(); // the game may have got its keys there
  };
  const askToDelete = () => {
    Log.i('DeviceHomePage', `onDeleteItem: ${index}`);
    showSheet(<DeleteDialog game={game} />);
  };
  return (
    <li>
      <SwipeRow onDelete={askToDelete}>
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

function DeleteDialog({ game }: { game: ListedGame }) {
  const close = useClose();
  const remove = () => {
    close();
    gameListModel()
      .deleteSingleItem(game)
      .catch((error) => {
        Log.i('GameListModel', error);
        showErrorToast(S.error);
      });
  };
  return (
    <BasicDialogWidget
      title={format(S.dialogTitleDeleteGame, game.appName)}
      content={S.dialogSummaryDeleteGame}
      buttons={
        <DialogButtons
          cancel={{ label: S.buttonCancel, onTap: () => close() }}
          confirm={{ label: S.dialogContentDeleteKeymapFinishButton, onTap: remove }}
        />
      }
    />
  );
}
