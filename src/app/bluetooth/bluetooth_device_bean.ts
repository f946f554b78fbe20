import type { BleDevice } from '../../plugins/bluetooth_le/bluetooth_le';
import type { BluetoothDevice } from '../../plugins/bluetooth_serial/bluetooth_serial';

/** Earbuds that were found or are connected. They are the same when their `address` is. */
export interface BluetoothDeviceBean {
  name: string;
  /** The classic address, or the remote id of a BLE device. */
  address: string;
  serialDevice?: BluetoothDevice;
  bleDevice?: BleDevice;
  /** What some earbuds tell while they advertise: batteries in per cent and the kind of link. */
  leftBattery?: number;
  rightBattery?: number;
  boxBattery?: number;
  is24G?: boolean;
  /** Where the earbuds are sold: 1 overseas. */
  region?: number;
}
