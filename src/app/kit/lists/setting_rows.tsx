import { ChevronRight } from 'lucide-preact';
import styles from './setting_rows.module.css';

interface SettingItemProps {
  title: string;
  /** In green under the title. */
  subtitle?: string;
  /** A red dot left of the arrow: something new waits behind it. */
  showRedPoint?: boolean;
  onTap: () => void;
}

/** A row of a settings page that leads somewhere. */
export const SettingItemArrow = ({ title, subtitle, showRedPoint, onTap }: SettingItemProps) => (
  <button
    type="button"
    className={subtitle ? styles.tallItem : styles.item}
    onClick={() => onTap()}
  >
    <span className={styles.title}>
      {title}
      {subtitle && <small>{subtitle}</small>}
    </span>
    {showRedPoint && <i className={styles.redPoint} />}
    <ChevronRight size={14} color="#0000007f" />
  </button>
);

export const SettingLine = () => <hr className={styles.line} />;
