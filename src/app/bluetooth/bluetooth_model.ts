import { type Subscription, skipWhile } from 'rxjs';
import type {
  BleCharacteristic,
  BleDevice,
  BleService,
  ConnectionState,
  ScanResult,
} from '../../plugins/bluetooth_le/bluetooth_le';
import { ChangeNotifier } from '../kit/change_notifier';
import { showToast } from '../kit/dialogs/toast';
import { Log } from '../kit/log';
import type { replace } from '../kit/navigation/navigation';
import { S } from '../text/s';
import { BluetoothManagerCenter } from './bluetooth_manager_center';
import { BluetoothStateUtils } from './bluetooth_state_utils';
import { CacheDeviceManager } from './cache_device_manager';

/** How long the connect sheet says "Connected" before it offers to go on. */
const JUST_CONNECTED_MS = 1000;
const RESCAN_AFTER_MS = 500;

/** Some of these coolers advertise a blank behind their name. */
const shownName = (name: string) => name.replace(/^(Varnel Kite Chillvane Pro) $/, '$1');

/** What the connect sheet shows of an accessory, and the page that it leads to. */
export interface DeviceCardConfig {
  title: string;
  image: string;
  openPage(open: typeof replace): void;
}

/** A Bluetooth Low Energy accessory: found, connected, and back by itself after a drop. */
export abstract class BluetoothModel extends ChangeNotifier {
  connected = false;
  /** A search for the user is on and has found nothing yet. */
  scanning = false;
  /** The first second of a connection. */
  justConnected = false;
  connectionState: ConnectionState = 'disconnected';
  /** The advertised name. */
  deviceName = '';
  /** Percent; -1 until the accessory has told it. */
  battery = -1;
  /** Found, and waiting for the user to connect it. */
  scanDevice?: BleDevice;
  /** The connected one. */
  device?: BleDevice;
  services?: BleService[];
  batteryCharacteristic?: BleCharacteristic;
  protected readonly tag: string = 'BluetoothModel';

  private filters: string[] = [];
  /** The names that the open connect sheet looks for. */
  private wanted?: string[];
  /** Takes what the phone's scan hears. */
  private scanSubscription?: Subscription;
  /** Ends the connection, or the attempt to make one, when it is unsubscribed. */
  private connectionSubscription?: Subscription;
  private settling?: ReturnType<typeof setTimeout>;

  constructor() {
    super();
    BluetoothStateUtils.bleEnableStream.subscribe((usable) => {
      if (!usable) {
        this.stopScan();
        this.endConnection();
      }
      this.notifyListeners();
    });
    // The app's first scan is about to begin.
    this.listen(this.connectKnown);
  }

  abstract get cardConfig(): DeviceCardConfig;

  get isConnected() {
    return this.connected && BluetoothStateUtils.bleEnable;
  }

  /** An accessory of this kind is one whose advertised name contains one of these. */
  setFilters(names: string[]) {
    this.filters = names;
  }

  /** Lets the user find and connect an accessory in the connect sheet. Ends with the sheet. */
  async startScan(names = this.filters) {
    const isOpen = this.wanted !== undefined;
    this.wanted = names;
    if (isOpen) return;
    try {
      const { mayScan, showConnect } = await import('./show_connect');
      if (!(await mayScan())) return;
      if (this.device) this.resetState();
      else this.endConnection();
      if (!this.matches(this.scanDevice?.lastAdvertisedName)) this.scanDevice = undefined;
      this.listen(this.pick);
      this.scanning = true;
      this.notifyListeners();
      void BluetoothManagerCenter.reScan();
      await showConnect(this).finally(() => {
        this.scanning = false;
        this.follow();
      });
    } catch (error) {
      Log.i(this.tag, `startScan error ${error}`);
      showToast(S.timeoutConnectError);
    } finally {
      this.wanted = undefined;
    }
  }

  /** Never rejects: a failed attempt is seen in the state. */
  async connect(device: BleDevice) {
    this.stopScan();
    this.endConnection();
    this.connectionState = 'connecting';
    this.notifyListeners();
    const connection = device.connectionState
      // The phone first repeats how things stood before.
      .pipe(skipWhile((state) => state !== 'connected'))
      .subscribe((state) => {
        Log.i(this.tag, `event2: ${state}`);
        if (state === 'connected') this.onConnected(device);
        if (state === 'disconnected') {
          this.endConnection();
          this.notifyListeners();
          setTimeout(() => this.follow(), RESCAN_AFTER_MS);
        }
      });
    connection.add(() => this.disconnect(device));
    this.connectionSubscription = connection;
    try {
      await device.connect();
    } catch (error) {
      Log.i(this.tag, error);
      if (connection.closed || this.connected) return;
      this.connectionState = 'disconnected';
      this.notifyListeners();
      // In the sheet, the user says whether to try again.
      if (!this.wanted) this.follow();
    }
  }

