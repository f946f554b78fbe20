import { ArrowLeft } from 'lucide-preact';
import { useCallback, useEffect, useState } from 'preact/hooks';
import { useModel } from '../../kit/change_notifier';
import { TryAgain } from '../../kit/lists/try_again';
import { Log } from '../../kit/log';
import { push, useBackHandler, useClose } from '../../kit/navigation/navigation';
import { useResumed } from '../../kit/use_resumed';
import { InitDBData } from '../../stored_games/init_db_data';
import { isTopGame } from '../../stored_games/is_top_game';
import { setUpGame } from '../../stored_games/layouts';
import type { GameListBean, MappedDevice } from '../../stored_games/rows';
import { SqlDatabaseHelp } from '../../stored_games/sql_database_help';
import { S } from '../../text/s';
import { MappingCanvas } from '../canvas/mapping_canvas';
import { GameMappingViewModel } from '../game_mapping_view_model';
import { SendUtil } from '../send_util';
import styles from './device_preview_page.module.css';
import { startPreviewed } from './start_previewed';

const TAG = 'device_preview';

interface PreviewProps {
  gameId: string;
  deviceType: MappedDevice;
}

/** A game's layout, and the ways to its editor and, for some, into the game. */
export default function DevicePreviewPage({ gameId, deviceType }: PreviewProps) {
  const [game, setGame] = useState<GameListBean>();
  const [model, setModel] = useState<GameMappingViewModel>();
  const [hasFailed, setFailed] = useState(false);
  const close = useClose<'preview'>();
  const exit = useCallback(() => close('preview'), [close]);
  useBackHandler(exit);

  const load = useCallback(async () => {
    setFailed(false);
    try {
      const { gameListHelp } = await SqlDatabaseHelp.getInstance();
      setGame((await gameListHelp.queryGameByBundleName(gameId))?.[0]);
      await setUpGame(gameId, deviceType);
      setModel(new GameMappingViewModel(gameId, deviceType));
    } catch (error) {
      Log.i(TAG, error);
      setFailed(true);
    }
  }, [gameId, deviceType]);
  useEffect(() => void load(), [load]);
  useResumed(() => void model?.loadData()); // its keys may have been moved over the game

  const { landHeight, landWidth } = InitDBData;

  const openGuide = () =>
    deviceType === 'gamepad'
      ? push('raiders', 'GAME_PAD', S.gamepadRaiders)
      : push('raiders', 'KEYBOARD', S.keyboardMouseRaiders);

  async function configure() {
    Log.i(TAG, `context.size: ${landWidth} × ${landHeight}`);
    const result = await push('deviceConfigure', landHeight, landWidth, gameId, deviceType);
    Log.i(TAG, `result: ${result}`);
    if (result !== 'seven') return;
    await model?.loadData();
    // It was told what isn't stored, too.
    if (deviceType === 'gamepad') await SendUtil.playStored(gameId);
  }

  return (
    <main className={styles.page}>
      <header>
        <button type="button" className={styles.back} aria-label={S.goBack} onClick={exit}>
          <ArrowLeft size={22} />
        </button>
        <h1>
          <span>{game?.appName}</span>
          <span>{S.previewTitle}</span>
        </h1>
        <button type="button" className={styles.tutorial} onClick={() => void openGuide()}>
          {S.tapTutorial}
        </button>
      </header>
      <div className={styles.canvas} style={{ aspectRatio: landWidth / landHeight }}>
        {hasFailed && <TryAgain isNetwork={false} onRetry={() => void load()} />}
        {model && <Preview model={model} />}
      </div>
      <footer>
        <p>{S.previewRemind}</p>
        {isTopGame(gameId) && (
          <button
            type="button"
            className={styles.start}
            onClick={() => game && void startPreviewed(game, deviceType)}
          >
            {S.startGame}
          </button>
        )}
        <button type="button" disabled={!model} onClick={() => void configure()}>
          {S.previewBtConfigure}
        </button>
      </footer>
    </main>
  );
}

function Preview({ model }: { model: GameMappingViewModel }) {
  const { background, gameMpBtList } = useModel(model);
  return <MappingCanvas background={background} buttons={gameMpBtList} />;
}
