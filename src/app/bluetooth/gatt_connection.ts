import { Mutex } from 'async-mutex';
import { filter, firstValueFrom, map, ReplaySubject, Subscription, takeUntil, timeout } from 'rxjs';
import type { BleCharacteristic, BleDevice } from '../../plugins/bluetooth_le/bluetooth_le';
import { Log } from '../kit/log';
import { pause } from '../kit/pause';

/** Short, since whoever asks next waits as well. */
const PATIENCE = 3000;

/** Where commands are written, and where the accessory answers them. */
type Usual = 'frames' | 'replies';

interface Question<Name> {
  frames: number[][];
  to?: Name;
  /** Where the reply comes. */
  from?: Name;
  isReply(bytes: Uint8Array): boolean;
  /** Milliseconds that the accessory may take to answer. */
  patience?: number;
}

/**
 * One connection with an accessory, whose characteristics go by names. Whatever is added to it ends
 * with it; after that nothing is sent any more, and all calls fail.
 */
export class GattConnection<Name extends string = never> extends Subscription {
  private characteristics: BleCharacteristic[] = [];
  private readonly end = new ReplaySubject<void>(1);
  private readonly lock = new Mutex();

  /**
   * `services`: the accessory's own; what others hold counts only where these lack it. `pace`:
   * milliseconds from one request to the next.
   */
  constructor(
    private readonly services: string[],
    private readonly uuids: Record<Usual | Name, string>,
    private readonly pace = 0,
  ) {
    super();
    this.add(() => {
      this.end.next();
      this.lock.cancel();
    });
  }

  /** Comes before everything else. */
  async discover(device: BleDevice) {
    const services = await device.discoverServices();
    const isOwn = ({ uuid }: { uuid: string }) => Number(this.services.includes(uuid));
    const ownLast = services.toSorted((one, other) => isOwn(one) - isOwn(other));
    this.characteristics = ownLast.flatMap((service) => service.characteristics);
  }

  /**
   * Of several the last one counts. Answers nothing where the accessory has no such characteristic, or
   * has gone.
   */
  find(name: Usual | Name) {
    if (this.closed) return undefined;
    return this.characteristics.findLast(({ uuid }) => uuid === this.uuids[name]);
  }

  /** What the accessory itself says there, from now on. */
  told(name: Usual | Name) {
    return this.reach(name).values.pipe(
      filter(({ source }) => source === 'notified'),
      map(({ bytes }) => bytes),
      takeUntil(this.end),
    );
  }

  /** Lets the accessory say something there. */
  async listen(name: Usual | Name, take?: (bytes: Uint8Array) => void) {
    if (take) this.told(name).subscribe(take);
    await this.reach(name).setNotifyValue(true);
    Log.i('GattConnection', `setNotifyValue ${this.uuids[name]} true`);
    await this.rest();
  }

  read(name: Usual | Name) {
    return this.reach(name).read();
  }

  /** Ends when the next frame may follow. */
  async write(to: Usual | Name, frame: number[], options?: { withoutResponse: boolean }) {
    await this.reach(to).write(frame, options);
    await this.rest();
  }

  /** Holds off everybody else's questions meanwhile. */
  alone<T>(work: () => Promise<T>) {
    return this.lock.runExclusive(work);
  }

  /** Sends a question when its turn comes, and answers the reply. Fails when none comes. */
  ask(question: Question<Usual | Name>) {
    return this.alone(() => this.exchange(question));
  }

  /** What `ask` does, for those who are `alone` already. */
  async exchange(question: Question<Usual | Name>) {
    const { frames, to = 'frames', from = 'replies', isReply, patience = PATIENCE } = question;
    const replies = new ReplaySubject<Uint8Array>();
    const listening = this.told(from).pipe(filter(isReply)).subscribe(replies);
    try {
      for (const frame of frames) await this.write(to, frame);
      return await firstValueFrom(replies.pipe(timeout(patience)));
    } finally {
      listening.unsubscribe();
    }
  }

  private reach(name: Usual | Name) {
    const found = this.find(name);
    if (!found) throw new Error(`No way to the accessory's ${name}`);
    return found;
  }

  private async rest() {
    if (this.pace) await pause(this.pace);
  }
}
