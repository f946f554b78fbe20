import { ChangeNotifier } from '../../kit/change_notifier';
import { once } from '../../kit/once';
import type { CheckFirmwareUpdateData } from '../../web/check_firmware_update_data';
import type { PeripheralState } from '../peripheral_state';

/** What the EK44 earbuds last reported. */
export class TwsEK44EarphoneDevice {
  /** Linked through the 2.4 GHz dongle. */
  is24G = false;
}

/** The EK44 earbuds as the screens see them. */
export class TwsEK44EarphoneModel extends ChangeNotifier {
  state: PeripheralState = 'DISCONNECTED';
  deviceBean = new TwsEK44EarphoneDevice();
  updateData?: CheckFirmwareUpdateData;
}

export const twsEK44EarphoneModel = once(() => new TwsEK44EarphoneModel());
