import { ChevronLeft } from 'lucide-react';
import type { ReactNode } from 'react';
import { back } from '../shell/navigation';
import styles from './white_app_bar.module.css';

interface WhiteAppBarProps {
  title: string;
  /** At the right end. */
  actions?: ReactNode;
  /** In place of going back. */
  onBack?: () => void;
  isShowBack?: boolean;
  backgroundColor?: string;
  /** Under the title, such as tabs. */
  bottom?: ReactNode;
}

/** The bar at the top of nearly every page. */
export function WhiteAppBar({
  title,
  actions,
  onBack = back,
  isShowBack = true,
  backgroundColor = 'white',
  bottom,
}: WhiteAppBarProps) {
  return (
    <header className={styles.bar} style={{ backgroundColor }}>
      <div className={styles.row}>
        <div>
          {isShowBack && (
            <button type="button" onClick={() => onBack()}>
              <ChevronLeft />
            </button>
          )}
        </div>
        <h1>{title}</h1>
        <div>{actions}</div>
      </div>
      {bottom}
    </header>
  );
}
