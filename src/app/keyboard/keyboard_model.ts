import { FloatingWindowKeyboard } from '../../plugins/floating_window/floating_window_keyboard';
import { BluetoothModel, type DeviceCardConfig } from '../bluetooth/bluetooth_model';
import { bus } from '../kit/event_bus';
import { once } from '../kit/once';
import { ToolHomeUtil } from '../kit/tool_home_util';
import { S } from '../text/s';
import type { CheckFirmwareUpdateData } from '../web/check_firmware_update_data';

/** The one-handed keyboard as the screens see it. */
export class KeyboardModel extends BluetoothModel {
  updateData?: CheckFirmwareUpdateData;

  constructor() {
    super();
    FloatingWindowKeyboard.init({
      gotoKeyboardGuidePage: () => bus.emit('gotoKeyboardGuidePage'),
      gotoTabPage(message) {
        ToolHomeUtil.tabPageMessage = message;
        bus.emit('gotoTabPage');
      },
    });
  }

  get updateName() {
    return S.keyboardTitle;
  }

  get cardConfig(): DeviceCardConfig {
    return {
      title: S.homeKeyboardTitle,
      image: 'device_manager_keyboard',
      openPage: (open) => void open('deviceHome', 'KEYBOARD'),
    };
  }
}

export const keyboardModel = once(() => new KeyboardModel());
