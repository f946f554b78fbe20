type Reply = (own: Uint8Array) => ArrayLike<number>[];

interface Replacement {
  reply: Reply;
  /** How many answers it still stands for. */
  times: number;
  /** Milliseconds that the answer comes too late. */
  late: number;
}

/** An accessory's answers, which a test can replace. */
export class Answers {
  private readonly replacements = new Map<string, Replacement>();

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
    if (!replacement?.times) return this.send(frame);
    replacement.times--;
    const frames = replacement.reply(frame).map((bytes) => Uint8Array.from(bytes));
    setTimeout(() => frames.forEach(this.send), replacement.late);
  }
}
