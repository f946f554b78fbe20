import { Subject, type Subscription, skipWhile } from 'rxjs';
import type {
  BleDevice,
  ConnectionState,
  ScanResult,
} from '../../plugins/bluetooth_le/bluetooth_le';
import { ChangeNotifier } from '../kit/change_notifier';
import { Log } from '../kit/log';
import { restAfter } from '../kit/patience';
import { pause } from '../kit/pause';
import { BluetoothManagerCenter } from './bluetooth_manager_center';
import { BluetoothStateUtils } from './bluetooth_state_utils';
import { CacheDeviceManager } from './cache_device_manager';

/** How long an accessory counts as just connected. */
const JUST_CONNECTED_MS = 1000;

/** Some of these coolers advertise a blank behind their name. */
const shownName = (name: string) => name.replace(/^(Varnel Kite Chillvane Pro) $/, '$1');

/** An accessory on Bluetooth Low Energy: found, connected, and back by itself after a drop. */
export abstract class LowEnergyAccessory extends ChangeNotifier {
  connected = false;
  /** A search for the user is on and has found nothing yet. */
  scanning = false;
  /** The last search for the user has not begun: the phone refused, or the user chose nothing. */
  cannotSearch = false;
  /** The first second of a connection. */
  justConnected = false;
  connectionState: ConnectionState = 'disconnected';
  /** The advertised name. */
  deviceName = '';
  /** Found, and waiting for the user to connect it. */
  scanDevice?: BleDevice;
  /** It could not be connected, and hasn't been heard since. */
  isMissed = false;
  /** The connected one. */
  device?: BleDevice;
  /** Of the one that is connected, or was last. */
  address?: string;
  /** Emits once in each connection, as soon as the accessory can be spoken to. */
  readonly opened = new Subject<void>();
  protected readonly tag: string = 'LowEnergyAccessory';
  /** Milliseconds that an attempt to connect may take, where that is not left to the phone. */
  protected readonly connectLimit?: number;
  /** Milliseconds that an accessory is left alone before each attempt. */
  protected readonly connectDelay: number = 0;
  /** Of several that are heard at once the user is offered the first, not the last. */
  protected readonly offersFirst: boolean = false;

  /** The user is looking for an accessory, and decides what is connected. */
  private isAsking = false;
  /** The found one, once the user has tried to connect it: then it may come back by itself. */
  private tried?: BleDevice;
  /** Takes what the phone's scan hears. */
  private scanSubscription?: Subscription;
  /** Ends the connection, or the attempt to make one, when it is unsubscribed. */
  private connectionSubscription?: Subscription;
  private settling?: ReturnType<typeof setTimeout>;
  /** How often the connection has ended since the accessory could last be spoken to. */
  private failures = 0;

  constructor() {
    super();
    // The phone may answer at once, and then would meet a half-made model.
    queueMicrotask(() => {
      this.follow();
      BluetoothStateUtils.bleEnableStream.subscribe((usable) => {
        if (!usable) {
          this.stopScan();
          this.endConnection();
        } else if (this.isAsking && (!this.scanDevice || this.isMissed)) this.search();
        else this.follow();
        this.notifyListeners();
      });
    });
  }

  /** Begins to look for an accessory for the user. */
  search() {
    void this.seek(this.names);
  }

  /** Without names, the phone doesn't let the user choose once more. */
  protected async seek(names?: string[], scanning = true) {
    this.isAsking = true;
    this.cannotSearch = false;
    if (this.device) this.resetState();
    else this.endConnection();
    if (this.scanDevice && !this.isWanted(this.scanDevice)) this.scanDevice = undefined;
    const search = this.listen(this.pick);
    this.scanning = scanning;
    this.notifyListeners();
    if ((await BluetoothManagerCenter.reScan(names)) || search.closed) return;
    this.cannotSearch = true;
    this.stopScan();
    this.notifyListeners();
  }

  /** The user looks no longer. */
  endSearch() {
    this.stopScan();
    this.stopAsking();
    this.follow();
  }

