import { showLowBatteryDialog, showReconnectDialog } from '../earbud_dialogs';
import { UNKNOWN } from '../earbuds_model';
import type { TwsEarphoneDevice } from './tws_earphone_device';

const LEAST_CHARGE = 20;

/** Whether both earbuds are there and charged enough to take something new; says so if not. */
export function canInstall({ leftBattery, rightBattery }: TwsEarphoneDevice) {
  const levels = [leftBattery, rightBattery];
  if (levels.includes(UNKNOWN)) showReconnectDialog();
  else if (Math.min(...levels) < LEAST_CHARGE) showLowBatteryDialog();
  else return true;
  return false;
}
