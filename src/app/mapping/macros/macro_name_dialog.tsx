import { useState } from 'preact/hooks';
import { BasicDialogWidget, DialogButtons } from '../../kit/dialogs/basic_dialog_widget';
import { showErrorToast, showToast } from '../../kit/dialogs/toast';
import { Log } from '../../kit/log';
import { showSheet, useClose } from '../../kit/navigation/navigation';
import type { GameMacroConfigure } from '../../stored_games/rows';
import { SqlDatabaseHelp } from '../../stored_games/sql_database_help';
import { MACRO_TEMPLATE } from '../../stored_games/templates';
import { S } from '../../text/s';
import styles from './macro_pages.module.css';

/** Asks for the name of a new macro. Answers none if the user has thought better of it. */
export const askMacroName = (macro: GameMacroConfigure) =>
  showSheet<string>(<MacroNameDialog macro={macro} />).closed;

function MacroNameDialog({ macro }: { macro: GameMacroConfigure }) {
  const close = useClose<string>();
  const [text, setText] = useState('');
  const name = text.trim();

  async function save() {
    try {
      if (await isTaken(macro, name)) showToast(S.macroNameDuplicate, { at: 'top' });
      else close(name);
    } catch (error) {
      Log.i('MacroNameDialog', error);
      showErrorToast(S.retry);
    }
  }
  return (
    <BasicDialogWidget
      title={S.newCreateMarco}
      editWidget={
        <form
          onSubmit={(event) => {
            event.preventDefault();
            if (name) void save();
          }}
        >
          <input
            className={styles.name}
            // biome-ignore lint/a11y/noAutofocus: it is all that the dialog is for
            autoFocus
            enterKeyHint="done"
            placeholder={S.marcoEditLength}
            aria-label={S.newCreateMarco}
            value={text}
            onInput={({ currentTarget }) => setText(currentTarget.value)}
          />
        </form>
      }
      buttons={
        <DialogButtons
          cancel={{ label: S.buttonCancel, onTap: () => close() }}
          confirm={{ label: S.advanceDialogSave, onTap: () => void save(), disable: !name }}
        />
      }
    />
  );
}

/** Names tell a game's macros apart; one belongs to the keys among which a new macro's is chosen. */
async function isTaken({ parentGameId, deviceType }: GameMacroConfigure, name: string) {
  const { gameMacroConfigurePorvider } = await SqlDatabaseHelp.getInstance();
  const macros = await gameMacroConfigurePorvider.selectGameConfigure(parentGameId, deviceType);
  return name === MACRO_TEMPLATE || !!macros?.some(({ macroName }) => macroName === name);
}
