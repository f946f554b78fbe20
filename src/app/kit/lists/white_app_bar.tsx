import { ArrowLeft } from 'lucide-preact';
import type { ComponentChildren } from 'preact';
import { S } from '../../text/s';
import { back } from '../navigation/navigation';
import styles from './white_app_bar.module.css';

export interface WhiteAppBarProps {
  title: string;
  /** At the right end. */
  actions?: ComponentChildren;
  /** In place of going back. */
  onBack?: () => void;
  isShowBack?: boolean;
  backgroundColor?: string;
  /** Under the title, such as tabs. */
  bottom?: ComponentChildren;
}

/** The bar at the top of nearly every page. It stays there while the page scrolls. */
export const WhiteAppBar = ({
  title,
  actions,
  onBack = back,
  isShowBack = true,
  backgroundColor = 'white',
  bottom,
}: WhiteAppBarProps) => (
  <header className={styles.bar} style={{ backgroundColor }}>
    <div className={styles.row}>
      <div>
        {isShowBack && (
          <button
            type="button"
            className={styles.back}
            aria-label={S.goBack}
            onClick={() => onBack()}
          >
            <ArrowLeft />
          </button>
        )}
      </div>
      {title ? <h1>{title}</h1> : <div />}
      <div className={styles.actions}>{actions}</div>
    </div>
    {bottom}
  </header>
);
