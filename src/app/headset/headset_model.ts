import type { Subscription } from 'rxjs';
import { STATE_OFF } from '../../plugins/bluetooth_serial/bluetooth_serial';
import {
  plumageBluetoothSerial,
  type StaticBluetoothDevice,
} from '../../plugins/plumage_bluetooth_serial/plumage_bluetooth_serial';
import { ChangeNotifier } from '../kit/change_notifier';
import { Log } from '../kit/log';
import { once } from '../kit/once';
import { S } from '../text/s';
import type { CheckFirmwareUpdateData } from '../web/check_firmware_update_data';
import type { HeadsetLink } from './headset_link';
import { headsetMode } from './headset_mode';

const NAMES = ['Varnel Kite BT Earphones', 'Varnel Kite蓝牙游戏耳机'];
const isHeadset = ({ name }: StaticBluetoothDevice) => NAMES.some((own) => name?.includes(own));

/** How long the connect sheet says "Connected" before it offers to go on. */
const JUST_CONNECTED_MS = 1000;

const log = (message: unknown) => Log.i('HeadsetModel', message);
const failed = (error: unknown) => {
  log(error);
  return false;
};

/** The gaming headset as the screens see it. What it says to the app lies in its link. */
export class HeadsetModel extends ChangeNotifier {
  /** The headset that is connected, or the last that was found or has left. */
  device?: StaticBluetoothDevice;
  isScanning = false;
  connectionState: 'disconnected' | 'connecting' | 'connected' = 'disconnected';
  /** The first second of a connection. */
  showConnectedPrompt = false;

  readonly updateKind = 'headset';
  /** The last update check offered an image, and what that brings. */
  hasNewFirmware = false;
  updateData?: CheckFirmwareUpdateData;

  /** The connected headsets by their addresses. The app speaks to the one that came last. */
  private readonly present = new Map<string, StaticBluetoothDevice>();
  private loading?: Promise<HeadsetLink>;
  private search?: Subscription;
  private settling?: ReturnType<typeof setTimeout>;
  /** What has happened since an update began: a headset that takes one is left alone. */
  private missed?: (() => void)[];

  constructor() {
    super();
    const phone = plumageBluetoothSerial;
    phone.deviceInfo.subscribe((device) => this.afterUpdate(() => this.meet(device)));
    phone.onConnectStateChanged.subscribe((device) =>
      this.afterUpdate(() => {
        if (isHeadset(device) && !this.present.has(device.address)) this.meet(device);
      }),
    );
    // Of one that leaves, a phone may have forgotten the name, or still say that it is connected.
    phone.onDisConnectStateChanged.subscribe((device) =>
      this.afterUpdate(() => {
        const known = this.present.get(device.address);
        if (known || isHeadset(device)) this.lose({ ...device, ...known, isConnected: false });
      }),
    );
    phone.onStateChanged.subscribe((state) => {
      if (state !== STATE_OFF) return;
      this.cancelDiscovery();
      this.afterUpdate(() => {
        for (const device of this.present.values()) this.lose({ ...device, isConnected: false });
      });
    });
    phone.getBondedDevices().then((devices) => {
      for (const { address } of devices.filter(isHeadset))
        phone.connectDeviceByRealtek(address).catch(log);
    }, log);
  }

  get updateName() {
    return S.headsetTitleCard;
  }

  get isConnected() {
    return !!this.device?.isConnected;
  }

  get address() {
    return this.device?.address;
  }

  /** Percent; 0 until the headset has told it. */
  get battery() {
    return this.device?.battery ?? 0;
  }

  get isCharged() {
    return this.battery > 50;
  }

  get playMode() {
    return headsetMode.isGame ? 'game' : 'music';
  }

  async setPlayMode(isGame: boolean, hasLhdc?: boolean) {
    (await this.loadLink())?.changeMode(isGame, hasLhdc);
  }

  /** Gives the headset the light that the app keeps for it. Each connection begins with that too. */
  async sendLedColorParam() {
    if (this.isConnected) (await this.loadLink())?.sendLedColorParam();
  }

