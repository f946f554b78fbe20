import { ChangeNotifier } from '../../kit/change_notifier';
import { once } from '../../kit/once';
import type { CheckFirmwareUpdateData } from '../../web/check_firmware_update_data';
import type { PeripheralState } from '../peripheral_state';

/** What the VU40 earbuds last reported. */
export class TwsNrEarphoneDevice {
  /** 0 white, 1 black, 2 space edition. */
  appearanceMode = 1;
}

/** The VU40 earbuds as the screens see them. */
export class TwsNrEarphoneModel extends ChangeNotifier {
  state: PeripheralState = 'DISCONNECTED';
  deviceBean = new TwsNrEarphoneDevice();
  /** 0 noise reduction, 1 normal, 2 transparent. */
  earphoneMode = 0;
  updateData?: CheckFirmwareUpdateData;

  setEarphoneMode(mode: number) {
    this.earphoneMode = mode;
    this.notifyListeners();
  }
}

export const twsNrEarphoneModel = once(() => new TwsNrEarphoneModel());
