import { Clock, Minus, Plus } from 'lucide-preact';
import { useEffect, useRef, useState } from 'preact/hooks';
import { useModel } from '../../kit/change_notifier';
import { showErrorToast, showToast } from '../../kit/dialogs/toast';
import { Log } from '../../kit/log';
import { useBackHandler, useClose } from '../../kit/navigation/navigation';
import { keepRunning } from '../../kit/newer_build';
import type { GameMacroConfigure } from '../../stored_games/rows';
import { usableButtons } from '../../stored_games/usable_buttons';
import { S } from '../../text/s';
import { MappingCanvas } from '../canvas/mapping_canvas';
import { GameMacroViewModel } from './game_macro_view_model';
import { MacroBar, SaveButton } from './macro_bar';
import { askMacroName } from './macro_name_dialog';
import styles from './macro_pages.module.css';
import { describeDelay, selectDelayTime } from './marco_select_delay_dialog';

/** Where the taps of a macro are laid over the game. Closes with "success" when it is stored. */
export default function DeviceMacroConfigureEdit({ macro }: { macro: GameMacroConfigure }) {
  const model = useModel(useState(() => new GameMacroViewModel(macro))[0]);
  const close = useClose<'success'>();
  // Else a tap that is dragged from the left edge would take the page along, and all taps with it.
  useBackHandler(useRef(() => close()).current);
  useEffect(keepRunning, []);
  const [isSaving, setSaving] = useState(false);
  const { deviceType, official } = macro;

  async function save() {
    if (model.tapCount <= 1) return showToast(S.macroNumWarning);
    if (official) return;
    const name = macro.macroName || (await askMacroName(macro));
    if (!name) return;
    setSaving(true);
    try {
      await model.save(name);
      close('success');
    } catch (error) {
      Log.i('DeviceMacroConfigureEdit', error);
      showErrorToast(S.retry);
      setSaving(false);
    }
  }

  async function selectDelay() {
    const delay = await selectDelayTime(model.delayTime, deviceType);
    if (delay !== undefined) model.setDelayTime(delay);
  }

  return (
    <main className={styles.page}>
      <MappingCanvas
        background={macro.macroBgPath}
        buttons={usableButtons(macro.parentGameId, model.gameMapBtList)}
        {...(!official && { onMoved: (tap, box) => model.move(tap, box) })}
      />
      <MacroBar title={S.createMacroTitle2}>
        <fieldset aria-label={S.createMacroCount}>
          {S.createMacroCount}
          <button type="button" aria-label="-" onClick={() => model.remove()}>
            <Minus size={18} />
          </button>
          <output>{model.tapCount}</output>
          <button type="button" aria-label="+" onClick={() => model.add()}>
            <Plus size={18} />
          </button>
        </fieldset>
        <button type="button" onClick={() => void selectDelay()}>
          <span>
            {S.createMacroInterval}
            <b>{describeDelay(model.delayTime, deviceType)}</b>
            <Clock size={14} />
          </span>
        </button>
        <SaveButton disabled={isSaving} onTap={() => void save()} />
      </MacroBar>
    </main>
  );
}
