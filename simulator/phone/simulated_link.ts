import {
  BehaviorSubject,
  combineLatest,
  delay,
  filter,
  firstValueFrom,
  interval,
  map,
  merge,
  type Observable,
  Subject,
  startWith,
  switchMap,
  takeUntil,
  tap,
} from 'rxjs';
import type {
  Advertisement,
  CharacteristicAddress,
  ConnectionState,
} from '../../src/plugins/bluetooth_le/bluetooth_le';
import type { LeLink, NotifyRequest, WriteRequest } from './bluetooth_le';
import { markFrame } from './mark_frame';
import { pause } from './pause';
import type { SimulatedPhone } from './simulated_phone';

/** What the phone may do with a value, and what the accessory does then. */
export interface LeCharacteristic {
  read?: () => ArrayLike<number>;
  write?: (bytes: Uint8Array) => void;
  writeWithoutResponse?: (bytes: Uint8Array) => void;
  /** What the accessory tells by itself. */
  notify?: Observable<ArrayLike<number>>;
}

/** An accessory that advertises itself and keeps its values under UUIDs. */
export interface LeAccessory {
  readonly name: string;
  readonly address: string;
  /** Switched on and near the phone. */
  readonly inReach: BehaviorSubject<boolean>;
  /** Answers nothing, though it may be connected. */
  readonly silent: boolean;
  /** Ends each attempt to connect it. */
  readonly refusesConnection?: boolean;
  readonly manufacturerData?: Advertisement['manufacturerData'];
  /** What all of its kind advertise, where they are known by that, whatever their name. */
  readonly sign?: ManufacturerFilter;
  /** The characteristics of each service. */
  readonly services: Record<string, Record<string, LeCharacteristic>>;
  /** The connection has ended: what it has not said by now is never heard. */
  hangUp?(): void;
  /** Begins to take the image in a file, where the phone has a way of its own for that. */
  update?(phone: SimulatedPhone, path: string): Promise<void>;
}

/** In full, what the Bluetooth standard writes with four digits. */
export const standardUuid = (short: string) => `0000${short}-0000-1000-8000-00805f9b34fb`;

const ADVERTISING_PERIOD = 200;
/** Phones ask an accessory for one characteristic after the other. */
const DISCOVERY_TIME = 100;
/** What an accessory tells arrives after the end of the write that made it speak. */
const AIR_TIME = 5;
const PACKET_HEAD = 3;

/** The way to an accessory made of plain objects. */
export class SimulatedLink implements LeLink {
  readonly state = new BehaviorSubject<ConnectionState>('disconnected');
  readonly notifications;
  private readonly reachable = new BehaviorSubject(false);
  private readonly cancelled = new Subject<void>();
  private readonly notifying = new Set<string>();
  private mtu = 0;

  constructor(
    private readonly phone: SimulatedPhone,
    readonly accessory: LeAccessory,
  ) {
    combineLatest([phone.watch('bluetooth'), phone.watch('radio'), accessory.inReach])
      .pipe(map(([adapterOn, radio, near]) => adapterOn && radio === 'simulated' && near))
      .subscribe((reachable) => {
        this.reachable.next(reachable);
        if (!reachable) this.drop();
      });
    const told = Object.entries(accessory.services).flatMap(([service, characteristics]) =>
      Object.entries(characteristics).flatMap(([characteristic, { notify }]) =>
        notify
          ? notify.pipe(
              map((bytes) => ({ service, characteristic, bytes: Uint8Array.from(bytes) })),
            )
          : [],
      ),
    );
    this.notifications = merge(...told).pipe(
      delay(AIR_TIME),
      filter((value) => this.notifying.has(placeOf(value))),
    );
  }

  get name() {
    return this.accessory.name;
  }

  get remoteId() {
    return this.accessory.address;
  }

  get isConnected() {
    return this.state.value === 'connected';
  }

  get advertisement() {
    if (!this.reachable.value || this.isConnected) return undefined;
    const { remoteId, name: advertisedName } = this;
    const { manufacturerData = {} } = this.accessory;
    return { remoteId, advertisedName, manufacturerData, rssi: -50 };
  }

  async connect(mtu: number) {
    const answer = combineLatest([
      this.reachable,
      interval(ADVERTISING_PERIOD).pipe(startWith(0)),
    ]).pipe(filter(([reachable]) => reachable && !this.accessory.silent));
    const connection = answer.pipe(
      switchMap(async () => {}), // never before this call has ended
      takeUntil(this.cancelled),
      tap(() => {
        if (this.accessory.refusesConnection) throw new Error('The connection was refused');
        this.mtu = mtu;
        this.state.next('connected');
      }),
    );
    await firstValueFrom(connection);
  }

  disconnect() {
    this.cancelled.next();
    this.drop();
  }

  async discoverServices() {
    await pause(DISCOVERY_TIME);
    await this.hear();
    return Object.entries(this.accessory.services).map(([uuid, characteristics]) => ({
      uuid,
      characteristics: Object.entries(characteristics).map(([uuid, ways]) => ({
        uuid,
        properties: Object.fromEntries(Object.keys(ways).map((way) => [way, true])),
      })),
    }));
  }

  async setNotifyValue({ enable, ...address }: NotifyRequest) {
    await this.hear();
    this.find('notify', address);
    if (enable) this.notifying.add(placeOf(address));
    else this.notifying.delete(placeOf(address));
  }

  async read(address: CharacteristicAddress) {
    await this.hear();
    return Uint8Array.from(this.find('read', address)());
  }

  async write({ value, withoutResponse, ...address }: WriteRequest) {
    if (!withoutResponse) await this.hear();
    this.checkConnection();
    const take = this.find(withoutResponse ? 'writeWithoutResponse' : 'write', address);
    if (value.length > this.mtu - PACKET_HEAD) throw new Error('The value fits no packet');
    markFrame();
    if (!this.accessory.silent) take(value);
  }

  async update(path: string) {
    await this.hear();
    if (!this.accessory.update) throw new Error(`${this.name} takes no image`);
    await this.accessory.update(this.phone, path);
  }

  /** Waits for the accessory's answer. While it says nothing, only the connection's end ends that. */
  private async hear() {
    if (this.accessory.silent)
      await firstValueFrom(this.state.pipe(filter((state) => state !== 'connected')));
    this.checkConnection();
  }

  private checkConnection() {
    if (!this.isConnected) throw new Error(`${this.remoteId} is not connected`);
  }

  private find<Way extends keyof LeCharacteristic>(
    way: Way,
    { service, characteristic }: CharacteristicAddress,
  ) {
    const found = this.accessory.services[service]?.[characteristic]?.[way];
    if (!found) throw new Error(`${characteristic} can't ${way}`);
    return found as NonNullable<LeCharacteristic[Way]>;
  }

  private drop() {
    this.notifying.clear();
    if (!this.isConnected) return;
    this.accessory.hangUp?.();
    this.state.next('disconnected');
  }
}

const placeOf = ({ service, characteristic }: Omit<CharacteristicAddress, 'remoteId'>) =>
  `${service}/${characteristic}`;
