import { S } from '../../text/s';
import { ImageUtil } from '../image_util';
import { DialogButtons } from './basic_dialog_widget';
import styles from './gamepad_unbind_widget.module.css';

interface GamepadUnbindProps {
  onCancel: () => void;
  onSetting: () => void;
}

/** Shows how to reset a gamepad whose firmware has just been updated. */
export const GamepadUnbindWidget = ({ onCancel, onSetting }: GamepadUnbindProps) => (
  <section className={styles.panel}>
    <img src={ImageUtil.loadGif(ImageUtil.getFlavorImgName('gamepad_unbind'))} alt="" />
    <h2>{S.firmwareUnbindTitle}</h2>
    <p>{S.firmwareUnbindContent}</p>
    <DialogButtons
      cancel={{ label: S.buttonCancel, onTap: onCancel }}
      confirm={{ label: S.mouseSetting, onTap: onSetting }}
    />
  </section>
);
