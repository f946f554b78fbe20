/*
 * Shows a sheet of the phone's apps that can be started as new games. Mounting the sheet asks the
 * shared game list model to load them; the local state tracks that request alone, while the apps
 * themselves are read from the model. A tap on an app closes the sheet and starts the game with
 * the kind that showAddGame was given, and the header button leads to the search page instead.
 */
import { Search } from 'lucide-preact';
import { useEffect, useState } from 'preact/hooks';
import { Spinner } from '../../kit/buttons/spinner';
import { useModel } from '../../kit/change_notifier';
import { TryAgain } from '../../kit/lists/try_again';
import { Log } from '../../kit/log';
import { push, showSheet, useClose } from '../../kit/navigation/navigation';
import type { VKDeviceType } from '../../kit/vk_device_type';
import { S } from '../../text/s';
import { GameIcon } from '../game_icon';
import { gameListModel } from '../game_list_model';
import styles from './add_game_sheet.module.css';
import { startGame } from './start_game';

export const showAddGame = (kind: VKDeviceType) => showSheet(<AddGameSheet kind={kind} />);

/** The phone's games that are not in the list yet. Those that are started join it. */
function AddGameSheet({ kind }: { kind: VKDeviceType }) {
  const close = useClose();
  const { otherAppList } = useModel(gameListModel());
  const [state, setState] = useState<'loading' | 'loaded' | 'failed'>('loading');
  // True while the list's scrollTop is above 0, so 12 gives true and a return to 0 gives false; it
  // feeds data-scrolled and nothing else.
  const [isScrolled, setScrolled] = useState(false);
  // Serves both the first load and the retry. Going back to 'loading' first takes away the failure
  // notice while the new request runs.
  const load = () => {
    setState('loading');
    gameListModel()
      .loadOtherApps()
      .then(
        () => setState('loaded'),
        (error) => {
          Log.i('AddGameSheet', error);
          setState('failed');
        },
      );
  };
  // The empty dependency list keeps this to one run per mount, although load is a new function on
  // each render.
  useEffect(load, []);
  const search = () => {
    close();
    void push('search_game');
  };

  return (
    <section className={styles.panel}>
      <header>
        <h2>{S.addGame}</h2>
        <button type="button" aria-label={S.searchMoreGame} onClick={search}>
          <Search size={22} />
        </button>
      </header>
      <p>{S.addGameSummary}</p>
      {state === 'loading' && <Spinner />}
      {state === 'failed' && <TryAgain isNetwork={false} onRetry={load} />}
      {state === 'loaded' && otherAppList.length === 0 && <p>{S.hintNotFount}</p>}
      {state === 'loaded' && (
        <ul
          className={styles.apps}
          data-scrolled={isScrolled}
          onScroll={({ currentTarget }) => setScrolled(currentTarget.scrollTop > 0)}
        >
          {otherAppList.map((game) => (
            <li key={game.bundleName}>
              <button
                type="button"
                onClick={() => {
                  close();
                  // isNew sets this start apart from the one in GameRow, which passes no options.
                  void startGame(game, kind, { isNew: true });
                }}
              >
                <GameIcon game={game} size={50} />
                <span>{game.appName}</span>
              </button>
            </li>
          ))}
        </ul>
      )}
    </section>
  );
}
