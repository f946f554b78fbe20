import type { BluetoothDeviceBean } from '../bluetooth/bluetooth_device_bean';
import { ChangeNotifier } from '../kit/change_notifier';
import type { CheckFirmwareUpdateData } from '../web/check_firmware_update_data';
import type { PeripheralState } from './peripheral_state';

/** What the battery fields of most families hold until the earbuds have reported them. */
export const UNKNOWN = 255;

/** The record of a pair of earbuds. */
export class BaseDeviceBean {
  /** The firmware version; empty until the earbuds have told it. */
  version = '';
}

/** A pair of earbuds as the screens see it. What it says to the app lies in its link. */
export abstract class EarbudsModel<Bean extends BaseDeviceBean> extends ChangeNotifier {
  state: PeripheralState = 'DISCONNECTED';
  /** The earbuds that the last scan found. */
  scanDevice?: BluetoothDeviceBean;
  connectedDevice?: BluetoothDeviceBean;
  /** The last answer to an update check. */
  updateData?: CheckFirmwareUpdateData;
  hasNewFirmware = false;
  /** Of the pair that is connected, or was last. */
  address?: string;

  /** The link's own record. After a change, pages write the new value into it and notify. */
  abstract readonly deviceBean: Bean;
  /** What the update service calls these earbuds, if it knows them. */
  abstract readonly updateTarget: string | undefined;

  get isConnected() {
    return this.state === 'CONNECTED';
  }

  /** The firmware's version as the update service writes it. */
  get updateVersion() {
    return this.deviceBean.version;
  }

  /** An update on offer is for one pair only. */
  protected keepOfferFor(address: string) {
    if (address === this.address) return;
    this.address = address;
    this.updateData = undefined;
    this.hasNewFirmware = false;
  }
}
