import type { BleDevice } from '../../plugins/bluetooth_le/bluetooth_le';
import { BluetoothModel, type DeviceCardConfig } from '../bluetooth/bluetooth_model';
import { once } from '../kit/once';
import { SpUtil } from '../kit/sp_util';
import { DeviceKind, Util } from '../kit/util';
import { S } from '../text/s';
import type { CheckFirmwareUpdateData } from '../web/check_firmware_update_data';
import type { CoolerLink } from './cooler_link';
import { coolerTypeOf, coolerTypes } from './cooler_types';

/** What the connected cooler last reported. */
export class CoolerDeviceBean {
  /** The advertised name. */
  deviceName = '';
  firmwareVersion = '';
  /** Degrees Celsius, once the cooler has told them. */
  temperature?: number;
  fanMode = -1;
  /** Once the cooler has told it. */
  lowTempProtection?: boolean;
}

/** The phone cooler as the screens see it. What it says to the cooler lies in its link. */
export class CoolerModel extends BluetoothModel {
  readonly coolerDeviceBean = new CoolerDeviceBean();
  /** The kind that is looked for while no cooler is known. */
  scanDeviceType: number = DeviceKind.gripfrost3Pro;

  readonly updateKind = 'cooler';
  /** The last update check offered an image, and what that brings. */
  hasNewFirmware = false;
  updateData?: CheckFirmwareUpdateData;

  /** What is left until the cooler switches itself off. */
  timeOffMinutes = 0;
  timeOffSeconds = 0;

  /** Comes with the first connection, or with the first page of the cooler. */
  link?: CoolerLink;

  constructor() {
    super();
    const names = [...coolerTypes.values()].flatMap((type) => type.names);
    this.setFilters([...names, 'Varnel Kite Gripfro']); // some cut their name
  }

  get updateName() {
    return S.coolerDisconnectTitle;
  }

  getVKDeviceType() {
    return this.deviceName ? Util.getVKDeviceType(this.deviceName) : this.scanDeviceType;
  }

  get coolerType() {
    return this.typeOf(this.getVKDeviceType());
  }

  get isAiCooler() {
    return this.connected && this.coolerType.isAi === true;
  }

  getTitle(kind = this.getVKDeviceType()) {
    return this.typeOf(kind).title();
  }

  getImage(kind = this.getVKDeviceType()) {
    return this.typeOf(kind).image;
  }

  getScanTitle() {
    return this.getTitle(this.scanDeviceType);
  }

  getScanImage() {
    return this.getImage(this.scanDeviceType);
  }

  get cardConfig(): DeviceCardConfig {
    return {
      title: this.getScanTitle().replaceAll('\n', ''),
      image: this.getScanImage(),
      openPage: (open) => void open('coolerPage'),
    };
  }

  startScanCooler(kind = this.getVKDeviceType()) {
    this.scanDeviceType = kind;
    return this.startScan(coolerTypeOf(kind).names);
  }

  setFanMode(mode: number) {
    void SpUtil.putBool('cooler_set_parameter', true);
    if (this.connected) void this.link?.sendFanMode(mode);
    this.notifyListeners();
  }

  setLowTECControl(on: boolean) {
    if (this.connected) void this.link?.sendLowTECControl(on);
    this.notifyListeners();
  }

  /** Gives the cooler the image in a file. Answers whether the cooler has taken it, if that is known. */
  async startOta(path: string, onProgress: (percent: number) => void) {
    return this.link ? this.link.startOta(path, onProgress) : false;
  }

  protected override async onServicesDiscovered(device: BleDevice) {
    const { linkOf } = await import('./cooler_link');
    if (this.device === device) await linkOf(this).open(device);
  }

  protected override connectStatChange(connected: boolean) {
    if (connected) this.coolerDeviceBean.deviceName = this.deviceName;
    else {
      this.hasNewFirmware = false;
      this.link?.close();
    }
  }

  private typeOf(kind: number) {
    return coolerTypeOf(kind, this.connected ? this.deviceName : '');
  }
}

export const coolerModel = once(() => new CoolerModel());
