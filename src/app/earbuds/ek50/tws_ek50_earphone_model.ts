import { ChangeNotifier } from '../../kit/change_notifier';
import type { CheckFirmwareUpdateData } from '../../web/check_firmware_update_data';
import type { PeripheralState } from '../peripheral_state';

/** The EK50 earbuds as the screens see them. */
export class TwsEK50EarphoneModel extends ChangeNotifier {
  state: PeripheralState = 'DISCONNECTED';
  updateData?: CheckFirmwareUpdateData;
}
