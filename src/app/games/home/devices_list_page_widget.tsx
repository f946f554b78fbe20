/*
 * Draws the card of one accessory with its picture, name, battery and firmware version, and opens
 * the detail page on a tap. The entries of faces bring two models with different field names to
 * one shape, so the component branches on the kind just once, to pick its entry.
 */
import { gamepadModel } from '../../gamepad/gamepad_model';
import { keyboardModel } from '../../keyboard/keyboard_model';
import { BatteryWidgetIcon } from '../../kit/buttons/battery_widget_icon';
import { useModel } from '../../kit/change_notifier';
import { ImageUtil, SvgImage } from '../../kit/image_util';
import { push } from '../../kit/navigation/navigation';
import type { VKDeviceType } from '../../kit/vk_device_type';
import { S } from '../../text/s';
import styles from './devices_list_page_widget.module.css';

/**
 * The entries are functions so that the model's version and the texts are read on each render;
 * plain objects would keep what they held when the module was loaded.
 */
const faces = {
  gamepad: () => {
    const model = gamepadModel();
    return {
      model,
      picture: 'device_manager_left_gamepad_v3',
      name: S.gamingGamePad3l,
      version: model.firmwareVersion,
      open: () => void push('gamepadDetail'),
    };
  },
  keyboard: () => {
    const model = keyboardModel();
    return {
      model,
      picture: 'device_manager_keyboard',
      name: S.keyboardTitle,
      version: model.firmwareVer,
      open: () => void push('keyboardDetail'),
    };
  },
};

/** How the accessory does, and the way to its details. */
export function DevicesListPageWidget({ kind }: { kind: VKDeviceType }) {
  const { model, picture, name, version, open } =
    faces[kind === 'GAME_PAD' ? 'gamepad' : 'keyboard']();
  // Called for the subscription alone, as the entry has already handed over the model. A change
  // renders the card again, which calls the entry anew and refreshes version.
  useModel(model);
  return (
    <section className={styles.card}>
      <button type="button" onClick={open}>
        <img src={ImageUtil.loadPng(picture)} alt="" />
        <span className={styles.facts}>
          <strong>{model.isConnected ? name : S.notConnected}</strong>
          <small>
            <BatteryWidgetIcon level={model.battery} />
            {S.version}
            {version}
            {model.hasNewFirmware && <i />}
          </small>
        </span>
        <span data-guide="device">
          <SvgImage name="more" color="#00000066" />
        </span>
      </button>
    </section>
  );
}
