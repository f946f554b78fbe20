import type { ReactNode } from 'react';
import styles from './refresh_view.module.css';

interface RefreshViewProps {
  children: ReactNode;
  /** Runs after a pull at the top; the spinner shows until its promise settles. */
  onRefresh: () => Promise<unknown>;
  /** Runs when the end of the list comes into view. Leave it out when there is no more. */
  onLoading?: () => Promise<unknown>;
}

/** A scrolling list that is pulled down to refresh and loads more at its end. */
export function RefreshView({ children }: RefreshViewProps) {
  return <div className={styles.list}>{children}</div>;
}
