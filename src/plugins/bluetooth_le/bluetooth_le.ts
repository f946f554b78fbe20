import {
  BehaviorSubject,
  distinctUntilChanged,
  firstValueFrom,
  from,
  map,
  Subscription,
  TimeoutError,
  timeout,
} from 'rxjs';
import { eventChannel, MethodChannel } from '../channel';

export type AdapterState =
  'unknown' | 'unavailable' | 'unauthorized' | 'turningOn' | 'on' | 'turningOff' | 'off';

export type ConnectionState = 'disconnected' | 'connecting' | 'connected' | 'disconnecting';

export interface Advertisement {
  remoteId: string;
  /** Empty when the device tells none. */
  advertisedName: string;
  /** The bytes behind each company id; left out by a phone that can't tell them. */
  manufacturerData?: Record<number, Uint8Array>;
  rssi: number;
}

export interface CharacteristicProperties {
  read?: boolean;
  write?: boolean;
  writeWithoutResponse?: boolean;
  notify?: boolean;
}

/** All UUIDs are written in full and in lower case. */
export interface ServiceDescription {
  uuid: string;
  characteristics: { uuid: string; properties: CharacteristicProperties }[];
}

export interface CharacteristicAddress {
  remoteId: string;
  service: string;
  characteristic: string;
}

/**
 * The phone carries the requests to a device out one after another, in the order of the calls.
 * Each of its states is told from the current one on.
 */
export type BluetoothLeMethods = {
  /**
   * Finds whatever advertises, until `stopScan`. Where the user looks for an accessory, `names` tells
   * how its name may begin. A phone that can only let the user choose does so then, and fails when
   * nothing is chosen.
   */
  startScan(names?: string[]): void;
  stopScan(): void;
  /** Answers when the device is connected and the size of its packets is agreed. */
  connect(args: { remoteId: string; mtu: number }): void;
  /** Ends a connection, or the attempt to make one. */
  disconnect(remoteId: string): void;
  discoverServices(remoteId: string): ServiceDescription[];
  setNotifyValue(args: CharacteristicAddress & { enable: boolean }): void;
  read(args: CharacteristicAddress): Uint8Array;
  write(args: CharacteristicAddress & { value: Uint8Array; withoutResponse: boolean }): void;
};

const channel = new MethodChannel<BluetoothLeMethods>('bluetooth_le/methods');

const MTU = 512;
const CONNECT_LIMIT = 35_000;
const REQUEST_LIMIT = 15_000;

const within = <T>(limit: number, answer: Promise<T>) =>
  firstValueFrom(from(answer).pipe(timeout(limit)));

export interface CharacteristicValue {
  bytes: Uint8Array;
  /** `last`: the value known when the listener came, empty before any. */
  source: 'last' | 'notified' | 'read' | 'written';
}

export class BleCharacteristic {
  private readonly latest = new BehaviorSubject<CharacteristicValue>({
    bytes: new Uint8Array(),
    source: 'last',
  });
  /** The last known value, then whatever the device notifies and the app reads or writes. */
  readonly values = this.latest.pipe(
    map((value, index) => (index === 0 ? { ...value, source: 'last' as const } : value)),
  );

  /** A phone may end it with the connection. */
  private hearing = Subscription.EMPTY;

  constructor(
    private readonly address: CharacteristicAddress,
    readonly properties: CharacteristicProperties,
  ) {}

  get uuid() {
    return this.address.characteristic;
  }

  setNotifyValue(enable: boolean) {
    if (this.hearing.closed) this.hearing = this.hear();
    return within(REQUEST_LIMIT, channel.invoke('setNotifyValue', { ...this.address, enable }));
  }

  async read() {
    const bytes = await within(REQUEST_LIMIT, channel.invoke('read', this.address));
    this.latest.next({ bytes, source: 'read' });
    return bytes;
  }

