import type { TargetedMouseEvent } from 'preact';
import { system } from '../../plugins/phone/system';
import { type PopupMenuOptions, showPopupMenu } from '../kit/dialogs/popup_menu';
import { SvgImage } from '../kit/image_util';
import styles from './choice_row.module.css';

export interface ChoiceRowProps extends Omit<PopupMenuOptions, 'anchor'> {
  title: string;
  /** What it shows; without it the selected item, or else the first one. */
  value?: string;
  disable?: boolean;
  onChanged: (index: number) => void;
}

/** A setting with its current value, which opens the menu of all values. */
export function ChoiceRow({ title, value, disable, onChanged, ...menu }: ChoiceRowProps) {
  const choose = async ({ currentTarget }: TargetedMouseEvent<HTMLElement>) => {
    void system.mediumImpact();
    const chosen = await showPopupMenu({ width: 248, ...menu, anchor: currentTarget });
    if (chosen !== undefined) onChanged(chosen);
  };
  const items = menu.items();
  return (
    <button type="button" className={styles.row} disabled={disable} onClick={choose}>
      <strong>{title}</strong>
      <span>{value ?? items[menu.selected ?? 0] ?? items[0]}</span>
      <SvgImage name="icon_event_switch" color="currentColor" size={18} />
    </button>
  );
}
