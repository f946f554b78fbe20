type Reply = (own: Uint8Array) => ArrayLike<number>[];

interface Replacement {
  reply: Reply;
  /** How many answers it still stands for. */
  times: number;
  /** Milliseconds that the answer comes too late. */
  late: number;
}

/** What an accessory sends, all in order. A test can replace its answers. */
export class Answers {
  private readonly replacements = new Map<string, Replacement>();
  /** When the last late answer leaves. */
  private busyUntil = 0;
  /** Another object for each. */
  private connection = {};

  constructor(private readonly send: (frame: Uint8Array) => void) {}

  /**
   * Lets the next answer to a command be the frames that `reply` makes of the accessory's own
   * answer: none for silence, two for an answer that is cut in two.
   */
  readonly replace = (command: readonly number[], reply: Reply, { times = 1, late = 0 } = {}) =>
    void this.replacements.set(`${command}`, { reply, times, late });

  /** Answers a command, with the accessory's own frame unless that has been replaced. */
  give(command: readonly number[], own: ArrayLike<number>) {
    const frame = Uint8Array.from(own);
    const replacement = this.replacements.get(`${command}`);
    if (!replacement?.times) return this.tell(frame);
    replacement.times--;
    this.busyUntil = Math.max(this.busyUntil, Date.now() + replacement.late);
    for (const bytes of replacement.reply(frame)) this.tell(Uint8Array.from(bytes));
  }

  /** Sends something unasked. */
  tell(frame: Uint8Array) {
    const wait = this.busyUntil - Date.now();
    const { connection } = this;
    if (wait > 0) setTimeout(() => connection === this.connection && this.send(frame), wait);
    else this.send(frame);
  }

  /** The connection has ended: what has not arrived by now never will. */
  hangUp() {
    this.connection = {};
    this.busyUntil = 0;
  }
}
