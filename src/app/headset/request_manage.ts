import { Log } from '../kit/log';
import { LONGEST_SILENCE, restAfter } from '../kit/patience';

/** A frame for the headset. Replies don't name theirs. */
export interface Command {
  payload: number[];
  isReply(frame: Uint8Array): boolean;
  /** It has been answered, or never will be. */
  onEnd?(): void;
}

type Write = (payload: Uint8Array) => Promise<unknown>;

/**
 * The headset's commands. Each `request` and each reply sends the one that has waited longest, so
 * several may be on the air.
 */
export class RequestManage {
  private waiting: (Command & { frame: number[] })[] = [];
  private readonly onAir = new Map<Command, ReturnType<typeof setTimeout>>();
  private seqNumber = 0;
  /** There is no way to the headset before; commands wait for it. */
  private write?: Write;
  /** How many commands were given up whose replies may still come. */
  private overdue = 0;
  /** How many commands have failed since the headset last answered one. */
  private failures = 0;
  private rest?: ReturnType<typeof setTimeout>;

  /**
   * After a command that was not sent or answered, all are dropped, and `onSilence` begins anew when
   * the headset has rested.
   */
  constructor(private readonly onSilence: () => void) {}

  open(write: Write) {
    this.write = write;
  }

  close() {
    this.write = undefined;
    this.failures = 0;
    this.overdue = 0;
    clearTimeout(this.rest);
    this.drop([...this.onAir.keys(), ...this.waiting.splice(0)]);
  }

  addCommand(command: Command) {
    const { payload } = command;
    this.seqNumber = (this.seqNumber + 1) % 255;
    // The phone makes the header anew; this one is for the log.
    const frame = [0xaa, this.seqNumber, payload.length, 0, ...payload];
    Log.i('RequestManage', `+++addCommand: ${frame}++++++`);
    this.waiting.push({ ...command, frame });
  }

  request() {
    const command = this.write && this.waiting.shift();
    if (!command) return;
    const giveUp = (reason: unknown) => {
      if (!this.onAir.has(command)) return;
      Log.i('RequestManage', `no reply: ${reason}`);
      this.overdue += this.onAir.size;
      this.drop([...this.onAir.keys(), ...this.waiting.splice(0)]);
      this.beginAnew();
    };
    this.onAir.set(
      command,
      setTimeout(() => giveUp('silence'), LONGEST_SILENCE),
    );
    Log.i('RequestManage', `+++++request: ${command.frame}++++`);
    this.write?.(Uint8Array.from(command.payload)).catch(giveUp);
  }

  response(frame: Uint8Array) {
    if (!frame.length) return;
    if (frame.length === 3) Log.i('RequestManage', `eventParams: ${frame}`);
    const answered = [...this.onAir.keys()].find((command) => command.isReply(frame));
    if (answered) {
      if (!this.overdue) this.failures = 0;
      this.drop([answered]);
    }
    // It may be a late reply to another command.
    if (this.overdue) this.beginAnew();
    this.overdue = Math.max(0, this.overdue - 1);
    this.request();
  }

  private beginAnew() {
    clearTimeout(this.rest);
    this.rest = setTimeout(this.onSilence, restAfter(++this.failures));
  }

  private drop(commands: Command[]) {
    for (const command of commands) {
      clearTimeout(this.onAir.get(command));
      this.onAir.delete(command);
      command.onEnd?.();
    }
  }
}
