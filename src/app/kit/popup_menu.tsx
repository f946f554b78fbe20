import type { ReactNode } from 'react';
import { showPopup, useClose } from '../shell/navigation';
import styles from './popup_menu.module.css';

export interface PopupMenuOptions {
  /** Texts, or texts with a control of their own beside them. */
  items: (string | { label: string; beside: ReactNode })[];
  /** The index of the marked item. */
  selected?: number;
  /** The element that the menu belongs to; without it the menu stands at the top right. */
  anchor?: Element | null;
  /** In pixels. */
  width?: number;
  /** How the marked item looks: in the accent colour, or white on black. */
  mark?: 'accent' | 'dark';
}

/** Answers the index of the chosen item once the menu is closed, or undefined without a choice. */
export const showPopupMenu = (options: PopupMenuOptions) =>
  showPopup<number>(<PopupMenu {...options} />).closed;

function PopupMenu({ items, selected, width = 181 }: PopupMenuOptions) {
  const close = useClose<number>();
  return (
    <menu className={styles.card} style={{ width }}>
      {items.map((item, index) => {
        const { label, beside } = typeof item === 'string' ? { label: item, beside: null } : item;
        return (
          <li key={label}>
            <button type="button" aria-current={index === selected} onClick={() => close(index)}>
              {label}
            </button>
            {beside}
          </li>
        );
      })}
    </menu>
  );
}
