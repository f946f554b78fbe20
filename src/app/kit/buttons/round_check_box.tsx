import type { ComponentChildren } from 'preact';
import styles from './round_check_box.module.css';

interface RoundCheckBoxProps {
  /** The state it starts with; from then on it follows the user. */
  value: boolean;
  onChanged?: (value: boolean) => void;
  /** The words beside it; a tap on them counts as well, unless it meets a link. */
  children: ComponentChildren;
}

export const RoundCheckBox = ({ value, onChanged, children }: RoundCheckBoxProps) => (
  <label className={styles.row}>
    <input
      type="checkbox"
      defaultChecked={value}
      onChange={(event) => onChanged?.(event.currentTarget.checked)}
    />
    <span>{children}</span>
  </label>
);
