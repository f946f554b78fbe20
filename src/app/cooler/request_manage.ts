import { Log } from '../kit/log';

interface RequestBean {
  bytes: number[];
  onReply?: (reply: Uint8Array) => void;
}

/** More commands than this never wait for their replies, unless replies were lost. */
const UNANSWERED = 16;

/** The cooler's commands, written one by one, and the way of each reply to its command. */
export class RequestManage {
  private commands: RequestBean[] = [];
  /** What was written and not yet answered, the oldest first. */
  private unanswered: RequestBean[] = [];
  private requestingBean?: RequestBean;

  /** There is no way to the cooler before; commands wait for it. */
  private write?: (bytes: number[]) => void;

  /** Writes from now on, and begins with what was wished meanwhile. */
  open(write: (bytes: number[]) => void) {
    this.write = write;
    this.request();
  }

  /** `request` writes it, when its turn has come. */
  addCommand(bytes: number[], onReply?: RequestBean['onReply']) {
    this.commands.push({ bytes, onReply });
  }

  /** Writes the oldest waiting command. */
  request() {
    const bean = this.write && this.commands.shift();
    if (!bean) return;
    this.requestingBean = bean;
    this.unanswered = [...this.unanswered, bean].slice(-UNANSWERED);
    Log.d('RequestManage', `request ${bean.bytes}`);
    this.write?.(bean.bytes);
  }

  /** Takes a reply of the cooler, and writes the next command. */
  response(reply: Uint8Array) {
    if (reply.length === 0) return;
    Log.d('RequestManage', `response ${reply}`);
    try {
      this.takeAsked(reply)?.onReply?.(reply);
    } catch (error) {
      Log.i('RequestManage', error);
    }
    this.request();
  }

  close() {
    this.write = undefined;
    this.commands = [];
    this.unanswered = [];
    this.requestingBean = undefined;
  }

  /** The command that a reply belongs to; some replies bear another operation than theirs. */
  private takeAsked([, group, operation]: Uint8Array) {
    const ofGroup = this.unanswered.filter(({ bytes }) => bytes[1] === group);
    const asked =
      ofGroup.findLast(({ bytes }) => bytes[2] === operation) ??
      ofGroup.at(-1) ??
      this.requestingBean;
    this.unanswered = this.unanswered.filter((bean) => bean !== asked);
    return asked;
  }
}
