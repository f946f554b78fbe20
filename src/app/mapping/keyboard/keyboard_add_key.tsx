import { useState } from 'preact/hooks';
import { BasicDialogWidget, DialogButtons } from '../../kit/dialogs/basic_dialog_widget';
import { showErrorToast } from '../../kit/dialogs/toast';
import { Log } from '../../kit/log';
import { useClose } from '../../kit/navigation/navigation';
import { ProviderWidget } from '../../kit/provider_widget';
import { S } from '../../text/s';
import type { GameMappingViewModel } from '../game_mapping_view_model';
import { KeyboardInputWidget } from './keyboard_input';
import styles from './keyboard_input.module.css';
import { KeyboardInputModel } from './keyboard_input_model';
import { usePressedKeys } from './use_pressed_keys';

/** Adds pressed keys to a game's layout. Its sheet closes with "add" when that has been done. */
export const KeyboardAddKeyWidget = ({ layout }: { layout: GameMappingViewModel }) => (
  <ProviderWidget create={() => new KeyboardInputModel(layout)}>
    {(model) => <AddKeySheet model={model} />}
  </ProviderWidget>
);

function AddKeySheet({ model }: { model: KeyboardInputModel }) {
  const close = useClose<'add'>();
  const [isSaving, setSaving] = useState(false);
  usePressedKeys((keyCode) => model.add(keyCode));

  const save = async () => {
    setSaving(true);
    try {
      await model.save();
      close('add');
    } catch (error) {
      Log.i('KeyboardAddKeyWidget', error);
      showErrorToast(S.retry);
    } finally {
      setSaving(false);
    }
  };
  return (
    <BasicDialogWidget
      backgroundColor="#000000cc"
      color="white"
      content={
        <>
          <p className={styles.title}>{S.keyboardInputKeyTitle}</p>
          <KeyboardInputWidget model={model} />
        </>
      }
      summary={
        <p className={styles.tip} role="status" data-refused={model.hasRepeatKey}>
          {model.hasRepeatKey ? S.keyboardKeyIsExist : S.keyboardInputKeyTip}
        </p>
      }
      buttons={
        <DialogButtons
          cancel={{ label: S.buttonCancel, onTap: () => close() }}
          confirm={{ label: S.advanceDialogSave, onTap: () => void save(), disable: isSaving }}
        />
      }
    />
  );
}
