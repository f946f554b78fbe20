import { ChangeNotifier } from '../kit/change_notifier';
import { BluetoothStateUtils } from './bluetooth_state_utils';

/** A Bluetooth Low Energy accessory as the screens see it. */
export abstract class BluetoothModel extends ChangeNotifier {
  connected = false;
  /** Percent; -1 until the accessory has told it. */
  battery = -1;
  /** The advertised name. */
  deviceName = '';

  constructor() {
    super();
    BluetoothStateUtils.bleEnableStream.subscribe((usable) => {
      if (!usable) this.connected = false;
      this.notifyListeners();
    });
  }

  get isConnected() {
    return this.connected && BluetoothStateUtils.bleEnable;
  }
}
