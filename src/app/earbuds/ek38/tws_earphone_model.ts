import type { BluetoothDeviceBean } from '../../bluetooth/bluetooth_device_bean';
import { ChangeNotifier } from '../../kit/change_notifier';
import { Log } from '../../kit/log';
import { once } from '../../kit/once';
import type { CheckFirmwareUpdateData } from '../../web/check_firmware_update_data';
import { NewUpgradeRepository } from '../../web/new_upgrade_repository';
import { TwsRepository, type TwsSoundListBean } from '../../web/tws_repository';
import type { PeripheralOtaState, PeripheralState } from '../peripheral_state';
import { TwsEarphoneDevice } from './tws_earphone_device';
import { TwsEarphoneSerialPeripheral } from './tws_earphone_serial_peripheral';

const VOLUME_DELAY = 400;

/** The EK38 earbuds as the screens see them. */
export class TwsEarphoneModel extends ChangeNotifier {
  state: PeripheralState = 'DISCONNECTED';
  /** The link's own record. After a change, pages write the new value into it and notify. */
  deviceBean = new TwsEarphoneDevice();
  /** The earbuds that the last scan found. */
  scanDevice?: BluetoothDeviceBean;
  connectedDevice?: BluetoothDeviceBean;
  /** The last answer to an update check. */
  updateData?: CheckFirmwareUpdateData;
  hasUpdate = false;
  fileUrl?: string;
  /** The voice packs on offer. */
  soundList?: TwsSoundListBean;

  private isChangingVolume = false;
  private readonly peripheral = new TwsEarphoneSerialPeripheral();

  constructor() {
    super();
    this.peripheral.stateSubject.subscribe((state) => {
      this.state = state;
      this.notifyListeners();
    });
    this.peripheral.deviceBeanSubject.subscribe((bean) => {
      this.deviceBean = bean;
      this.notifyListeners();
    });
    this.peripheral.connectedDeviceSubject.subscribe((device) => {
      this.connectedDevice = device;
      this.notifyListeners();
    });
  }

  scan() {
    this.scanDevice = undefined;
    this.peripheral.scan((device) => {
      this.scanDevice = device;
      this.notifyListeners();
    });
  }

  stopScan() {
    this.peripheral.stopScan();
    this.scanDevice = undefined;
  }

  /** Connects the earbuds that the scan has found. */
  connect() {
    if (this.scanDevice) void this.peripheral.connect(this.scanDevice);
    this.notifyListeners();
  }

  /** 1 game mode, 0 music mode. */
  changeProcessMode(mode: number) {
    this.peripheral.changeProcessMode(mode);
  }

  /** The language of the prompts: 0 Chinese, 1 English. */
  changeVoiceMode(mode: number) {
    this.peripheral.changeVoiceMode(mode);
  }

  /** In-ear detection: 1 on, 0 off. */
  changeCheckInsert(flag: number) {
    this.peripheral.changeCheckInsert(flag);
  }

  /** Selects an installed voice pack by its `SoundType`. */
  changeVoiceIndex(index: number) {
    this.peripheral.changeVoiceIndex(index);
  }

  /** The action codes of all twelve gestures, as `deviceBean.clickEvents` gives them. */
  changeClickEvent(codes: number[]) {
    this.peripheral.changeClickEvent(codes);
  }

  /** Shows new action codes before the earbuds have answered. */
  setDeviceBean(codes: number[]) {
    this.deviceBean.clickEvents = codes;
    this.notifyListeners();
  }

  /** Sends the first volume of a quick series; the callback learns whether it was accepted. */
  changeVoiceVolume(volume: number, onAnswer: (accepted: boolean) => void) {
    if (this.isChangingVolume) return;
    this.isChangingVolume = true;
    setTimeout(() => {
      this.peripheral.changeVoiceVolume(volume, onAnswer);
      this.isChangingVolume = false;
    }, VOLUME_DELAY);
  }

  setOtaState(state: PeripheralOtaState) {
    this.peripheral.setOtaState(state);
  }

  /** Asks for a newer firmware. After a failure, which the caller learns, all stays as it was. */
  async checkFirmware() {
    const { version } = this.deviceBean;
    this.updateData = await NewUpgradeRepository.checkVersion(version, 'Tws-Earphone-EK38');
    const { FileUrl, FileSize = 0 } = this.updateData ?? {};
    this.hasUpdate = Boolean(FileUrl) && FileSize > 0;
    if (this.hasUpdate) this.fileUrl = FileUrl;
    this.notifyListeners();
  }

  /** Asks for the voice packs that suit the firmware. After a failure the old list stays. */
  async getTwsSoundList() {
    try {
      this.soundList = await TwsRepository.twsSoundList(this.deviceBean.version);
      this.notifyListeners();
    } catch (error) {
      Log.i('TwsEarphoneModel', error);
    }
  }
}

export const twsEarphoneModel = once(() => new TwsEarphoneModel());
