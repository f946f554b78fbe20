import styles from './round_check_box.module.css';

interface RoundCheckBoxProps {
  /** The state it starts with; from then on it follows the user. */
  value: boolean;
  onChanged?: (value: boolean) => void;
  /** What a screen reader says, unless the box stands in a `label`. */
  label?: string;
}

export const RoundCheckBox = ({ value, onChanged, label }: RoundCheckBoxProps) => (
  <input
    type="checkbox"
    className={styles.box}
    aria-label={label}
    defaultChecked={value}
    onChange={(event) => onChanged?.(event.currentTarget.checked)}
  />
);
