import { ChevronDown, RotateCcw } from 'lucide-preact';
import { useModel } from '../../app/kit/change_notifier';
import { showErrorToast } from '../../app/kit/dialogs/toast';
import { S } from '../../app/text/partner_s';
import { showBottomSelectAlert } from '../kit/bottom_select_alert';
import { ChangeTimeDialog } from '../kit/change_time_dialog';
import { ConfigBackground, PadPage } from '../kit/pad_page';
import type { Store } from '../lists/profile_list';
import { SaveButton } from '../lists/save_button';
import type { Pad } from '../pad/pad';
import { usePad } from '../pad/use_pad';
import type { MacroEntry } from '../server/profile_entries';
import styles from './config_macro_widget.module.css';
import type { MacroDraft } from './macro_draft';
import { MacroEditRow } from './macro_edit_row';

const modes = () => [S.long_press, S.tap, S.long_press_to_cycle, S.tap_to_cycle];
const repeats = (mode: number) => mode > 1;

/** Pads of the first protocols have no mode 1. */
const LAST_WITHOUT_TAP = 38;
const modeFor = ({ zkmVersion }: Pad, mode: number) =>
  zkmVersion <= LAST_WITHOUT_TAP && (mode === 1 || mode === 2) ? mode + 1 : mode;

export interface MacroEditorProps {
  draft: MacroDraft;
  store: Store<MacroEntry>;
}

/** The steps of a macro, and how its key runs them. */
export default function ConfigMacroWidget({ draft, store }: MacroEditorProps) {
  const pad = usePad();
  const { macro, rows } = useModel(draft);
  const { id, macroName, runKeyName, isRepeat, repeatTime } = macro;

  const save = (name: string) => store({ ...draft.whole, macroName: name || macroName });
  const changeRepeatTime = async () => {
    if (!repeats(isRepeat)) return showErrorToast(S.noIntervalInThisMode);
    const question = { title: () => runKeyName, label: () => 'ms', defaultValue: repeatTime };
    const answer = await ChangeTimeDialog.askNumber(question);
    if (answer) draft.set({ repeatTime: answer.value });
  };
  const changeMode = async () => {
    const title = () => S.triggerType;
    const mode = await showBottomSelectAlert({ title, items: modes, selected: isRepeat });
    if (mode !== undefined) draft.set({ isRepeat: modeFor(pad, mode) });
  };

  return (
    <PadPage title={S.prismo_newconfig_macro} actions={<SaveButton isNew={id < 0} onSave={save} />}>
      <ConfigBackground className={styles.start}>
        <strong>{runKeyName}</strong>
        <button type="button" aria-disabled={!repeats(isRepeat)} onClick={changeRepeatTime}>
          {repeatTime} ms
        </button>
        <button type="button" onClick={changeMode}>
          {modes()[isRepeat]}
          <ChevronDown size={16} />
        </button>
      </ConfigBackground>
      <ConfigBackground>
        <header className={styles.head}>
          <button type="button" aria-label={S.reset} onClick={() => draft.clear()}>
            <RotateCcw size={20} />
          </button>
          <span>{S.prismo_newconfig_macro_key}</span>
          <span>{S.prismo_newconfig_macro_duration}</span>
          <span>{S.prismo_newconfig_macro_interval}</span>
        </header>
        <ol className={styles.rows}>
          {rows.map((row, at) => (
            <MacroEditRow key={at} draft={draft} row={row} at={at} />
          ))}
        </ol>
      </ConfigBackground>
    </PadPage>
  );
}
