import type { Subscription } from 'rxjs';
import {
  type BluetoothDevice,
  bluetoothSerial,
  STATE_OFF,
} from '../../plugins/bluetooth_serial/bluetooth_serial';
import type { BluetoothDeviceBean } from '../bluetooth/bluetooth_device_bean';
import { Log } from '../kit/log';
import { type BaseDeviceBean, EarbudsModel } from './earbuds_model';
import type { PeripheralOtaState, PeripheralState } from './peripheral_state';

const log = (message: unknown) => Log.i('BondedEarbudsModel', message);

/** What speaks to the earbuds. */
export interface EarbudsLink<Bean> {
  /** Begins to talk with a pair that has just come. */
  open(address: string): void;
  /** Ends the talk, and forgets what the pair has told. */
  close(): void;
  /** Sends a new value, and answers whether the earbuds have taken it. */
  change(wanted: Partial<Bean>): Promise<boolean>;
}

/** Earbuds that the phone bonds with. Of several pairs the model turns to the one that came last. */
export abstract class BondedEarbudsModel<Bean extends BaseDeviceBean> extends EarbudsModel<Bean> {
  private link?: EarbudsLink<Bean>;
  private loading?: Promise<EarbudsLink<Bean>>;
  /** The pairs that the phone is connected to, the newest last. */
  private pairs: BluetoothDeviceBean[] = [];
  private search?: Subscription;
  /** The user's latest attempt to connect; while it lasts, pairs may come and go. */
  private attempt?: object;
  private otaState: PeripheralOtaState = 'IDLE';
  /** A pair has come or gone since the update began. */
  private isOutdated = false;

  /** The earbuds are known by their exact name. */
  constructor(private readonly name: string) {
    super();
    bluetoothSerial.deviceState.subscribe((device) => this.note(device));
    bluetoothSerial.adapterState.subscribe((state) => {
      if (state !== STATE_OFF) return;
      this.pairs = [];
      this.attempt = undefined;
      this.turnTo(undefined);
    });
    bluetoothSerial
      .getBondedDevices()
      .then((devices) => devices.filter(({ isConnected }) => isConnected).forEach(this.note))
      .catch(log);
  }

  scan() {
    this.endSearch();
    this.scanDevice = undefined;
    this.show('SCANING');
    this.search = bluetoothSerial.discovery.subscribe({
      next: (device) => {
        if (device.name !== this.name) return;
        this.endSearch();
        this.scanDevice = this.describe(device);
        this.show('SCANEND');
      },
      error: (error) => {
        log(error);
        this.show('DISCONNECTED');
      },
    });
  }

  stopScan() {
    this.endSearch();
    this.scanDevice = undefined;
    this.show('SCANEND');
    // It may have come while the user tried to connect it.
    if (this.pairs.length) this.turnTo(this.pairs.at(-1));
  }

  /** Connects the earbuds that the scan has found. */
  async connect() {
    const device = this.scanDevice;
    if (!device) return;
    const attempt = {};
    this.attempt = attempt;
    this.show('CONNECTING');
    const isBonded = await bluetoothSerial.bondDeviceAtAddress(device.address).catch((error) => {
      log(error);
      return false;
    });
    const isLatest = this.attempt === attempt;
    if (isLatest) this.attempt = undefined;
    if (isBonded) this.note({ name: this.name, address: device.address, isConnected: true });
    else if (isLatest) this.turnTo(this.pairs.at(-1));
  }

  get isUpdating() {
    return this.otaState === 'UPDATING';
  }

  /** The link is left alone during an update. Then it begins anew, unless nothing has changed. */
  setOtaState(state: PeripheralOtaState) {
    this.otaState = state;
    if (state === 'SUCCESS' || this.isOutdated) this.turnTo(this.connectedDevice);
  }

  /** Called once, at the first connection: the link's code comes with it. */
  protected abstract makeLink(): Promise<EarbudsLink<Bean>>;

  /** Shows a new value at once; answers whether the earbuds have taken it. */
  protected async change(wanted: Partial<Bean>) {
    const { connectedDevice } = this;
    if (!connectedDevice) return false;
    const link = this.link ?? (await this.loadLink());
    if (!link || connectedDevice !== this.connectedDevice) return false;
    return link.change(wanted);
  }

  private async loadLink() {
    try {
      this.loading ??= this.makeLink();
      this.link = await this.loading;
    } catch (error) {
      log(error);
      this.loading = undefined;
    }
    return this.link;
  }

  private readonly describe = (device: BluetoothDevice): BluetoothDeviceBean => ({
    name: this.name,
    address: device.address,
    serialDevice: device,
  });

  /** Takes what the phone says of a bonded device. */
  private readonly note = (device: BluetoothDevice) => {
    // Of a pair that has just been unpaired, a phone may not know the name any more.
    const isKnown = this.pairs.some(({ address }) => address === device.address);
    if (device.name !== this.name && !isKnown) return;
    const { connectedDevice } = this;
    const isShown = device.address === connectedDevice?.address;
    // A phone may tell it once for each profile, or after a drop that it hasn't told: the pair is read
    // anew, and what has been chosen meanwhile stays.
    if (isShown && device.isConnected && this.isConnected && !this.isUpdating)
      return void this.open(connectedDevice);
    this.pairs = this.pairs.filter(({ address }) => address !== device.address);
    if (device.isConnected) this.pairs.push(this.describe(device));
    if ((isShown || device.isConnected) && !this.attempt) this.turnTo(this.pairs.at(-1));
  };

  private turnTo(device?: BluetoothDeviceBean) {
    this.connectedDevice = device;
    if (device) this.keepOfferFor(device.address);
    this.isOutdated = this.isUpdating;
    if (this.isOutdated) return this.notifyListeners();
    this.endSearch();
    this.link?.close();
    if (device) void this.open(device);
    this.show(device ? 'CONNECTED' : 'DISCONNECTED');
  }

  private async open(device: BluetoothDeviceBean) {
    const link = await this.loadLink();
    if (this.connectedDevice === device) link?.open(device.address);
  }

  private endSearch() {
    this.attempt = undefined;
    if (!this.search) return;
    this.search.unsubscribe();
    this.search = undefined;
    void bluetoothSerial.cancelDiscovery().catch(log);
  }

  private show(state: PeripheralState) {
    this.state = state;
    this.notifyListeners();
  }
}
