import type { TargetedMouseEvent } from 'preact';
import { system } from '../../plugins/phone/system';
import { showPopupMenu } from '../kit/dialogs/popup_menu';
import { SvgImage } from '../kit/image_util';
import styles from './choice_row.module.css';

interface ChoiceRowProps {
  title: string;
  items: () => string[];
  selected: number;
  onChanged: (index: number) => void;
}

/** A setting with its current value, which opens the menu of all values. */
export function ChoiceRow({ title, items, selected, onChanged }: ChoiceRowProps) {
  const choose = async ({ currentTarget }: TargetedMouseEvent<HTMLElement>) => {
    void system.mediumImpact();
    const chosen = await showPopupMenu({ items, selected, width: 248, anchor: currentTarget });
    if (chosen !== undefined) onChanged(chosen);
  };
  return (
    <button type="button" className={styles.row} onClick={choose}>
      <strong>{title}</strong>
      <span>{items()[selected] ?? items()[0]}</span>
      <SvgImage name="icon_event_switch" color="currentColor" size={18} />
    </button>
  );
}
