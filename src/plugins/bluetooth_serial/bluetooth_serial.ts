import { Subject, type Subscription, switchMap, timer } from 'rxjs';
import { eventChannel, eventsAfter, MethodChannel } from '../channel';
import { system } from '../phone/system';

/** A device that is bonded, was found, or has connected or dropped. */
export interface BluetoothDevice {
  /** As the device calls itself, whatever the user calls it in the phone's settings. */
  name: string | null;
  address: string;
  isConnected: boolean;
}

export type SerialMethods = {
  /** Also tells who is connected already: events tell only what changes. */
  getBondedDevices(): BluetoothDevice[];
  /** Answers whether the device is now bonded and connected. */
  bondDevice(args: { address: string }): boolean | Promise<boolean>;
  /** Begins anew where a search still runs. */
  startDiscovery(): void;
  cancelDiscovery(): void;
  /** Opens a byte connection and answers its id. */
  connect(args: { address: string }): number | Promise<number>;
  write(args: { id: number; bytes: Uint8Array }): void | Promise<void>;
};

export type SerialCalls = {
  /** The phone itself asks the user. */
  handlePairingRequest(): null;
};

const channel = new MethodChannel<SerialMethods, SerialCalls>('bluetooth_serial/methods');

/** The adapter state when Bluetooth is off. */
export const STATE_OFF = 10;

/** After this time a phone ends a search by itself, and doesn't tell. */
const SEARCH_TIME = 12_000;

/** When a search begins, and when it goes on: not behind another app. */
export const searchRounds = system.lifecycleState.pipe(
  switchMap((state) => (state === 'paused' ? [] : timer(0, SEARCH_TIME))),
);

/** Classic Bluetooth with its serial connections. */
export const bluetoothSerial = {
  getBondedDevices: () => channel.invoke('getBondedDevices'),
  bondDeviceAtAddress(address: string) {
    channel.answer({ handlePairingRequest: () => null });
    return channel.invoke('bondDevice', { address });
  },
  /** Searches as long as someone listens; then `cancelDiscovery` ends the phone's search. */
  discovery: searchRounds.pipe(
    switchMap(() =>
      eventsAfter<BluetoothDevice>(
        () => channel.invoke('startDiscovery'),
        'bluetooth_serial/discovery',
      ),
    ),
  ),
  cancelDiscovery: () => channel.invoke('cancelDiscovery'),
  /** Every bonded device that connects or drops. */
  deviceState: eventChannel<BluetoothDevice>('bluetooth_serial/deviceState'),
  adapterState: eventChannel<number>('bluetooth_serial/state'),
};

/** An open byte connection to one device. */
export class BluetoothConnection {
  /** What the device sends. */
  readonly input = new Subject<Uint8Array>();
  private readonly reading: Subscription;
  private writing: Promise<unknown> = Promise.resolve();

  private constructor(private readonly id: number) {
    this.reading = eventChannel<Uint8Array>(`bluetooth_serial/read/${id}`).subscribe({
      next: (bytes) => this.input.next(bytes),
      error: (error) => console.warn('The serial connection broke:', error),
    });
  }

  static async toAddress(address: string) {
    return new BluetoothConnection(await channel.invoke('connect', { address }));
  }

  /** False for good once either side has closed the connection. */
  get isConnected() {
    return !this.reading.closed;
  }

  /** Writes leave one after another, each once the phone has taken the one before. */
  add(bytes: Uint8Array) {
    const written = this.writing.then(() => this.write(bytes));
    this.writing = written.catch(() => {}); // whoever wrote it learns that
    return written;
  }

  /** The phone ends a connection that nobody reads any more. */
  close() {
    this.reading.unsubscribe();
  }

  private async write(bytes: Uint8Array) {
    if (!this.isConnected) throw new Error('Not connected!');
    try {
      await channel.invoke('write', { id: this.id, bytes });
    } catch (error) {
      this.close();
      throw error;
    }
  }
}
