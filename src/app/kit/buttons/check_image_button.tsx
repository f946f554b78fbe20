import type { ComponentChildren } from 'preact';
import { useState } from 'preact/hooks';
import { Log } from '../log';
import styles from './check_image_button.module.css';

interface CheckImageButtonProps {
  onImage: ComponentChildren;
  offImage: ComponentChildren;
  isCheck?: boolean;
  /** Is given the new state, which the button shows at once. */
  onChanged: (isCheck: boolean) => void;
  text?: ComponentChildren;
  /** Left of the text, 24 x 24. */
  icon?: ComponentChildren;
  /** What a screen reader says when there is no text. */
  label?: string;
  disable?: boolean;
  /** Taps only switch it on; off is its owner's business. */
  singleState?: boolean;
  width?: number | string;
}

/** A switch made of two pictures. Whenever its owner is drawn again, it shows the owner's state. */
export function CheckImageButton(props: CheckImageButtonProps) {
  const { onImage, offImage, text, icon, label, disable, singleState, width } = props;
  const [tapped, setTapped] = useState<{ props: CheckImageButtonProps; isCheck: boolean }>();
  const isCheck = tapped?.props === props ? tapped.isCheck : !!props.isCheck;

  const check = () => {
    if (singleState && isCheck) return;
    Log.i('CheckImageButton', `checkImgModel.isCheck: ${isCheck}`);
    setTapped({ props, isCheck: !isCheck });
    props.onChanged(!isCheck);
  };
  return (
    <button
      type="button"
      className={styles.button}
      style={{ width }}
      aria-pressed={isCheck}
      aria-label={label}
      disabled={disable}
      onClick={check}
    >
      <span>{isCheck ? onImage : offImage}</span>
      <span className={styles.label}>
        {icon && <span className={styles.icon}>{icon}</span>}
        {text}
      </span>
    </button>
  );
}
