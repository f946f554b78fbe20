import { Mutex } from 'async-mutex';
import { filter, firstValueFrom, map, ReplaySubject, takeUntil, timeout } from 'rxjs';
import type { BleService } from '../../plugins/bluetooth_le/bluetooth_le';
import { pause } from '../kit/pause';

const uuids = {
  frames: '0000ffe1-0000-1000-8000-00805f9b34fb',
  replies: '0000ffe2-0000-1000-8000-00805f9b34fb',
  image: 'f000ffc1-0451-4000-b000-000000000000',
  imageBlocks: 'f000ffc2-0451-4000-b000-000000000000',
  firmwareVersion: '00002a26-0000-1000-8000-00805f9b34fb',
};
type Name = keyof typeof uuids;

/** Milliseconds from one request to the next. */
export const PACE = 20;
const PATIENCE = 3000;

interface Question {
  frames: number[][];
  to?: Name;
  /** Where the reply comes. */
  from?: Name;
  isReply(bytes: Uint8Array): boolean;
  /** Milliseconds that the keyboard may take to answer. */
  patience?: number;
}

/** One connection with a keyboard. After its end nothing is sent any more, and all calls fail. */
export class KeyboardConnection {
  isClosed = false;
  private readonly end = new ReplaySubject<void>(1);
  private readonly lock = new Mutex();

  constructor(private readonly services: BleService[]) {}

  close() {
    this.isClosed = true;
    this.end.next();
    this.lock.cancel();
  }

  characteristic(name: Name) {
    const found = this.services
      .flatMap((service) => service.characteristics)
      .find(({ uuid }) => uuid === uuids[name]);
    if (!found) throw new Error(`The keyboard has no ${name}`);
    return found;
  }

  /** What the keyboard itself says there, from now on. */
  told(name: Name) {
    return this.characteristic(name).values.pipe(
      filter(({ source }) => source === 'notified'),
      map(({ bytes }) => bytes),
      takeUntil(this.end),
    );
  }

  /** Holds off everybody else's frames meanwhile. */
  alone<T>(work: () => Promise<T>) {
    return this.lock.runExclusive(work);
  }

  /** Fails when the keyboard doesn't answer. */
  ask(question: Question) {
    return this.alone(() => this.exchange(question));
  }

  /** Does so for those who are `alone`. */
  async exchange(question: Question) {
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

  /** Ends when the next frame may follow. */
  async write(to: Name, frame: number[], options?: { withoutResponse: boolean }) {
    if (this.isClosed) throw new Error('The connection has ended');
    await this.characteristic(to).write(frame, options);
    await pause(PACE);
  }
}
