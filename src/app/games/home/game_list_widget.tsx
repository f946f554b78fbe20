/*
 * Shows the shared game list with the buttons for more games below it, and loads it on mount and
 * again on resume. GameListWidget subscribes to the model, and Games reads the same model to
 * choose between spinner, retry, empty notice and rows. Once a load has succeeded, the parent is
 * told through onShown.
 */
import { useEffect } from 'preact/hooks';
import { Spinner } from '../../kit/buttons/spinner';
import { useModel } from '../../kit/change_notifier';
import { ImageUtil } from '../../kit/image_util';
import { LongList } from '../../kit/lists/long_list';
import { TryAgain } from '../../kit/lists/try_again';
import { Log } from '../../kit/log';
import { useResumed } from '../../kit/use_resumed';
import type { VKDeviceType } from '../../kit/vk_device_type';
import { S } from '../../text/s';
import { gameListModel } from '../game_list_model';
import { EntranceView } from './entrance_view';
import styles from './game_list_widget.module.css';
import { GameRow } from './game_row';

interface GameListProps {
  kind: VKDeviceType;
  /** Runs when the list, or its absence, is first seen. */
  onShown: () => void;
}

/** The games that are played with the accessory, and the ways to more of them. */
export function GameListWidget({ kind, onShown }: GameListProps) {
  const model = useModel(gameListModel());
  const { isLoadAppDone, hasFailed } = model;
  // The void keeps the promise from being returned, since an effect may return only a cleanup
  // function.
  useEffect(() => void model.load(), [model]);
  useResumed(() => {
    Log.i('DeviceHomePage', 'didChangeAppLifecycleState resume refreshData');
    void model.load(); // keys may have been laid over a game
  });
  // Runs after the render is in the page, so the elements marked with data-guide exist by then. An
  // empty list counts as shown, a failed load does not; a retry that clears hasFailed gets here
  // through the dependencies.
  useEffect(() => {
    if (isLoadAppDone && !hasFailed) onShown();
  }, [isLoadAppDone, hasFailed, onShown]);

  return (
    <section className={styles.games}>
      <Games kind={kind} />
      <footer>
        <div data-guide="entrance">
          <EntranceView kind={kind} />
        </div>
      </footer>
    </section>
  );
}

function Games({ kind }: { kind: VKDeviceType }) {
  // Read without a subscription of its own: Games renders again because GameListWidget does.
  const model = gameListModel();
  const { gameList, isLoadAppDone, hasFailed } = model;
  Log.i('DeviceHomePage', `count: ${gameList.length}, ${Date.now()}`);
  // The order of these checks matters. The list may be empty simply because loading is not done or
  // has failed, so its length is looked at last.
  if (!isLoadAppDone)
    return (
      <div className={styles.notice}>
        <Spinner size={36} />
      </div>
    );
  if (hasFailed) return <TryAgain isNetwork={false} onRetry={() => void model.load()} />;
  if (gameList.length === 0)
    return (
      <div className={styles.notice}>
        <img src={ImageUtil.loadPng('empty_list')} alt="" data-guide="start" />
        <p>{S.gameListEmptyTip}</p>
      </div>
    );
  return (
    <>
      <header>
        <h2>{S.gameList}</h2>
        <p>{S.gameListDsc}</p>
      </header>
      <LongList length={gameList.length} rowHeight="72px">
        {(index) => {
          // An index without a game gives undefined, and then no row is drawn.
          const game = gameList[index];
          return game && <GameRow key={game.id} game={game} kind={kind} index={index} />;
        }}
      </LongList>
    </>
  );
}
