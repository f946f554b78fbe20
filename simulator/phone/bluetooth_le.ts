import { BehaviorSubject, EMPTY, interval, map, type Observable, startWith, switchMap } from 'rxjs';
import type { EarbudUpdateMethods } from '../../src/plugins/bluetooth_le/ble_plugin';
import type {
  Advertisement,
  BluetoothLeMethods,
  CharacteristicAddress,
  ConnectionState,
  ServiceDescription,
} from '../../src/plugins/bluetooth_le/bluetooth_le';
import type { BrowserRadio } from './browser_radio';
import { type LeAccessory, SimulatedLink } from './simulated_link';
import type { SimulatedPhone } from './simulated_phone';

export type NotifyRequest = CharacteristicAddress & { enable: boolean };
export type WriteRequest = CharacteristicAddress & { value: Uint8Array; withoutResponse: boolean };
/** What a device tells by itself, and where. */
export type Notified = Omit<CharacteristicAddress, 'remoteId'> & { bytes: Uint8Array };

/**
 * The phone's way to one device. What the device is asked for arrives when it has answered, and
 * fails when it refuses or the connection ends.
 */
export interface LeLink {
  readonly remoteId: string;
  readonly name: string;
  /** None while the device can't be heard. */
  readonly advertisement: Advertisement | undefined;
  /** The current state first, then every change. */
  readonly state: Observable<ConnectionState>;
  readonly notifications: Observable<Notified>;
  connect(mtu: number): Promise<void>;
  /** Ends the connection, or the attempt to make one. */
  disconnect(): void;
  discoverServices(): Promise<ServiceDescription[]>;
  setNotifyValue(request: NotifyRequest): Promise<void>;
  read(address: CharacteristicAddress): Promise<Uint8Array>;
  write(request: WriteRequest): Promise<void>;
  /** Begins to write the image in a file into the device. */
  update(path: string): Promise<void>;
}

const SCAN_ROUND = 1000;

/** Bluetooth Low Energy with the accessories around the phone. */
export function serveBluetoothLe(phone: SimulatedPhone, accessories: LeAccessory[] = []) {
  const links = new Map<string, LeLink>();
  const add = <Link extends LeLink>(link: Link) => {
    const { remoteId, name } = link;
    links.set(remoteId, link);
    link.state.subscribe((state) => {
      if (state === 'connected') phone.connections.set(name, () => link.disconnect());
      else phone.connections.delete(name);
    });
    phone.serveEvents(`bluetooth_le/connectionState/${remoteId}`, link.state);
    link.notifications.subscribe(({ service, characteristic, bytes }) =>
      phone.emit(`bluetooth_le/notifications/${remoteId}/${service}/${characteristic}`, bytes),
    );
    return link;
  };
  for (const accessory of accessories) add(new SimulatedLink(phone, accessory));
  const linkTo = (remoteId: string) => {
    const link = links.get(remoteId);
    if (!link) throw new Error(`No device ${remoteId}`);
    return link;
  };

  const scanning = new BehaviorSubject(false);
  const results = () => {
    const heard = new Map<string, Advertisement>();
    return interval(SCAN_ROUND).pipe(
      map(() => {
        for (const { remoteId, advertisement } of links.values())
          if (phone.settings.value.location && advertisement) heard.set(remoteId, advertisement);
        return [...heard.values()];
      }),
    );
  };
  phone.watch('bluetooth').subscribe((on) => on || scanning.next(false));

  let browserRadio: BrowserRadio | undefined;
  async function startScan(names?: string[]) {
    const { bluetooth, radio } = phone.settings.value;
    if (!bluetooth) throw new Error('Bluetooth is off');
    void phone.lookAround();
    if (radio === 'real') {
      const { BrowserRadio } = await import('./browser_radio');
      browserRadio ??= new BrowserRadio(phone, links, add);
      await browserRadio.find(names);
    }
    scanning.next(true);
  }
  function stopScan() {
    scanning.next(false);
    browserRadio?.rest();
  }
  phone.watch('radio').subscribe(stopScan);

  const serveEvents = (name: string, events: Observable<unknown>) =>
    phone.serveEvents(`bluetooth_le/${name}`, events);
  const states = phone.watch('bluetooth').pipe(map((on) => (on ? 'on' : 'off')));
  // Another radio comes as if Bluetooth had been off, so that the app begins anew with it.
  const withRadio = (_: unknown, changes: number) =>
    changes ? states.pipe(startWith('off')) : states;
  serveEvents('adapterState', phone.watch('radio').pipe(switchMap(withRadio)));
  serveEvents('scanning', scanning);
  serveEvents('scanResults', scanning.pipe(switchMap((isOn) => (isOn ? results() : EMPTY))));

  phone.serve<BluetoothLeMethods & EarbudUpdateMethods>('bluetooth_le/methods', {
    startScan,
    stopScan,
    connect: ({ remoteId, mtu }) => linkTo(remoteId).connect(mtu),
    disconnect: (remoteId) => linkTo(remoteId).disconnect(),
    discoverServices: (remoteId) => linkTo(remoteId).discoverServices(),
    setNotifyValue: (request) => linkTo(request.remoteId).setNotifyValue(request),
    read: (address) => linkTo(address.remoteId).read(address),
    write: (request) => linkTo(request.remoteId).write(request),
    startJLOTA(idAndPath) {
      const comma = idAndPath.indexOf(',');
      return linkTo(idAndPath.slice(0, comma)).update(idAndPath.slice(comma + 1));
    },
  });

  return {
    /** Puts a device beside the phone. */
    add,
  };
}
