import { FloatingWindowGamePad } from '../../plugins/floating_window/floating_window_game_pad';
import { BluetoothModel, type DeviceCardConfig } from '../bluetooth/bluetooth_model';
import { bus } from '../kit/event_bus';
import { once } from '../kit/once';
import { S } from '../text/s';
import type { CheckFirmwareUpdateData } from '../web/check_firmware_update_data';

/** The brand's gamepad as the screens see it. */
export class GamepadModel extends BluetoothModel {
  updateData?: CheckFirmwareUpdateData;

  constructor() {
    super();
    FloatingWindowGamePad.init({
      gotoGamePadGuidePage: () => bus.emit('gotoGamePadGuidePage'),
    });
  }

  get updateName() {
    return S.vkGamepadName;
  }

  get cardConfig(): DeviceCardConfig {
    return {
      title: S.vkGamepadName,
      image: 'device_manager_left_gamepad_v3',
      openPage: (open) => void open('deviceHome', 'GAME_PAD'),
    };
  }
}

export const gamepadModel = once(() => new GamepadModel());
