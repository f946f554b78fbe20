import { CoolerModel } from '../cooler/cooler_model';
import { GamepadModel } from '../gamepad/gamepad_model';
import { HeadsetModel } from '../headset/headset_model';
import { KeyboardModel } from '../keyboard/keyboard_model';
import { S } from '../text/s';
import type { CheckFirmwareUpdateData } from '../web/check_firmware_update_data';

/** What an update reminder calls an accessory; earbuds go without a name. */
export function modelToDeviceName(model: unknown) {
  if (model instanceof KeyboardModel) return S.keyboardTitle;
  if (model instanceof GamepadModel) return S.vkGamepadName;
  if (model instanceof CoolerModel) return S.coolerDisconnectTitle;
  if (model instanceof HeadsetModel) return S.headsetTitleCard;
  return '';
}

/** What the update that an accessory's model was last offered brings. */
export const modelToDeviceUpgradeDescription = (model: unknown) =>
  (model as { updateData?: CheckFirmwareUpdateData }).updateData?.Description ?? '';
