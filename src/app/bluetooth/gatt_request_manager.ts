import { Log } from '../kit/log';
import { LONGEST_SILENCE } from '../kit/patience';

export interface GattRequest {
  /** Writes the command. A rejection means that it could not be sent. */
  send(): unknown;
  /** Whether a frame is the whole reply to this very command. */
  isReply(frame: Uint8Array): boolean;
  onResponse(reply: Uint8Array): void;
  /** The command could not be sent, nobody answered it, or the connection ended before. */
  onFailure?(): void;
  /** Milliseconds that the accessory may take to answer. */
  patience?: number;
}

const PAUSE_AFTER_REPLY = 100;

/** The commands of one link: only the first is on the air, the next follows its reply. */
export class GattRequestManager {
  private queue: GattRequest[] = [];
  private onAir?: GattRequest;
  private patience?: ReturnType<typeof setTimeout>;

  /**
   * After a command that wasn't sent or answered in time, all others are dropped too and `onSilence`
   * reads anew what the accessory holds. Without it, the others follow all the same.
   * `pauseAfterReply`: milliseconds from a reply to the next command.
   */
  constructor(
    private readonly onSilence?: () => void,
    private readonly manners = { pauseAfterReply: PAUSE_AFTER_REPLY },
  ) {}

  /** Lines a request up and sends it at once when no other waits. */
  request(request: GattRequest) {
    this.queue.push(request);
    if (this.queue.length === 1) this.startRequest();
  }

  /** Lines a request up for the next `startRequest`. */
  addRequest(request: GattRequest) {
    this.queue.push(request);
  }

  /** Sends the first request, even if it has been sent before: that gives it no more time. */
  startRequest() {
    const [request] = this.queue;
    if (!request) return;
    if (this.onAir !== request) this.awaitReply(request);
    void this.send(request);
  }

  /** Takes a frame of the accessory; answers whether it is the reply that is waited for. */
  onResponse(frame: Uint8Array) {
    const request = this.onAir;
    if (!request?.isReply(frame)) return false;
    this.finish();
    setTimeout(() => this.onAir || this.startRequest(), this.manners.pauseAfterReply);
    try {
      request.onResponse(frame);
    } catch (error) {
      Log.i('GattRequestManager', `unreadable reply ${frame}: ${error}`);
    }
    return true;
  }

  /** Drops all requests, which thereby have failed. */
  clear() {
    const dropped = this.queue;
    clearTimeout(this.patience);
    this.queue = [];
    this.onAir = undefined;
    for (const request of dropped) request.onFailure?.();
  }

  private awaitReply(request: GattRequest) {
    this.onAir = request;
    clearTimeout(this.patience);
    const { patience = LONGEST_SILENCE } = request;
    this.patience = setTimeout(() => this.giveUp(request, 'silence'), patience);
  }

  private finish() {
    clearTimeout(this.patience);
    this.onAir = undefined;
    this.queue.shift();
  }

  private async send(request: GattRequest) {
    try {
      await request.send();
    } catch (error) {
      this.giveUp(request, error);
    }
  }

  private giveUp(request: GattRequest, reason: unknown) {
    if (request !== this.onAir) return;
    Log.i('GattRequestManager', `no reply: ${reason}`);
    if (this.onSilence) {
      this.clear();
      this.onSilence();
      return;
    }
    this.finish();
    request.onFailure?.();
    if (!this.onAir) this.startRequest();
  }
}
