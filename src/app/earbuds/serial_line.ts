import { Subscription, timer } from 'rxjs';
import { BluetoothConnection } from '../../plugins/bluetooth_serial/bluetooth_serial';
import { Log } from '../kit/log';

const OPENING_DELAY = 2000;
const RETRY_DELAY = 5000;

/** The byte connection to a pair of earbuds. It opens once they are there, and anew if it breaks. */
export class SerialLine {
  private address = '';
  private connection?: BluetoothConnection;
  /** The present connection, or the attempts to open one. */
  private life = new Subscription();

  constructor(
    /** Also called for each further connection to the same earbuds. */
    private readonly onOpen: () => void,
    private readonly onBytes: (bytes: Uint8Array) => void,
  ) {}

  open(address: string) {
    this.address = address;
    this.begin(OPENING_DELAY);
  }

  /** Replaces the connection. */
  reopen() {
    this.begin(0);
  }

  close() {
    this.life.unsubscribe();
    this.connection = undefined;
  }

  /** Whatever is written before the line is open gets lost: `onOpen` is the time to write it. */
  async write(bytes: Uint8Array) {
    if (this.connection?.isConnected) await this.connection.add(bytes);
    else if (this.connection) this.reopen();
  }

  private begin(delay: number) {
    this.close();
    this.life = new Subscription();
    this.life.add(timer(delay).subscribe(() => void this.connect()));
  }

  private async connect() {
    const { life } = this;
    try {
      const connection = await BluetoothConnection.toAddress(this.address);
      life.add(() => connection.close());
      if (life.closed) return;
      life.add(connection.input.subscribe(this.onBytes));
      this.connection = connection;
      this.onOpen();
    } catch (error) {
      Log.i('SerialLine', error);
      if (!life.closed) this.begin(RETRY_DELAY);
    }
  }
}
