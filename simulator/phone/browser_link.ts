import { Mutex } from 'async-mutex';
import { BehaviorSubject, defer, filter, firstValueFrom, map, merge, Subject } from 'rxjs';
import type {
  Advertisement,
  CharacteristicAddress,
  ConnectionState,
} from '../../src/plugins/bluetooth_le/bluetooth_le';
import type { LeLink, Notified, NotifyRequest, WriteRequest } from './bluetooth_le';
import type { SimulatedPhone } from './simulated_phone';

const bytesOf = ({ buffer, byteOffset, byteLength }: DataView) =>
  new Uint8Array(buffer as ArrayBuffer, byteOffset, byteLength);

/** Browsers fail where there is nothing to list. */
async function list<T>(found: Promise<T[]>) {
  try {
    return await found;
  } catch (error) {
    if ((error as Error).name === 'NotFoundError') return [];
    throw error;
  }
}

const ways = ['read', 'write', 'writeWithoutResponse', 'notify'] as const;
const describe = ({ uuid, properties }: BluetoothCharacteristic) => ({
  uuid,
  properties: Object.fromEntries(ways.map((way) => [way, properties[way]])),
});

/** The way to a real device. */
export class BrowserLink implements LeLink {
  readonly state = new BehaviorSubject<ConnectionState>('disconnected');
  readonly notifications = new Subject<Notified>();
  /** What the running scan has heard of it. */
  heard?: Pick<Advertisement, 'manufacturerData' | 'rssi'>;
  /** Connected, or to be connected. */
  private isWanted = false;
  private readonly characteristics = new Map<string, BluetoothCharacteristic>();
  private readonly requests = new Mutex();

  constructor(
    private readonly phone: SimulatedPhone,
    private readonly device: BluetoothDevice,
    readonly name: string,
  ) {
    device.addEventListener('gattserverdisconnected', () => this.drop());
    device.addEventListener('advertisementreceived', (event) => {
      const { rssi, manufacturerData } = event as BluetoothAdvertisingEvent;
      const data = Array.from(manufacturerData, ([maker, bytes]) => [maker, bytesOf(bytes)]);
      this.heard = { rssi, manufacturerData: Object.fromEntries(data) };
    });
    phone.settings.subscribe(() => this.isInUse || this.disconnect());
  }

  get remoteId() {
    return this.device.id;
  }

  get advertisement() {
    if (!this.heard || !this.isInUse || this.state.value === 'connected') return undefined;
    return { remoteId: this.remoteId, advertisedName: this.name, ...this.heard };
  }

  /** The browser itself settles the size of the packets. */
  async connect() {
    if (!this.isInUse) throw new Error('The radio is off');
    this.isWanted = true;
    await this.device.gatt.connect();
    if (!this.isWanted) {
      // Browsers go on with an attempt that was given up.
      this.device.gatt.disconnect();
      throw new Error(`${this.name} is wanted no longer`);
    }
    this.state.next('connected');
  }

  disconnect() {
    this.isWanted = false;
    this.device.gatt.disconnect();
    this.drop();
  }

  discoverServices() {
    return this.ask(async () => {
      const services = [];
      for (const service of await list(this.device.gatt.getPrimaryServices())) {
        const characteristics = await list(service.getCharacteristics());
        for (const found of characteristics)
          this.characteristics.set(`${service.uuid}/${found.uuid}`, found);
        services.push({ uuid: service.uuid, characteristics: characteristics.map(describe) });
      }
      return services;
    });
  }

  setNotifyValue({ enable, ...address }: NotifyRequest) {
    return this.ask(async () => {
      const found = this.find(address);
      found.oncharacteristicvaluechanged = () =>
        this.notifications.next({ ...address, bytes: bytesOf(found.value) });
      await (enable ? found.startNotifications() : found.stopNotifications());
    });
  }

  read(address: CharacteristicAddress) {
    return this.ask(async () => bytesOf(await this.find(address).readValue()));
  }

  write({ value, withoutResponse, ...address }: WriteRequest) {
    const way = withoutResponse ? 'writeValueWithoutResponse' : 'writeValueWithResponse';
    return this.ask(() => this.find(address)[way](value));
  }

  async update() {
    throw new Error('Browsers write no firmware by themselves');
  }

  private get isInUse() {
    const { bluetooth, radio } = this.phone.settings.value;
    return bluetooth && radio === 'real';
  }

  private drop() {
    if (this.state.value === 'connected') this.state.next('disconnected');
  }

  /** One after another: browsers refuse a request while another one waits for its answer. */
  private ask<T>(request: () => Promise<T>) {
    const end = this.state.pipe(
      filter((state) => state !== 'connected'),
      map((): never => {
        throw new Error(`${this.name} is not connected`);
      }),
    );
    return this.requests.runExclusive(() => firstValueFrom(merge(end, defer(request))));
  }

  private find({ service, characteristic }: Omit<CharacteristicAddress, 'remoteId'>) {
    const found = this.characteristics.get(`${service}/${characteristic}`);
    if (!found) throw new Error(`${this.name} has no ${characteristic}`);
    return found;
  }
}
