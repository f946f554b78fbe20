import { FloatingWindowGamePad } from '../../plugins/floating_window/floating_window_game_pad';
import { BluetoothModel } from '../bluetooth/bluetooth_model';
import { bus } from '../kit/event_bus';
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
}