  /** Searches until a headset is found, or until `cancelDiscovery`. */
  startDiscovery() {
    this.cancelDiscovery();
    if (!this.isConnected) this.settle('disconnected');
    this.isScanning = true;
    this.notifyListeners();
    this.search = plumageBluetoothSerial.discoveryDevice.subscribe({
      next: (device) => {
        if (!isHeadset(device)) return;
        log(`device.name: ${device.name}`);
        // The phone may have it for its sound already; the app has no way to it yet.
        this.device = this.present.get(device.address) ?? { ...device, isConnected: false };
        this.cancelDiscovery();
      },
      error: (error) => {
        log(error);
        this.cancelDiscovery();
      },
    });
  }

  cancelDiscovery() {
    if (!this.isScanning) return;
    this.isScanning = false;
    this.search?.unsubscribe();
    plumageBluetoothSerial.cancelDiscovery().catch(log);
    this.notifyListeners();
  }

  /** Connects the headset that was found. */
  async bondDevice() {
    const { device } = this;
    if (!device) return;
    this.settle('connecting');
    this.notifyListeners();
    const isBonded = await plumageBluetoothSerial.bondDeviceAtAddress(device.address).catch(failed);
    log(`bondDevice: ${isBonded}`);
    if (isBonded || this.device !== device) return;
    this.settle('disconnected');
    this.notifyListeners();
  }

  /** Lets the phone forget the headset, which then leaves. Answers whether it did. */
  async removeBond() {
    const { device } = this;
    if (!device) return false;
    return plumageBluetoothSerial.removeDeviceBondWithAddress(device.address).catch(failed);
  }

  /** Gives the headset the image in a file. Answers whether the headset has taken it. */
  async startOta(path: string, onProgress: (percent: number) => void) {
    const { device } = this;
    const link = await this.loadLink();
    if (!link || !device?.isConnected || this.missed) return false;
    this.missed = [];
    const isTaken = await link.startOta(device.address, path, onProgress).catch(failed);
    const { missed } = this;
    this.missed = undefined;
    this.hasNewFirmware = false;
    for (const event of missed) event();
    this.notifyListeners();
    return isTaken;
  }

  /** Takes what has happened when no update runs any more: who is there counts by then. */
  private afterUpdate(event: () => void) {
    if (this.missed) this.missed.push(event);
    else event();
  }

  /** A headset has connected, or tells more of itself. */
  private meet(device: StaticBluetoothDevice) {
    if (!device.isConnected) return this.lose(device);
    this.present.delete(device.address);
    this.present.set(device.address, device);
    this.turnTo(device);
  }

  private lose(device: StaticBluetoothDevice) {
    this.present.delete(device.address);
    if (device.address !== this.device?.address) return;
    this.turnTo(device);
    const other = [...this.present.values()].at(-1);
    if (other) this.turnTo(other);
  }

  private turnTo(device: StaticBluetoothDevice) {
    const known = device.address === this.device?.address ? this.device : undefined;
    const { version = known?.version, battery = known?.battery } = device;
    this.device = { ...device, version, battery };
    if (!known || !device.isConnected) this.hasNewFirmware = false;
    if (device.isConnected) {
      this.cancelDiscovery();
      this.welcome();
      void this.open(device);
    } else {
      this.settle('disconnected');
      this.loading?.then((link) => link.close(device.address)).catch(log);
    }
    this.notifyListeners();
  }

  private async open(device: StaticBluetoothDevice) {
    const link = await this.loadLink();
    if (this.isConnected && this.device?.address === device.address) link?.open(device);
  }

  private async loadLink() {
    this.loading ??= import('./headset_link').then(({ HeadsetLink }) => new HeadsetLink(this));
    try {
      return await this.loading;
    } catch (error) {
      log(error);
      this.loading = undefined;
      return undefined;
    }
  }

  private welcome() {
    if (this.connectionState === 'connected' || this.showConnectedPrompt) return;
    this.showConnectedPrompt = true;
    this.settling = setTimeout(() => {
      this.settle('connected');
      this.notifyListeners();
    }, JUST_CONNECTED_MS);
  }

  private settle(state: HeadsetModel['connectionState']) {
    clearTimeout(this.settling);
    this.showConnectedPrompt = false;
    this.connectionState = state;
  }
}

export const headsetModel = once(() => new HeadsetModel());
