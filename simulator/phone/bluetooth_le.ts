import {
  asapScheduler,
  BehaviorSubject,
  combineLatest,
  delay,
  distinctUntilChanged,
  EMPTY,
  filter,
  firstValueFrom,
  interval,
  map,
  type Observable,
  observeOn,
  Subject,
  startWith,
  switchMap,
  takeUntil,
  tap,
} from 'rxjs';
import type { EarbudUpdateMethods } from '../../src/plugins/bluetooth_le/ble_plugin';
import type {
  Advertisement,
  BluetoothLeMethods,
  CharacteristicAddress,
  CharacteristicProperties,
  ConnectionState,
  ServiceDescription,
} from '../../src/plugins/bluetooth_le/bluetooth_le';
import type { SimulatedPhone } from './simulated_phone';

/** An accessory that advertises itself and keeps its values under UUIDs. */
export interface LeAccessory {
  readonly name: string;
  readonly remoteId: string;
  /** Switched on and near the phone. */
  readonly inReach: BehaviorSubject<boolean>;
  /** Answers nothing, though it may be connected. */
  readonly silent: boolean;
  readonly manufacturerData: Advertisement['manufacturerData'];
  readonly services: ServiceDescription[];
  /** What it tells by itself. */
  readonly notifications: Observable<{
    service: string;
    characteristic: string;
    bytes: Uint8Array;
  }>;
  read(characteristic: string): Uint8Array;
  write(characteristic: string, bytes: Uint8Array): void;
  /** Begins to take the image in a file, where the phone has a way of its own for that. */
  update?(phone: SimulatedPhone, path: string): Promise<void>;
}

const SCAN_ROUND = 1000;
const ADVERTISING_PERIOD = 200;
/** What an accessory tells arrives after the end of the write that made it speak. */
const AIR_TIME = 5;
const PACKET_HEAD = 3;

/** An accessory and its connection to the phone. */
class Link {
  readonly state = new BehaviorSubject<ConnectionState>('disconnected');
  private readonly reachable = new BehaviorSubject(false);
  private readonly cancelled = new Subject<void>();
  private readonly notifying = new Set<string>();
  private mtu = 0;

  constructor(
    phone: SimulatedPhone,
    readonly accessory: LeAccessory,
  ) {
    combineLatest([phone.watch('bluetooth'), accessory.inReach])
      .pipe(map(([adapterOn, near]) => adapterOn && near))
      .subscribe((reachable) => {
        this.reachable.next(reachable);
        if (!reachable) this.drop();
      });
    this.state.subscribe((state) => {
      if (state === 'connected') phone.connections.set(accessory.name, () => this.disconnect());
      else phone.connections.delete(accessory.name);
    });
    accessory.notifications
      .pipe(delay(AIR_TIME))
      .subscribe(({ service, characteristic, bytes }) => {
        const address = `${accessory.remoteId}/${service}/${characteristic}`;
        if (this.notifying.has(address)) phone.emit(`bluetooth_le/notifications/${address}`, bytes);
      });
  }

  get isConnected() {
    return this.state.value === 'connected';
  }

