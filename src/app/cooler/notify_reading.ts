import { BluetoothStateUtils } from '../bluetooth/bluetooth_state_utils';
import type { CoolerModel } from './cooler_model';

/** For what changes by itself every few seconds: it leaves an open light page in peace. */
export function notifyReading(model: CoolerModel) {
  if (!BluetoothStateUtils.coolerLightShow) model.notifyListeners();
}
