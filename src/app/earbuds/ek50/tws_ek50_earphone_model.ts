import { ChangeNotifier } from '../../kit/change_notifier';
import { once } from '../../kit/once';
import type { CheckFirmwareUpdateData } from '../../web/check_firmware_update_data';
import type { PeripheralState } from '../peripheral_state';

/** The EK50 earbuds as the screens see them. */
export class TwsEK50EarphoneModel extends ChangeNotifier {
  state: PeripheralState = 'DISCONNECTED';
  updateData?: CheckFirmwareUpdateData;
}

export const twsEK50EarphoneModel = once(() => new TwsEK50EarphoneModel());
