import { useState } from 'preact/hooks';
import { showErrorToast } from '../../kit/dialogs/toast';
import { ImageUtil } from '../../kit/image_util';
import { WhiteAppBar } from '../../kit/lists/white_app_bar';
import { Log } from '../../kit/log';
import { push } from '../../kit/navigation/navigation';
import { newGameListBean } from '../../stored_games/rows';
import { S } from '../../text/s';
import { gameListModel } from '../game_list_model';
import styles from './adding.module.css';

const LONGEST = 10;

const log = (message: unknown) => Log.i('AddGameManuallyPage', message);

/** Adds a game by its name alone. */
export default function AddGameManuallyPage() {
  const [gameName, setGameName] = useState('');
  const [isSaving, setSaving] = useState(false);
  const save = async () => {
    log('jump to add game manually');
    setSaving(true);
    try {
      await gameListModel().singleUpdateItem(newGameListBean(gameName));
      void push('addGameResultPage');
    } catch (error) {
      log(error);
      showErrorToast(S.error);
    }
    setSaving(false);
  };
  return (
    <main className={styles.page}>
      <WhiteAppBar title={S.titleAddGameManually} />
      <form
        className={styles.form}
        onSubmit={(event) => {
          event.preventDefault();
          void save();
        }}
      >
        <img src={ImageUtil.loadPng('default_icon')} alt="" />
        <input
          // biome-ignore lint/a11y/noAutofocus: it is all that the page is for
          autoFocus
          maxLength={LONGEST}
          aria-label={S.titleAddGameManually}
          value={gameName}
          onInput={({ currentTarget }) => {
            log(`onChanged ${currentTarget.value}`);
            setGameName(currentTarget.value);
          }}
          onChange={() => log('onEditingComplete :')}
        />
        <p style={{ visibility: gameName.length < LONGEST ? 'hidden' : undefined }}>
          {S.hintInputGameNameLimit}
        </p>
        <button type="submit" disabled={gameName === '' || isSaving}>
          {S.buttonSaveAndAddGame}
        </button>
      </form>
    </main>
  );
}
