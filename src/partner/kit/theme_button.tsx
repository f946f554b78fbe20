import type { ComponentChildren } from 'preact';
import styles from './theme_button.module.css';

interface ButtonProps {
  /** A text, or else an icon. */
  children: ComponentChildren;
  /** What a screen reader says when there is no text. */
  label?: string;
  onTap: () => void;
}

interface ThemeButtonProps extends ButtonProps {
  /** The least width in pixels; without it the button is as wide as there is room. */
  width?: number;
  height?: number;
  /** Of the ground. */
  color?: string;
  textColor?: string;
  disable?: boolean;
}

export const ThemeButton = (props: ThemeButtonProps) => (
  <button
    type="button"
    className={styles.button}
    style={{
      width: props.width && 'auto',
      minWidth: props.width,
      height: props.height,
      backgroundColor: props.color,
      color: props.textColor,
    }}
    aria-label={props.label}
    disabled={props.disable}
    onClick={() => props.onTap()}
  >
    {props.children}
  </button>
);

/** A button without a ground, such as "Save" in a page's bar. */
export const ThemeTextButton = ({ children, label, onTap }: ButtonProps) => (
  <button type="button" className={styles.text} aria-label={label} onClick={() => onTap()}>
    {children}
  </button>
);

interface SelectButtonProps {
  text: string;
  selected: boolean;
  /** The chosen one stands out by its ground, not only by its words. */
  isFilled?: boolean;
  onTap: () => void;
}

/** One of a few choices that stand side by side. */
export const SelectButton = ({ text, selected, isFilled, onTap }: SelectButtonProps) => (
  <button
    type="button"
    className={isFilled ? styles.filledChoice : styles.choice}
    aria-pressed={selected}
    onClick={() => onTap()}
  >
    {text}
  </button>
);
