import { type Observable, Subscription, timer } from 'rxjs';
import { Log } from '../../kit/log';
import { restAfter } from '../../kit/patience';

/** An open connection, over which bytes go to and fro. */
interface Connection {
  /** False for good once either side has closed it. */
  readonly isConnected: boolean;
  readonly input: Observable<Uint8Array>;
  /** The earbuds were away for a moment. What they told meanwhile is lost. */
  readonly returned?: Observable<unknown>;
  add(bytes: Uint8Array): Promise<unknown>;
  close(): void;
}

/** How to connect to a kind of earbuds. */
export interface Way {
  /** `isWanted`: whether the connection still is, for a way that needs a while before it connects. */
  connect(address: string, isWanted: () => boolean): Promise<Connection>;
  /** Milliseconds that the earbuds need before, once the phone has met them. */
  openingDelay: number;
}

/** The connection to a pair of earbuds. It opens once they are there, and anew if it breaks. */
export class SerialLine {
  private address = '';
  private connection?: Connection;
  /** The present connection, or the attempts to open one. */
  private life = new Subscription();
  /** How often it has failed since the earbuds last said something. */
  private failures = 0;
  /** The next attempt to open one is yet to come. */
  private rests = false;

  constructor(
    private readonly way: Way,
    /** Nothing is opened or asked by itself then: it would break the transfer off. */
    private readonly isUpdating: () => boolean,
    /** Also called for each further connection to the same earbuds, and when they have returned. */
    private readonly onOpen: () => void,
    private readonly onBytes: (bytes: Uint8Array) => void,
  ) {}

  open(address: string) {
    this.address = address;
    this.failures = 0;
    this.begin(this.way.openingDelay);
  }

  /** Replaces a connection that has failed. What fails while it rests doesn't lengthen that. */
  reopen() {
    if (!this.rests) this.begin(restAfter(++this.failures));
  }

  close() {
    this.life.unsubscribe();
    this.connection = undefined;
    this.rests = false;
  }

  /** Whatever is written before the line is open gets lost: `onOpen` is the time to write it. */
  async write(bytes: Uint8Array) {
    if (this.connection?.isConnected) await this.connection.add(bytes);
    else if (this.connection) this.reopen();
  }

  private begin(delay: number) {
    this.close();
    this.life = new Subscription();
    this.rests = true;
    this.life.add(timer(delay).subscribe(() => void this.connect()));
  }

  private async connect() {
    if (this.isUpdating()) return this.begin(restAfter(1));
    const { life } = this;
    this.rests = false;
    try {
      const isWanted = () => !life.closed && !this.isUpdating();
      const connection = await this.way.connect(this.address, isWanted);
      life.add(() => connection.close());
      if (life.closed) return;
      if (this.isUpdating()) return this.begin(restAfter(1));
      life.add(
        connection.input.subscribe((bytes) => {
          this.failures = 0;
          this.onBytes(bytes);
        }),
      );
      life.add(connection.returned?.subscribe(() => this.isUpdating() || this.onOpen()));
      this.connection = connection;
      this.onOpen();
    } catch (error) {
      Log.i('SerialLine', error);
      if (!life.closed) this.reopen();
    }
  }
}