  /** Never rejects: a failed attempt is seen in the state. */
  async connect(device: BleDevice) {
    if (device === this.scanDevice) this.tried = device;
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
          this.followLater();
        }
      });
    connection.add(() => this.disconnect(device));
    this.connectionSubscription = connection;
    if (this.connectDelay) await pause(this.connectDelay);
    if (connection.closed) return;
    try {
      await device.connect({ limit: this.connectLimit });
    } catch (error) {
      Log.i(this.tag, error);
      if (connection.closed || this.connected) return;
      // The phone may reach it only as the one that it hears anew. The user learns of the failure.
      if (this.isAsking) {
        this.isMissed = true;
        return this.seek(undefined, false);
      }
      this.connectionState = 'disconnected';
      this.notifyListeners();
      this.followLater();
    }
  }

  disconnect(device?: BleDevice) {
    device?.disconnect().catch((error) => Log.i(this.tag, error));
  }

  /** An accessory of this kind is one whose name contains one of these. */
  protected abstract get names(): string[];

  /** By which a device is known and remembered. */
  protected nameOf(device: BleDevice) {
    return device.lastAdvertisedName;
  }

  /**
   * Called once after each connect; here the accessory's own protocol begins. When that fails, the
   * accessory is connected anew after a rest.
   */
  protected async onServicesDiscovered(_device: BleDevice) {}

  /** Called after each connect and each end of a connection; the listeners are told next. */
  protected connectStatChange(_connected: boolean) {}

  /** Whether it was connected before, and so may come back by itself. */
  protected mayReturn(device: BleDevice) {
    return CacheDeviceManager.isKnown(this.nameOf(device), device.remoteId);
  }

  private isWanted(device: BleDevice) {
    return this.names.some((name) => this.nameOf(device).includes(name));
  }

  private stopAsking() {
    if (this.isAsking) BluetoothManagerCenter.goOn();
    this.isAsking = false;
  }

  private stopScan() {
    this.scanning = false;
    this.scanSubscription?.unsubscribe();
  }

  private listen(take: (results: ScanResult[]) => void) {
    this.stopScan();
    this.scanSubscription = BluetoothManagerCenter.plumageBlueScanStream.subscribe(take);
    return this.scanSubscription;
  }

  private readonly pick = (results: ScanResult[]) => {
    const fitting = results.filter(({ device }) => this.isWanted(device));
    const found = fitting.at(this.offersFirst ? 0 : -1);
    if (!found) return;
    if (!this.connected) this.deviceName = shownName(found.device.lastAdvertisedName);
    // Found anew, it waits for the user again. One that was missed is only back.
    if (!this.isMissed) this.tried = undefined;
    this.scanDevice = found.device;
    this.isMissed = false;
    this.stopScan();
    this.notifyListeners();
  };

  private onConnected(device: BleDevice) {
    Log.i(this.tag, 'event3: connected');
    this.stopAsking();
    this.scanDevice = undefined;
    this.isMissed = false;
    this.device = device;
    this.address = device.remoteId;
    this.deviceName = shownName(device.lastAdvertisedName);
    CacheDeviceManager.addDevice(this.nameOf(device), device.remoteId);
    this.connected = true;
    this.justConnected = true;
    this.settling = setTimeout(() => {
      this.justConnected = false;
      this.connectionState = 'connected';
      this.notifyListeners();
    }, JUST_CONNECTED_MS);
    this.connectStatChange(true);
    void this.begin(device);
    this.notifyListeners();
  }

  private async begin(device: BleDevice) {
    const connection = this.connectionSubscription;
    try {
      await this.onServicesDiscovered(device);
      if (connection?.closed) return;
      this.failures = 0;
      this.opened.next();
    } catch (error) {
      Log.i(this.tag, error);
      if (!connection?.closed) this.disconnect(device);
    }
  }

  private endConnection() {
    this.connectionSubscription?.unsubscribe();
    this.resetState();
    this.connected = false;
    if (this.device) this.connectStatChange(false);
    this.device = undefined;
  }

  private resetState() {
    clearTimeout(this.settling);
    this.justConnected = false;
    this.connectionState = 'disconnected';
  }

  private followLater() {
    setTimeout(() => this.follow(), restAfter(++this.failures));
  }

  /** Lets an accessory that was connected before come back by itself. */
  private follow() {
    const isBusy = this.isAsking || this.connected || this.connectionState !== 'disconnected';
    if (isBusy || !BluetoothStateUtils.bleEnable) return;
    if (!CacheDeviceManager.knowsAny(this.names)) return;
    // What is heard but can't be connected is no reason to search all night.
    if (this.failures < 2) BluetoothManagerCenter.stayAwake();
    this.listen(this.connectKnown);
    void BluetoothManagerCenter.reScan();
  }

  /** What the user has found and left alone waits for the user. */
  private readonly connectKnown = (results: ScanResult[]) => {
    const devices = results.map(({ device }) => device);
    const device = this.names
      .flatMap((name) => devices.filter((one) => this.nameOf(one).includes(name)))
      .find((one) => (one !== this.scanDevice || one === this.tried) && this.mayReturn(one));
    if (device) void this.connect(device);
  };
}
