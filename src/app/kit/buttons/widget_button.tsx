import type { ComponentChildren, VNode } from 'preact';
import { Log } from '../log';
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

const nameOf = (image: ComponentChildren) => (image as VNode<{ name?: string }>)?.props?.name;

/** A button that is a picture, with or without a text on it. */
export function WidgetButton({
  normalImage,
  pressedImage,
  text,
  label,
  disable,
  onTap,
}: WidgetButtonProps) {
  const log = (event: string) =>
    Log.i(event, `true, ${nameOf(pressedImage ?? normalImage)} , ${nameOf(normalImage)}`);
  return (
    <button
      type="button"
      className={styles.button}
      aria-label={label}
      disabled={disable}
      onPointerDown={() => log('_handleTapDown')}
      onPointerUp={() => log('_handleTapUp')}
      onPointerCancel={() => log('_handleTapCancel')}
      onClick={() => {
        log('_handleTap');
        onTap();
      }}
    >
      <span className={styles.normal}>{normalImage}</span>
      {pressedImage && <span className={styles.pressed}>{pressedImage}</span>}
      {text && <span>{text}</span>}
    </button>
  );
}
