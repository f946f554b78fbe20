import type { ReactNode } from 'react';
import { S } from '../text/s';
import styles from './swipe_row.module.css';

interface SwipeRowProps {
  children: ReactNode;
  onDelete: () => void;
  /** Of the button that the swipe uncovers, in pixels. */
  buttonWidth?: number;
}

/** A row of a list that slides to the left and uncovers a button that deletes it. */
export function SwipeRow({ children, onDelete, buttonWidth = 80 }: SwipeRowProps) {
  return (
    <div className={styles.row}>
      {children}
      <button type="button" style={{ width: buttonWidth }} onClick={onDelete}>
        {S.gameListItemDelete}
      </button>
    </div>
  );
}
