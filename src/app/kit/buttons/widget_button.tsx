import type { ComponentChildren } from 'preact';
import styles from './widget_button.module.css';

interface WidgetButtonProps {
  normalImage: ComponentChildren;
  /** Shown while the button is held down; without it the other one pales. */
  pressedImage?: ComponentChildren;
  /** Drawn over the image. */
  text?: ComponentChildren;
  /** What a screen reader says when there is no text. */
  label?: string;
  disable?: boolean;
  onTap: () => void;
}

/** A button that is a picture, with or without a text on it. */
export function WidgetButton({
  normalImage,
  pressedImage,
  text,
  label,
  disable,
  onTap,
}: WidgetButtonProps) {
  return (
    <button
      type="button"
      className={styles.button}
      aria-label={label}
      disabled={disable}
      onClick={() => onTap()}
    >
      <span className={styles.normal}>{normalImage}</span>
      {pressedImage && <span className={styles.pressed}>{pressedImage}</span>}
      {text && <span>{text}</span>}
    </button>
  );
}
