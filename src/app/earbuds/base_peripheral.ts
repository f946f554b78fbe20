import { ReplaySubject } from 'rxjs';
import type { BluetoothDeviceBean } from '../bluetooth/bluetooth_device_bean';
import { GattRequestManager } from '../bluetooth/gatt_request_manager';
import type { PeripheralOtaState, PeripheralState } from './peripheral_state';

/** The record of a pair of earbuds. */
export class BaseDeviceBean {
  /** The firmware version; empty until the earbuds have told it. */
  version = '';
}

/** What every earbud link shares. Its streams begin with their last value, if there is one. */
export class BasePeripheral<Bean extends BaseDeviceBean> {
  readonly deviceBeanSubject = new ReplaySubject<Bean>(1);
  readonly stateSubject = new ReplaySubject<PeripheralState>(1);
  readonly connectedDeviceSubject = new ReplaySubject<BluetoothDeviceBean | undefined>(1);
  otaState: PeripheralOtaState = 'IDLE';

  protected readonly requests = new GattRequestManager();
  /** The last published values. */
  protected state?: PeripheralState;
  protected connectedDevice?: BluetoothDeviceBean;

  constructor() {
    this.stateSubject.subscribe((state) => {
      this.state = state;
    });
    this.connectedDeviceSubject.subscribe((device) => {
      this.connectedDevice = device;
    });
  }
}
