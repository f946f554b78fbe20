import { isSound } from '../remainder';
import { lowFirstAt } from '../two_bytes';

const START = 0xff01;
const END = 0xff02;
const START_LENGTH = 2;
const END_LENGTH = 8;
const PACKET_LENGTH = 20;

/** Milliseconds in which a packet is stored. */
const STORING_TIME = 5;
/** As long may those take that wait to be stored. */
const LONGEST_QUEUE = 4 * STORING_TIME;

/** Takes a firmware image in numbered packets. The first fault ends the transfer. */
export class ImageReceiver {
  /** What became of the last transfer, in words. */
  course = 'none';
  private pieces: Uint8Array[] | undefined;
  private busyUntil = 0;

  /** `onEnd` is given the whole image, or nothing after a fault. */
  constructor(private readonly onEnd: (image?: Uint8Array) => void) {}

  receive(bytes: Uint8Array, objection?: string) {
    const { pieces } = this;
    if (bytes.length === START_LENGTH && lowFirstAt(bytes, 0) === START) {
      if (objection) return this.fail(objection);
      this.pieces = [];
      this.course = 'started';
    } else if (!pieces) return;
    else if (bytes.length === END_LENGTH && lowFirstAt(bytes, 0) === END) {
      const last = lowFirstAt(bytes, 2);
      const isWhole = last === pieces.length - 1 && lowFirstAt(bytes, 4) === (~last & 0xffff);
      if (!isSound(bytes) || !isWhole) this.fail('end damaged');
      else this.finish(pieces);
    } else if (
      bytes.length !== PACKET_LENGTH ||
      !isSound(bytes) ||
      lowFirstAt(bytes, 0) !== pieces.length
    )
      this.fail(`packet ${pieces.length} damaged`);
    else if (!this.hasTime()) this.fail(`packet ${pieces.length} too early`);
    else {
      pieces.push(bytes.slice(2, -2));
      this.course = `${pieces.length} packets`;
    }
  }

  /** Takes the time for one more packet; answers whether the queue has room for it. */
  private hasTime() {
    const now = performance.now();
    this.busyUntil = Math.max(now, this.busyUntil) + STORING_TIME;
    return this.busyUntil - now <= LONGEST_QUEUE;
  }

  private fail(reason: string) {
    this.pieces = undefined;
    this.course = reason;
    this.onEnd();
  }

  private finish(pieces: Uint8Array[]) {
    this.pieces = undefined;
    this.course = 'complete';
    this.onEnd(Uint8Array.from(pieces.flatMap((piece) => [...piece])));
  }
}
