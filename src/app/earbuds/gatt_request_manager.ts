import { Log } from '../kit/log';

export interface GattRequest {
  send(): void | Promise<void>;
  /** Called with the reply when it is longer than five bytes. */
  onResponse(reply: Uint8Array): void;
}

const PAUSE_AFTER_REPLY = 100;
const SHORT_REPLY = 5;

/** The commands of one link: only the first is on the air, the next follows its reply. */
export class GattRequestManager {
  private queue: GattRequest[] = [];
  private onAir?: GattRequest;

  /** Lines a request up and sends it at once when no other waits. */
  request(request: GattRequest) {
    this.queue.push(request);
    if (this.queue.length === 1) this.startRequest();
  }

  addRequest(request: GattRequest) {
    this.queue.push(request);
  }

  startRequest() {
    this.onAir = this.queue[0];
    void this.send(this.onAir);
  }

  onResponse(reply: Uint8Array) {
    const answered = this.onAir;
    if (!answered) return;
    try {
      if (reply.length > SHORT_REPLY) answered.onResponse(reply);
    } catch (error) {
      Log.i('GattRequestManager', `unreadable reply ${reply}: ${error}`);
    }
    this.onAir = undefined;
    this.queue.shift();
    setTimeout(() => this.startRequest(), PAUSE_AFTER_REPLY);
  }

  clear() {
    this.queue = [];
    this.onAir = undefined;
  }

  private async send(request?: GattRequest) {
    try {
      await request?.send();
    } catch (error) {
      Log.i('GattRequestManager', `not sent: ${error}`);
    }
  }
}