  disconnect(device?: BleDevice) {
    device?.disconnect().catch((error) => Log.i(this.tag, error));
  }

  async readCharacteristic(characteristic?: BleCharacteristic) {
    return this.reachable(characteristic).read();
  }

  /** Never rejects: answers whether the phone has sent the value. */
  async writeCharacteristic(
    characteristic: BleCharacteristic | undefined,
    values: number[],
    { withoutResponse = true } = {},
  ) {
    try {
      await this.reachable(characteristic).write(values, { withoutResponse });
      return true;
    } catch (error) {
      Log.i(this.tag, `写入报错 ${error} \nerror cmd:${values}`);
      return false;
    }
  }

  async readBattery() {
    if (this.batteryCharacteristic) {
      const [level] = await this.readCharacteristic(this.batteryCharacteristic);
      this.battery = level ?? this.battery;
      this.notifyListeners();
      Log.i(this.tag, `battery ${this.battery}`);
    }
    return this.battery;
  }

  /**
   * Called once after each connect; here the accessory's own protocol begins. When that fails, the
   * accessory is connected anew.
   */
  protected async onServicesDiscovered(_device: BleDevice) {}

  /** Called after each connect and each end of a connection; the listeners are told next. */
  protected connectStatChange(_connected: boolean) {}

  private get names() {
    return this.wanted ?? this.filters;
  }

  private matches = (name = '') => this.names.some((wanted) => name.includes(wanted));

  private reachable(characteristic?: BleCharacteristic) {
    if (!this.connected) throw new Error('device not connect');
    if (!characteristic) throw new Error('characteristic is null');
    return characteristic;
  }

  private stopScan() {
    this.scanning = false;
    this.scanSubscription?.unsubscribe();
  }

  private listen(take: (results: ScanResult[]) => void) {
    this.stopScan();
    this.scanSubscription = BluetoothManagerCenter.plumageBlueScanStream.subscribe(take);
  }

  private readonly pick = (results: ScanResult[]) => {
    const found = results.findLast(({ advertisedName }) => this.matches(shownName(advertisedName)));
    if (!found) return;
    if (!this.connected) this.deviceName = shownName(found.advertisedName);
    this.scanDevice = found.device;
    this.stopScan();
    this.notifyListeners();
  };

  private onConnected(device: BleDevice) {
    const name = device.lastAdvertisedName;
    Log.i(this.tag, 'event3: connected');
    this.scanDevice = undefined;
    this.device = device;
    this.deviceName = shownName(name);
    CacheDeviceManager.addDevice(name, device.remoteId);
    this.connected = true;
    this.justConnected = true;
    this.settling = setTimeout(() => {
      this.justConnected = false;
      this.connectionState = 'connected';
      this.notifyListeners();
    }, JUST_CONNECTED_MS);
    this.connectStatChange(true);
    this.onServicesDiscovered(device).catch((error) => {
      Log.i(this.tag, error);
      this.disconnect(device);
    });
    this.notifyListeners();
  }

  private endConnection() {
    this.connectionSubscription?.unsubscribe();
    this.resetState();
    this.connected = false;
    if (this.device) this.connectStatChange(false);
    this.device = undefined;
    this.services = undefined;
  }

  private resetState() {
    clearTimeout(this.settling);
    this.justConnected = false;
    this.connectionState = 'disconnected';
  }

  /** Lets an accessory that was connected before come back by itself. */
  private follow() {
    const isBusy = this.scanning || this.connected || this.connectionState !== 'disconnected';
    if (isBusy || !BluetoothStateUtils.bleEnable) return;
    this.listen(this.connectKnown);
    void BluetoothManagerCenter.reScan();
  }

  /** What the connect sheet has found and the user has left waits for the user. */
  private readonly connectKnown = (results: ScanResult[]) => {
    if (!CacheDeviceManager.knowsAny(this.names)) return this.stopScan();
    const devices = results.map(({ device }) => device);
    const device = this.names
      .flatMap((name) => devices.filter((one) => one.lastAdvertisedName.includes(name)))
      .find(
        (one) =>
          one !== this.scanDevice &&
          CacheDeviceManager.isKnown(one.lastAdvertisedName, one.remoteId),
      );
    if (device) void this.connect(device);
  };
}
