import styles from './theme_switch.module.css';

interface ToggleProps {
  title?: string;
  /** What a screen reader says when there is no title. */
  label?: string;
  /** Changes only with the owner's value. */
  value: boolean;
  onChanged: (value: boolean) => void;
}

const toggle = (look: string | undefined) =>
  function Toggle({ title, label, value, onChanged }: ToggleProps) {
    return (
      <button
        type="button"
        className={look}
        aria-label={label}
        aria-pressed={value}
        onClick={() => onChanged(!value)}
      >
        {title && <span>{title}</span>}
        <i />
      </button>
    );
  };

export const ThemeSwitch = toggle(styles.switch);

/** A ring that is filled when it is on. */
export const ThemeCheckBox = toggle(styles.checkBox);
