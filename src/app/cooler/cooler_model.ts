import { BluetoothModel } from '../bluetooth/bluetooth_model';
import { SpUtil } from '../kit/sp_util';
import { DeviceKind, Util } from '../kit/util';
import { S } from '../text/s';
import type { CheckFirmwareUpdateData } from '../web/check_firmware_update_data';

const PLUS = 'Varnel Kite Chillvane Plus';

interface CoolerKind {
  title: () => string;
  image: string;
  /** Adapts its cooling by itself. */
  isAi?: boolean;
}

const coolers: Record<number, CoolerKind> = {
  [DeviceKind.chillvane2Pro]: {
    title: () => S.aiCoolerKuangTitle,
    image: 'device_manager_cooler_ai',
    isAi: true,
  },
  [DeviceKind.chillvane3Pro]: {
    title: () => S.cooler_3_pro_name,
    image: 'cooler_3pro_bg',
  },
  [DeviceKind.gripfrost3Pro]: {
    title: () => S.cooler_4_pro_name,
    image: 'cooler_dov_3pro_bg',
    isAi: true,
  },
  [DeviceKind.chillvane4Pro]: {
    title: () => S.cooler_lite_4_pro_name,
    image: 'cooler_4pro_bg',
    isAi: true,
  },
  [DeviceKind.gripfrost4Pro]: {
    title: () => S.cooler_dov_4_pro_name,
    image: 'cooler_dov_4pro_bg',
    isAi: true,
  },
};

/** What the connected cooler last reported. */
export class CoolerDeviceBean {
  /** The advertised name. */
  deviceName = '';
  /** Degrees Celsius. */
  temperature = 0;
  fanMode = -1;
}

/** The phone cooler as the screens see it. */
export class CoolerModel extends BluetoothModel {
  readonly coolerDeviceBean = new CoolerDeviceBean();
  /** The kind that is looked for while no cooler is known. */
  scanDeviceType: number = DeviceKind.gripfrost3Pro;
  updateData?: CheckFirmwareUpdateData;

  getVKDeviceType() {
    return this.deviceName ? Util.getVKDeviceType(this.deviceName) : this.scanDeviceType;
  }

  get isAiCooler() {
    return this.connected && coolers[this.getVKDeviceType()]?.isAi === true;
  }

  getTitle(kind = this.getVKDeviceType()) {
    if (kind === DeviceKind.chillvanePro)
      return `${S.coolerConnectTitle}${this.isPlus ? ' 标准版' : ' Pro'}`;
    return coolers[kind]?.title() ?? S.coolerDisconnectTitle;
  }

  getImage(kind = this.getVKDeviceType()) {
    const clip = this.isPlus ? 'device_manager_cooler_plus' : 'device_manager_cooler';
    return coolers[kind]?.image ?? clip;
  }

  setFanMode(mode: number) {
    void SpUtil.putBool('cooler_set_parameter', true);
    this.coolerDeviceBean.fanMode = mode;
    this.notifyListeners();
  }

  private get isPlus() {
    return this.connected && this.deviceName === PLUS;
  }
}
