import type { TargetedEvent } from 'preact';
import { useRef, useState } from 'preact/hooks';
import { showErrorToast } from '../../app/kit/dialogs/toast';
import { showPopup } from '../../app/kit/navigation/navigation';
import { S } from '../../app/text/partner_s';
import styles from './change_time_dialog.module.css';
import { CardButtons, DialogCard } from './dialog_card';
import { type Edit, isAllowed, numberOf } from './number_input_limit';
import { ThemeCheckBox } from './theme_switch';

interface Entry {
  title: () => string;
  /** Stands in the empty field. */
  label: () => string;
  /** Stands in the field from the start on. */
  text?: string;
}

interface NumberEntry extends Entry {
  /** What an empty field stands for. */
  defaultValue: number;
  /** Offers to change all others as well. */
  showModifyAll?: boolean;
}

/** A question that one field answers; nothing comes back when it is cancelled or dismissed. */
export const ChangeTimeDialog = {
  /** The dialog stays until there is a text. */
  askText(entry: Entry) {
    const enter = (text: string) =>
      text ? dialog.close(text) : showErrorToast(S.profile_name_error);
    const dialog = showPopup<string>(<EntryDialog {...entry} onEnter={enter} />);
    return dialog.closed;
  },

  /** Asks for the name of a profile, which may have been entered before. */
  askName: (title: () => string, text?: string) =>
    ChangeTimeDialog.askText({ title, label: () => S.profile_name, text }),

  /** At most 32000. */
  askNumber({ defaultValue, ...entry }: NumberEntry) {
    const enter = (text: string, modifyAll: boolean) =>
      dialog.close({ value: numberOf(text, defaultValue), modifyAll });
    const dialog = showPopup<{ value: number; modifyAll: boolean }>(
      <EntryDialog {...entry} isNumber onEnter={enter} />,
    );
    return dialog.closed;
  },
};

interface EntryDialogProps extends Entry {
  isNumber?: boolean;
  showModifyAll?: boolean;
  onEnter: (text: string, modifyAll: boolean) => void;
}

function EntryDialog({ title, label, text, isNumber, showModifyAll, onEnter }: EntryDialogProps) {
  const field = useRef<HTMLInputElement>(null);
  const [modifyAll, setModifyAll] = useState(false);
  const enter = () => onEnter(field.current?.value.trim() ?? '', modifyAll);
  return (
    <DialogCard title={title()}>
      <form
        className={styles.form}
        onSubmit={(event) => {
          event.preventDefault();
          enter();
        }}
      >
        <input
          ref={field}
          // biome-ignore lint/a11y/noAutofocus: it is all that the dialog is for
          autoFocus
          defaultValue={text}
          onFocus={({ currentTarget }) => text && currentTarget.select()}
          autoComplete="off"
          enterKeyHint="done"
          placeholder={label()}
          aria-label={label()}
          {...(isNumber && numberField())}
        />
        {showModifyAll && (
          <ThemeCheckBox
            title={S.uniform_modification}
            value={modifyAll}
            onChanged={setModifyAll}
          />
        )}
        <CardButtons onOk={enter} />
      </form>
    </DialogCard>
  );
}

/** Lets a text field take digits only. */
function numberField() {
  const editOf = ({ value, selectionStart }: HTMLInputElement): Edit => ({
    text: value,
    caret: selectionStart ?? 0,
  });
  let old: Edit = { text: '', caret: 0 };
  return {
    inputMode: 'numeric',
    onBeforeInput: ({ currentTarget }: TargetedEvent<HTMLInputElement>) => {
      old = editOf(currentTarget);
    },
    onInput: ({ currentTarget }: TargetedEvent<HTMLInputElement>) => {
      if (isAllowed(old, editOf(currentTarget))) return;
      currentTarget.value = old.text;
      currentTarget.setSelectionRange(old.caret, old.caret);
    },
  } as const;
}
