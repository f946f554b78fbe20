import {
  BehaviorSubject,
  combineLatest,
  distinctUntilChanged,
  filter,
  finalize,
  interval,
  map,
  type Observable,
  type Subscription,
  skip,
  startWith,
  take,
  takeUntil,
} from 'rxjs';
import type {
  BluetoothDevice,
  SerialMethods,
} from '../../src/plugins/bluetooth_serial/bluetooth_serial';
import type { BenchRow } from '../panel/bench_row';
import { markFrame } from './mark_frame';
import { pause } from './pause';
import type { SimulatedPhone } from './simulated_phone';

/** An accessory that a phone bonds with and exchanges bytes with. */
export interface ClassicAccessory {
  readonly name: string;
  readonly address: string;
  /** Switched on and near the phone. */
  readonly inReach: BehaviorSubject<boolean>;
  /** Answers nothing, not even a request to connect. */
  readonly silent: boolean;
  /** What it sends to whoever is connected. */
  readonly frames: Observable<Uint8Array>;
  receive(frame: Uint8Array): void;
  /** The connection has ended: what it has not said by now is never heard. */
  hangUp(): void;
}

const ADAPTER_OFF = 10;
const ADAPTER_ON = 12;
const PAIRING_TIME = 1000;
const DISCOVERY_ROUND = 1000;
const DISCOVERY_ROUNDS = 12;

/** An accessory and its link to the phone, which comes up by itself whenever it can. */
export class ClassicLink {
  readonly connected = new BehaviorSubject(false);

  constructor(
    phone: SimulatedPhone,
    readonly accessory: ClassicAccessory,
    readonly paired: BehaviorSubject<boolean>,
  ) {
    combineLatest([phone.watch('bluetooth'), accessory.inReach, paired])
      .pipe(
        map((conditions) => conditions.every(Boolean)),
        startWith(false),
        distinctUntilChanged(),
        skip(1),
      )
      .subscribe((connected) => {
        if (!connected) accessory.hangUp();
        this.connected.next(connected);
        phone.emit('bluetooth_serial/deviceState', this.describe());
      });
  }

  get isConnected() {
    return this.connected.value;
  }

  describe(): BluetoothDevice {
    const { name, address } = this.accessory;
    return { name, address, isConnected: this.isConnected };
  }

  rows = (): BenchRow[] => [
    { label: 'Paired', value: this.paired.value, set: (on: boolean) => this.paired.next(on) },
  ];
}

/** Classic Bluetooth. Unless told otherwise, the accessories are paired with the phone. */
export function serveClassicBluetooth(phone: SimulatedPhone, accessories: ClassicAccessory[] = []) {
  const neighbours: ClassicLink[] = [];
  const add = (accessory: ClassicAccessory, paired = new BehaviorSubject(true)) => {
    const neighbour = new ClassicLink(phone, accessory, paired);
    neighbours.push(neighbour);
    return neighbour;
  };
  for (const accessory of accessories) add(accessory);
  const neighbourAt = (wanted: string) =>
    neighbours.find(({ accessory }) => accessory.address === wanted);

  phone
    .watch('bluetooth')
    .pipe(skip(1))
    .subscribe((on) => phone.emit('bluetooth_serial/state', on ? ADAPTER_ON : ADAPTER_OFF));

  const links = new Map<number, ClassicAccessory>();
  let nextLink = 0;
  let discovery: Subscription | undefined;

  phone.serve<SerialMethods>('bluetooth_serial/methods', {
    getBondedDevices: () =>
      neighbours.filter(({ paired }) => paired.value).map((neighbour) => neighbour.describe()),

    async bondDevice({ address }) {
      await pause(PAIRING_TIME);
      const neighbour = neighbourAt(address);
      const answers = neighbour?.accessory.inReach.value && !neighbour.accessory.silent;
      if (!phone.settings.value.bluetooth || !answers) return false;
      await phone.callApp('bluetooth_serial/methods', 'handlePairingRequest');
      neighbour.paired.next(true);
      return neighbour.isConnected;
    },

    startDiscovery() {
      if (!phone.settings.value.bluetooth) throw new Error('Bluetooth is off');
      void phone.lookAround();
      discovery?.unsubscribe();
      discovery = interval(DISCOVERY_ROUND)
        .pipe(take(DISCOVERY_ROUNDS))
        .subscribe(() => {
          if (!phone.settings.value.location) return;
          for (const neighbour of neighbours)
            if (neighbour.accessory.inReach.value && !neighbour.isConnected)
              phone.emit('bluetooth_serial/discovery', { ...neighbour.describe(), rssi: -50 });
        });
    },

    cancelDiscovery: () => discovery?.unsubscribe(),

    connect({ address }) {
      const neighbour = neighbourAt(address);
      if (!neighbour?.isConnected || neighbour.accessory.silent)
        throw new Error(`${address} doesn't answer`);
      const id = nextLink++;
      links.set(id, neighbour.accessory);
      phone.serveEvents(
        `bluetooth_serial/read/${id}`,
        neighbour.accessory.frames.pipe(
          takeUntil(neighbour.connected.pipe(filter((connected) => !connected))),
          finalize(() => links.delete(id)),
        ),
      );
      return id;
    },

    write({ id, bytes }) {
      const accessory = links.get(id);
      if (!accessory) throw new Error(`Connection ${id} is closed`);
      markFrame();
      accessory.receive(bytes);
    },
  });

  return {
    /** Puts an accessory beside the phone. */
    add,
    pair: (address: string, on: boolean) => neighbourAt(address)?.paired.next(on),
  };
}
