import { S } from '../../text/s';
import { ImageUtil } from '../image_util';
import { useClose } from '../navigation/navigation';
import { DialogButtons } from './basic_dialog_widget';
import styles from './gamepad_unbind_widget.module.css';

/** How to reset a gamepad whose firmware has just been updated. Closes with true for the settings. */
export function GamepadUnbindWidget() {
  const close = useClose<boolean>();
  return (
    <section className={styles.panel}>
      <img src={ImageUtil.loadGif(ImageUtil.getFlavorImgName('gamepad_unbind'))} alt="" />
      <h2>{S.firmwareUnbindTitle}</h2>
      <p>{S.firmwareUnbindContent}</p>
      <DialogButtons
        cancel={{ label: S.buttonCancel, onTap: () => close() }}
        confirm={{ label: S.mouseSetting, onTap: () => close(true) }}
      />
    </section>
  );
}