  async connect(mtu: number) {
    const answer = combineLatest([
      this.reachable,
      interval(ADVERTISING_PERIOD).pipe(startWith(0)),
    ]).pipe(filter(([reachable]) => reachable && !this.accessory.silent));
    const connection = answer.pipe(
      observeOn(asapScheduler),
      takeUntil(this.cancelled),
      tap(() => {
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

  /** Fails where a real accessory refuses; where it says nothing, only the connection's end ends it. */
  async request(address?: CharacteristicAddress, property?: keyof CharacteristicProperties) {
    if (this.accessory.silent && property !== 'writeWithoutResponse')
      await firstValueFrom(this.state.pipe(filter((state) => state !== 'connected')));
    if (!this.isConnected) throw new Error(`${this.accessory.remoteId} is not connected`);
    const found = this.accessory.services
      .find(({ uuid }) => uuid === address?.service)
      ?.characteristics.find(({ uuid }) => uuid === address?.characteristic);
    if (property && !found?.properties[property])
      throw new Error(`${address?.characteristic} can't ${property}`);
    return this.accessory;
  }

  notify({ remoteId, service, characteristic }: CharacteristicAddress, enable: boolean) {
    const address = `${remoteId}/${service}/${characteristic}`;
    if (enable) this.notifying.add(address);
    else this.notifying.delete(address);
  }

  checkLength(bytes: Uint8Array) {
    if (bytes.length > this.mtu - PACKET_HEAD) throw new Error('The value fits no packet');
  }

  private drop() {
    this.notifying.clear();
    if (this.isConnected) this.state.next('disconnected');
  }
}

/** Bluetooth Low Energy with the accessories around the phone. */
export function serveBluetoothLe(phone: SimulatedPhone, accessories: LeAccessory[] = []) {
  const links = new Map<string, Link>();
  const add = (accessory: LeAccessory) => {
    const link = new Link(phone, accessory);
    links.set(accessory.remoteId, link);
    const states = link.state.pipe(distinctUntilChanged());
    phone.serveEvents(`bluetooth_le/connectionState/${accessory.remoteId}`, states);
    return link;
  };
  for (const accessory of accessories) add(accessory);
  const linkTo = (remoteId: string) => {
    const link = links.get(remoteId);
    if (!link) throw new Error(`No device ${remoteId}`);
    return link;
  };

  const scanning = new BehaviorSubject(false);
  const results = () => {
    const heard = new Set<LeAccessory>();
    return interval(SCAN_ROUND).pipe(
      map(() => {
        for (const { accessory, isConnected } of links.values())
          if (phone.settings.value.location && accessory.inReach.value && !isConnected)
            heard.add(accessory);
        return [...heard].map(advertisementOf);
      }),
    );
  };
  phone.watch('bluetooth').subscribe((on) => on || scanning.next(false));

  const serveEvents = (name: string, events: Observable<unknown>) =>
    phone.serveEvents(`bluetooth_le/${name}`, events);
  serveEvents('adapterState', phone.watch('bluetooth').pipe(map((on) => (on ? 'on' : 'off'))));
  serveEvents('scanning', scanning);
  serveEvents('scanResults', scanning.pipe(switchMap((isOn) => (isOn ? results() : EMPTY))));

  phone.serve<BluetoothLeMethods & EarbudUpdateMethods>('bluetooth_le/methods', {
    startScan() {
      if (!phone.settings.value.bluetooth) throw new Error('Bluetooth is off');
      void phone.lookAround();
      scanning.next(true);
    },
    stopScan: () => scanning.next(false),
    connect: ({ remoteId, mtu }) => linkTo(remoteId).connect(mtu),
    disconnect: (remoteId) => linkTo(remoteId).disconnect(),
    discoverServices: async (remoteId) => (await linkTo(remoteId).request()).services,
    async setNotifyValue({ enable, ...address }) {
      const link = linkTo(address.remoteId);
      await link.request(address, 'notify');
      link.notify(address, enable);
    },
    async read(address) {
      const accessory = await linkTo(address.remoteId).request(address, 'read');
      return accessory.read(address.characteristic);
    },
    async write({ value, withoutResponse, ...address }) {
      const link = linkTo(address.remoteId);
      const kind = withoutResponse ? 'writeWithoutResponse' : 'write';
      const accessory = await link.request(address, kind);
      link.checkLength(value);
      if (!accessory.silent) accessory.write(address.characteristic, value);
    },
    async startJLOTA(idAndPath) {
      const comma = idAndPath.indexOf(',');
      const accessory = await linkTo(idAndPath.slice(0, comma)).request();
      if (!accessory.update) throw new Error(`${accessory.name} takes no image`);
      await accessory.update(phone, idAndPath.slice(comma + 1));
    },
  });

  return {
    /** Puts an accessory beside the phone. */
    add,
  };
}

const advertisementOf = ({ remoteId, name, manufacturerData }: LeAccessory): Advertisement => ({
  remoteId,
  advertisedName: name,
  manufacturerData,
  rssi: -50,
});
