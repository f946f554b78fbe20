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
  take,
  takeUntil,
} from 'rxjs';
import type {
  BluetoothDevice,
  SerialMethods,
} from '../../src/plugins/bluetooth_serial/bluetooth_serial';
import type { Accessory } from '../panel/bench_row';
import { reachRow } from './kept_reach';
import { pause } from './pause';
import type { SimulatedPhone } from './simulated_phone';
import { KeptRecord } from './storage';

/** An accessory that a phone bonds with and exchanges bytes with. */
export interface ClassicAccessory extends Accessory {
  readonly address: string;
  /** Switched on and near the phone. */
  readonly inReach: BehaviorSubject<boolean>;
  /** Answers nothing, not even a request to connect. */
  readonly silent: boolean;
  /** What it sends to whoever is connected. */
  readonly frames: Observable<Uint8Array>;
  receive(frame: Uint8Array): void;
}

const ADAPTER_OFF = 10;
const ADAPTER_ON = 12;
const PAIRING_TIME = 1000;
const DISCOVERY_ROUND = 1000;
const DISCOVERY_ROUNDS = 12;

/** Classic Bluetooth. The accessories are paired with the phone until the bench parts them. */
export function serveClassicBluetooth(phone: SimulatedPhone, accessories: ClassicAccessory[]) {
  const pairings = new KeptRecord<Record<string, boolean>>(phone.texts, 'phone/pairings', {});
  const paired = new BehaviorSubject(pairings.value);
  const isPaired = (address: string) => paired.value[address] ?? true;
  /** Pairs an accessory with the phone, or parts them. */
  const pair = (address: string, isPaired: boolean) => {
    pairings.change({ [address]: isPaired });
    paired.next(pairings.value);
  };

  /** An accessory with its link to the phone, which comes up by itself whenever it can. */
  const neighbours = accessories.map((accessory) => {
    const { name, address, inReach } = accessory;
    const connected = new BehaviorSubject(false);
    const describe = (): BluetoothDevice => ({ name, address, isConnected: connected.value });
    combineLatest([phone.watch('bluetooth'), inReach, paired])
      .pipe(
        map(([adapterOn, near]) => adapterOn && near && isPaired(address)),
        distinctUntilChanged(),
      )
      .subscribe(connected);
    connected.pipe(skip(1)).subscribe(() => phone.emit('bluetooth_serial/deviceState', describe()));
    phone.accessories.push({
      name,
      rows: () => [
        reachRow(inReach),
        {
          label: 'Paired',
          value: isPaired(address),
          set: (paired: boolean) => pair(address, paired),
        },
        ...accessory.rows(),
      ],
    });
    return { accessory, connected, describe };
  });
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
      neighbours
        .filter(({ accessory }) => isPaired(accessory.address))
        .map(({ describe }) => describe()),

    async bondDevice({ address }) {
      await pause(PAIRING_TIME);
      const neighbour = neighbourAt(address);
      const answers = neighbour?.accessory.inReach.value && !neighbour.accessory.silent;
      if (!phone.settings.value.bluetooth || !answers) return false;
      await phone.callApp('bluetooth_serial/methods', 'handlePairingRequest');
      pair(address, true);
      return neighbour.connected.value;
    },

    startDiscovery() {
      if (!phone.settings.value.bluetooth) throw new Error('Bluetooth is off');
      discovery?.unsubscribe();
      discovery = interval(DISCOVERY_ROUND)
        .pipe(take(DISCOVERY_ROUNDS))
        .subscribe(() => {
          if (!phone.settings.value.location) return;
          for (const { accessory, connected, describe } of neighbours)
            if (accessory.inReach.value && !connected.value)
              phone.emit('bluetooth_serial/discovery', { ...describe(), rssi: -50 });
        });
    },

    cancelDiscovery: () => discovery?.unsubscribe(),

    connect({ address }) {
      const neighbour = neighbourAt(address);
      if (!neighbour?.connected.value || neighbour.accessory.silent)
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
      performance.clearMarks('frame');
      performance.mark('frame'); // for the browser’s tools and `npm run bench`
      accessory.receive(bytes);
    },
  });

  return { pair };
}