  /** Sends the low 8 bits of each number. */
  async write(numbers: ArrayLike<number>, { withoutResponse = false } = {}) {
    const bytes = Uint8Array.from(numbers);
    const request = { ...this.address, value: bytes, withoutResponse };
    await within(REQUEST_LIMIT, channel.invoke('write', request));
    this.latest.next({ bytes, source: 'written' });
  }

  private hear() {
    const { remoteId, service, characteristic } = this.address;
    return eventChannel<Uint8Array>(
      `bluetooth_le/notifications/${remoteId}/${service}/${characteristic}`,
    ).subscribe({
      next: (bytes) => this.latest.next({ bytes, source: 'notified' }),
      error: (error) => console.warn('The notifications broke off:', error),
    });
  }
}

export interface BleService {
  uuid: string;
  characteristics: BleCharacteristic[];
}

/** A device in reach or once in reach; there is one object for each. */
export class BleDevice {
  lastAdvertisedName = '';
  /** What it last advertised behind each company id, where the phone can tell. */
  manufacturerData: Advertisement['manufacturerData'];
  private readonly characteristics = new Map<string, BleCharacteristic>();
  private attempts = 0;

  constructor(readonly remoteId: string) {}

  /** The current state first, then every change, also where the phone repeats itself. */
  get connectionState() {
    return eventChannel<ConnectionState>(`bluetooth_le/connectionState/${this.remoteId}`).pipe(
      distinctUntilChanged(),
    );
  }

  /** Fails when the device is not connected after `limit` milliseconds. */
  async connect({ limit = CONNECT_LIMIT } = {}) {
    const attempt = ++this.attempts;
    try {
      await within(limit, channel.invoke('connect', { remoteId: this.remoteId, mtu: MTU }));
    } catch (error) {
      // Any other fault is the attempt's end. A phone may leave an attempt unanswered that was broken off:
      // by now, the next one may have connected.
      if (error instanceof TimeoutError && attempt === this.attempts) await this.disconnect();
      throw error;
    }
  }

  disconnect() {
    return channel.invoke('disconnect', this.remoteId);
  }

  async discoverServices(): Promise<BleService[]> {
    const services = await within(REQUEST_LIMIT, channel.invoke('discoverServices', this.remoteId));
    return services.map(({ uuid, characteristics }) => ({
      uuid,
      characteristics: characteristics.map((found) =>
        this.characteristic(uuid, found.uuid, found.properties),
      ),
    }));
  }

  /** The same object at every discovery, since its last value outlives a connection. */
  private characteristic(service: string, uuid: string, properties: CharacteristicProperties) {
    const key = `${service}/${uuid}`;
    const characteristic =
      this.characteristics.get(key) ??
      new BleCharacteristic({ remoteId: this.remoteId, service, characteristic: uuid }, properties);
    this.characteristics.set(key, characteristic);
    return characteristic;
  }
}

export interface ScanResult extends Omit<Advertisement, 'remoteId'> {
  device: BleDevice;
}

const devices = new Map<string, BleDevice>();

function scanResult({ remoteId, ...advertisement }: Advertisement): ScanResult {
  const device = devices.get(remoteId) ?? new BleDevice(remoteId);
  devices.set(remoteId, device);
  device.lastAdvertisedName = advertisement.advertisedName || device.lastAdvertisedName;
  if (advertisement.manufacturerData)
    device.manufacturerData = { ...device.manufacturerData, ...advertisement.manufacturerData };
  return { device, ...advertisement };
}

/** The phone's Bluetooth Low Energy. */
export const bluetoothLe = {
  /** The current state first, then every change. */
  adapterState: eventChannel<AdapterState>('bluetooth_le/adapterState'),
  scanning: eventChannel<boolean>('bluetooth_le/scanning'),
  /** All devices that the running scan has heard so far, whenever one is heard. */
  scanResults: eventChannel<Advertisement[]>('bluetooth_le/scanResults').pipe(
    map((results) => results.map(scanResult)),
  ),
  startScan: (names?: string[]) => channel.invoke('startScan', names),
  stopScan: () => channel.invoke('stopScan'),
};
