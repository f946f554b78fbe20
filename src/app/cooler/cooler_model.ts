import type { BleDevice } from '../../plugins/bluetooth_le/bluetooth_le';
import { BluetoothModel, type DeviceCardConfig } from '../bluetooth/bluetooth_model';
import { once } from '../kit/once';
import { SpUtil } from '../kit/sp_util';
import { DeviceKind, Util } from '../kit/util';
import { S } from '../text/s';
import type { CheckFirmwareUpdateData } from '../web/check_firmware_update_data';
import type { CoolerLink } from './cooler_link';

const PRO = 'Varnel Kite Chillvane Pro';
const PLUS = 'Varnel Kite Chillvane Plus';
const SECOND_PRO = 'Varnel Kite Chillvane 2Pro';

interface CoolerKind {
  /** What coolers of this kind call themselves. */
  names: string[];
  title?: () => string;
  image?: string;
  /** Adapts its cooling by itself. */
  isAi?: boolean;
}

const coolers: Record<number, CoolerKind> = {
  [DeviceKind.chillvanePro]: { names: [PRO, PLUS] },
  [DeviceKind.chillvane2Pro]: {
    names: [SECOND_PRO],
    title: () => S.aiCoolerKuangTitle,
    image: 'device_manager_cooler_ai',
    isAi: true,
  },
  [DeviceKind.chillvane3Pro]: {
    names: ['Varnel Kite Chillvane 3Pro'],
    title: () => S.cooler_3_pro_name,
    image: 'cooler_3pro_bg',
  },
  [DeviceKind.gripfrost3Pro]: {
    names: ['Varnel Kite Gripfrost 3Pro'],
    title: () => S.cooler_4_pro_name,
    image: 'cooler_dov_3pro_bg',
    isAi: true,
  },
  [DeviceKind.chillvane4Pro]: {
    names: ['Varnel Kite Chillvane 4pro'],
    title: () => S.cooler_lite_4_pro_name,
    image: 'cooler_4pro_bg',
    isAi: true,
  },
  [DeviceKind.gripfrost4Pro]: {
    names: ['Varnel Kite Gripfrost 4pro'],
    title: () => S.cooler_dov_4_pro_name,
    image: 'cooler_dov_4pro_bg',
    isAi: true,
  },
};

/** What the connected cooler last reported. */
export class CoolerDeviceBean {
  /** The advertised name. */
  deviceName = '';
  firmwareVersion = '';
  /** Degrees Celsius, once the cooler has told them. */
  temperature?: number;
  fanMode = -1;
  lowTempProtection = true;
}

/** The phone cooler as the screens see it. What it says to the cooler lies in its link. */
export class CoolerModel extends BluetoothModel {
  readonly coolerDeviceBean = new CoolerDeviceBean();
  /** The kind that is looked for while no cooler is known. */
  scanDeviceType: number = DeviceKind.gripfrost3Pro;

  /** The last update check offered an image: its address, its size, and what it brings. */
  hasNewFirmware = false;
  firmwareUrl = '';
  firmwareSize = 0;
  readonly firmwareFile = 'cooler_firmware.bin';
  updateData?: CheckFirmwareUpdateData;

  /** What is left until the cooler switches itself off. */
  timeOffMinutes = 0;
  timeOffSeconds = 0;

  /** Comes with the first connection, or with the first page of the cooler. */
  link?: CoolerLink;

  constructor() {
    super();
    const names = Object.values(coolers).flatMap((cooler) => cooler.names);
    this.setFilters([...names, 'Varnel Kite Gripfro']); // some cut their name
  }

  get updateName() {
    return S.coolerDisconnectTitle;
  }

  getVKDeviceType() {
    return this.deviceName ? Util.getVKDeviceType(this.deviceName) : this.scanDeviceType;
  }

  get isAiCooler() {
    return this.connected && coolers[this.getVKDeviceType()]?.isAi === true;
  }

  getTitle(kind = this.getVKDeviceType()) {
    if (kind === DeviceKind.chillvanePro)
      return `${S.coolerConnectTitle}${this.isPlus ? ' 标准版' : ' Pro'}`;
    return coolers[kind]?.title?.() ?? S.coolerDisconnectTitle;
  }

  getImage(kind = this.getVKDeviceType()) {
    const clip = this.isPlus ? 'device_manager_cooler_plus' : 'device_manager_cooler';
    return coolers[kind]?.image ?? clip;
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
    return this.startScan(coolers[kind]?.names ?? [PRO, SECOND_PRO]);
  }

  setFanMode(mode: number) {
    void SpUtil.putBool('cooler_set_parameter', true);
    this.coolerDeviceBean.fanMode = mode;
    this.notifyListeners();
    this.link?.sendFanMode(mode);
  }

  setLowTECControl(on: boolean) {
    this.coolerDeviceBean.lowTempProtection = on;
    this.notifyListeners();
    this.link?.sendLowTECControl(on);
  }

  /** Gives the cooler the image in a file. Answers whether the cooler has taken it. */
  async startOta(path: string, onProgress: (percent: number) => void) {
    return (await this.link?.startOta(path, onProgress)) ?? false;
  }

  protected override async onServicesDiscovered(device: BleDevice) {
    const { linkOf } = await import('./cooler_link');
    if (this.device === device) await linkOf(this).open(device);
  }

  protected override connectStatChange(connected: boolean) {
    const bean = this.coolerDeviceBean;
    if (connected) bean.deviceName = this.deviceName;
    else {
      this.hasNewFirmware = false;
      bean.firmwareVersion = '';
      bean.temperature = undefined;
      this.link?.close();
    }
  }

  private get isPlus() {
    return this.connected && this.deviceName === PLUS;
  }
}

export const coolerModel = once(() => new CoolerModel());
