import { useEffect, useRef } from 'preact/hooks';
import { useClose } from '../../app/kit/navigation/navigation';
import { keepRunning } from '../../app/kit/newer_build';
import { S } from '../../app/text/partner_s';
import { ChangeTimeDialog } from '../kit/change_time_dialog';
import { ThemeTextButton } from '../kit/theme_button';

interface SaveButtonProps {
  /** It gets its name when it is saved. */
  isNew: boolean;
  /** Is given the name of what is new, and answers whether the editor may close. */
  onSave: (name: string) => Promise<boolean>;
}

/** Saves what an editor has made, and closes that once it is stored. */
export function SaveButton({ isNew, onSave }: SaveButtonProps) {
  const close = useClose();
  const name = useRef('');
  useEffect(keepRunning, []);
  const save = async () => {
    if (isNew) {
      const entered = await ChangeTimeDialog.askName(() => S.save, name.current);
      if (!entered) return;
      name.current = entered;
    }
    if (await onSave(name.current)) close();
  };
  return <ThemeTextButton onTap={() => void save()}>{S.save}</ThemeTextButton>;
}
