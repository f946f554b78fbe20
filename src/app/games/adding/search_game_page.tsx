import { Search, WifiOff } from 'lucide-preact';
import type { ComponentChildren } from 'preact';
import { useCallback, useEffect } from 'preact/hooks';
import { Spinner } from '../../kit/buttons/spinner';
import { useModel } from '../../kit/change_notifier';
import { showErrorToast } from '../../kit/dialogs/toast';
import { ImageUtil } from '../../kit/image_util';
import { TryAgain } from '../../kit/lists/try_again';
import { Log } from '../../kit/log';
import { push, useBackHandler, useClose } from '../../kit/navigation/navigation';
import { S } from '../../text/s';
import { GameIcon } from '../game_icon';
import { gameListModel } from '../game_list_model';
import { pictureOf, type SearchListBean, searchListModel } from '../search_list_model';
import styles from './search_game_page.module.css';

const log = (message: unknown) => Log.i('SearchGamePage', message);

const addByHand = () => {
  log('jump to add game manually');
  void push('addGameManually');
};

/** Finds games by name, and adds them to the list. */
export default function SearchGamePage() {
  const close = useClose();
  const leave = useCallback(() => close('return'), [close]);
  useBackHandler(leave);
  const model = useModel(searchListModel());
  const search = (text: string) => {
    if (text) log(`Search text ${text}`);
    void model.searchGame(text);
  };
  useEffect(() => {
    void gameListModel().load();
    return () => void model.searchGame('');
  }, [model]);

  return (
    <main className={styles.page}>
      <div className={styles.search}>
        <label>
          {model.state === 'searching' ? <Spinner size={18} /> : <Search size={18} />}
          <input
            // biome-ignore lint/a11y/noAutofocus: it is all that the page is for
            autoFocus
            type="search"
            placeholder={S.searchMoreGame}
            aria-label={S.searchMoreGame}
            onInput={({ currentTarget }) => search(currentTarget.value)}
          />
        </label>
        <button type="button" onClick={leave}>
          {S.buttonCancel}
        </button>
      </div>
      <Outcome />
    </main>
  );
}

function Outcome() {
  const model = searchListModel();
  const { state, searchWord, resultList } = model;
  const found = JSON.stringify(resultList);
  log(`itemList :${found} : CURRENT_STATE : ${state} : searchWord: ${searchWord}`);
  if (state === 'trending') return <h1 className={styles.heading}>{S.topGame}</h1>;
  const retry = () => void model.searchGame(searchWord);
  if (state === 'failed') return <TryAgain isNetwork={false} onRetry={retry} />;
  if (state === 'unreachable')
    return (
      <Notice
        picture={<WifiOff size={64} strokeWidth={1.25} />}
        text={S.networkNotConnect}
        button={S.retry}
        onTap={retry}
      >
        <p>{S.networkClickRetry}</p>
      </Notice>
    );
  if (resultList.length > 0) return <Results games={resultList} />;
  if (state === 'searching') return null;
  return (
    <Notice
      picture={<img src={ImageUtil.loadPng('empty_list')} alt="" />}
      text={`${S.hintNotFount}'${searchWord}'`}
      button={S.buttonAddGame}
      onTap={addByHand}
    />
  );
}

interface NoticeProps {
  picture: ComponentChildren;
  text: string;
  children?: ComponentChildren;
  button: string;
  onTap: () => void;
}

const Notice = ({ picture, text, children, button, onTap }: NoticeProps) => (
  <section className={styles.notice} role="status">
    {picture}
    <h1>{text}</h1>
    {children}
    <button type="button" onClick={onTap}>
      {button}
    </button>
  </section>
);

function Results({ games }: { games: SearchListBean[] }) {
  const { gameList } = useModel(gameListModel());
  const listed = new Set(gameList.map(({ bundleName }) => bundleName));
  const add = async (game: SearchListBean) => {
    log(`add game:${game.pkgName}`);
    try {
      log(`addGame ${await searchListModel().addGame(game)}`);
    } catch (error) {
      log(error);
      showErrorToast(S.error);
    }
  };
  return (
    <div className={styles.results}>
      <ul>
        {games.map((game, index) => (
          <li key={index}>
            <GameIcon game={pictureOf(game)} size={48} />
            <strong>{game.appName}</strong>
            <button
              type="button"
              aria-label={`${listed.has(game.pkgName) ? S.buttonAdded : S.buttonAdd} ${game.appName}`}
              data-added={listed.has(game.pkgName)}
              onClick={() => void add(game)}
            >
              {listed.has(game.pkgName) ? S.buttonAdded : S.buttonAdd}
            </button>
          </li>
        ))}
      </ul>
      <p>
        {S.searchAddContent1}
        <button type="button" onClick={addByHand}>
          {S.searchAddContent2}
        </button>
      </p>
    </div>
  );
}
