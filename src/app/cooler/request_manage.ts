import { GattRequestManager } from '../bluetooth/gatt_request_manager';
import { Log } from '../kit/log';
import { restAfter } from '../kit/patience';
import { Group } from './cooler_frames';

/** Milliseconds, after which a reply counts as lost: soon, since a later round asks again. */
const PATIENCE = 2000;

/** Milliseconds from one round of questions to the next. */
export const ROUND = 2000;

/** Milliseconds that the cooler may take to act on a change that it has accepted. */
const SETTLING = 1000;

/** After how many rounds something is asked for again that was asked for in vain. */
const roundsAfter = (times: number) => Math.ceil(restAfter(times) / ROUND);

interface Manners {
  patience?: number;
  /** Tells the reply where its group doesn't. */
  isReply?: (frame: Uint8Array) => boolean;
}

/** Something that the cooler holds, and the command that asks for it. */
export interface Reading extends Manners {
  command: number[];
  take(reply: Uint8Array): void;
  /** Stays as it is throughout a connection. */
  isFixed?: boolean;
}

type Write = (bytes: number[]) => Promise<unknown>;

/** The cooler's commands, written one by one, and the way of each reply to its command. */
export class RequestManage {
  private readonly requests = new GattRequestManager(undefined, { pauseAfterReply: 0 });
  private readonly told = new Set<Reading>();
  /** With the number of times that the cooler was asked in vain. */
  private readonly unread = new Map<Reading, number>();
  private readonly asked = new Set<Reading>();
  /** How commands begin that the cooler has answered with their own operation, as it will again. */
  private readonly exact = new Set<string>();
  private round = 0;
  private settled = 0;
  /** When the last command was written. */
  private sent = 0;
  /** There is no way to the cooler before; commands wait for it. */
  private write?: Write;

  /** What the cooler has just answered may still be what it held before its last change. */
  get isSettling() {
    return this.sent < this.settled;
  }

  /** Writes from now on, and begins with what was wished meanwhile. */
  open(write: Write) {
    this.write = write;
    this.requests.startRequest();
  }

  close() {
    this.write = undefined;
    this.requests.clear();
    this.told.clear();
    this.unread.clear();
    this.exact.clear();
  }

  /** Changes something. Answers the cooler's reply, or nothing when there was none. */
  async ask(bytes: number[], manners?: Manners) {
    const reply = await this.request(bytes, manners);
    if (reply) this.settled = performance.now() + SETTLING;
    // With another operation, it may have been meant for another command.
    if (reply?.[2] !== bytes[2]) this.doubt();
    return reply;
  }

  async read(reading: Reading) {
    this.unread.set(reading, (this.unread.get(reading) ?? 0) + 1);
    this.asked.add(reading);
    const reply = await this.request(reading.command, reading);
    this.asked.delete(reading);
    if (!reply) {
      // An earlier answer may have struck it off.
      if (this.write) this.want(reading);
      return;
    }
    // With another operation, it may have been meant for another command.
    if (reading.isFixed || reply[2] === reading.command[2]) {
      this.unread.delete(reading);
      if (!reading.isFixed) this.told.add(reading);
    }
    if (!reading.isFixed && this.isSettling) this.want(reading);
    try {
      reading.take(reply);
    } catch (error) {
      Log.i('RequestManage', `unreadable reply ${reply}: ${error}`);
    }
  }

  /** Lets the next `readUnread` ask for it. */
  want(reading: Reading) {
    if (!this.unread.has(reading)) this.unread.set(reading, 0);
  }

  /**
   * Asks for what changes by itself, and for all that the cooler has not told: the more often in
   * vain, the more seldom.
   */
  readUnread(changing?: Reading) {
    if (changing) this.unread.set(changing, 0);
    this.round++;
    for (const [reading, times] of [...this.unread])
      if (!this.asked.has(reading) && this.round % roundsAfter(times) === 0)
        void this.read(reading);
  }

  /** Takes a frame of the cooler, and writes the next command after a reply. */
  response(frame: Uint8Array) {
    if (frame.length === 0) return;
    Log.i('RequestManage', `response value: ${frame}`);
    const isOfOurs = Object.values<number | undefined>(Group).includes(frame[1]);
    if (!this.requests.onResponse(frame) && isOfOurs) this.doubt();
  }

  private request(bytes: number[], { patience = PATIENCE, isReply }: Manners = {}) {
    const [, group, operation] = bytes;
    // Only the fifth byte tells some changes from their questions.
    const beginning = `${bytes.slice(0, 5)}`;
    return new Promise<Uint8Array | undefined>((resolve) => {
      const request = {
        send: () => this.send(bytes),
        isReply: (frame: Uint8Array) =>
          frame[0] === frame.length &&
          frame[1] === group &&
          (frame[2] === operation || !this.exact.has(beginning)) &&
          (isReply?.(frame) ?? true),
        onResponse: (reply: Uint8Array) => {
          if (reply[2] === operation) this.exact.add(beginning);
          resolve(reply);
        },
        onFailure: () => {
          // Its own operation may have come by chance.
          this.exact.delete(beginning);
          resolve(undefined);
        },
        patience,
      };
      if (this.write) this.requests.request(request);
      else this.requests.addRequest(request);
    });
  }

  /** After a lost, late or unasked reply, the cooler may hold otherwise than it has told. */
  private doubt() {
    for (const reading of this.told) this.want(reading);
    this.told.clear();
  }

  private async send(bytes: number[]) {
    Log.i('RequestManage', `+++++request: ${bytes}++++`);
    if (!this.write) throw new Error('no way to the cooler');
    this.sent = performance.now();
    await this.write(bytes);
  }
}
