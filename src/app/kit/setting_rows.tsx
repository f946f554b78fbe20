import { ChevronRight } from 'lucide-react';
import type { ReactNode } from 'react';
import styles from './setting_rows.module.css';

interface SettingItemProps {
  title: string;
  /** In green under the title. */
  subtitle?: string;
  /** Left of the arrow. */
  value?: ReactNode;
  /** A red dot left of the arrow: something new waits behind it. */
  showRedPoint?: boolean;
  onTap: () => void;
}

/** A row of a settings page that leads somewhere. */
export function SettingItemArrow({
  title,
  subtitle,
  value,
  showRedPoint,
  onTap,
}: SettingItemProps) {
  return (
    <button type="button" className={styles.item} onClick={onTap}>
      <span className={styles.title}>
        {title}
        {subtitle && <small>{subtitle}</small>}
      </span>
      {value}
      {showRedPoint && <i className={styles.redPoint} />}
      <ChevronRight size={14} />
    </button>
  );
}

export const SettingLine = () => <hr className={styles.line} />;
