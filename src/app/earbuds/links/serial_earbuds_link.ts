import { type Subject, Subscription, timer } from 'rxjs';
import { BluetoothConnection } from '../../../plugins/bluetooth_serial/bluetooth_serial';
import { GattRequestManager } from '../../bluetooth/gatt_request_manager';
import { HeldRecord } from '../../bluetooth/held_record';
import type { EarbudsLink } from '../bonded_earbuds_model';
import { SerialLine, type Way } from './serial_line';

/** How one family of earbuds puts things. */
export interface Language<Bean> {
  /** What is asked first, in this order. */
  readonly queries: Uint8Array[];
  /** What else is asked of earbuds that have answered the last of them. */
  furtherQueries?(bean: Bean): Uint8Array[];
  /** Asked again every five seconds. */
  readonly pulse?: Uint8Array;
  /** Milliseconds that a command may go unanswered. */
  readonly patience?: number;
  /** What is refused may be a part of the change only: the earbuds are asked what they hold. */
  readonly refusesInPart?: boolean;
  /** The commands that bring a change about. */
  changeFrames(change: Partial<Bean>): Uint8Array[];
  /** What a frame is; undefined for one that is foreign or not yet whole. */
  kindOf(frame: Uint8Array): 'reply' | 'report' | undefined;
  /** How long the frame is that these bytes begin with, where it tells that. */
  lengthOf?(bytes: Uint8Array): number;
  /** Long frames may arrive in pieces. Answers what has arrived of one so far. */
  join?(begun: Uint8Array, bytes: Uint8Array): Uint8Array;
  /** Whether it is the whole reply to this very command. */
  isReply(reply: Uint8Array, command: Uint8Array): boolean;
  /** What a reply to a query tells, or what a report tells, which stands for its own query. */
  read(frame: Uint8Array, query: Uint8Array): Partial<Bean>;
  /** The gesture that a report tells: 0 tap, 1 double tap, 2 triple tap, 3 hold. */
  gestureIn?(report: Uint8Array): number | undefined;
}

interface SerialEarbuds<Bean> {
  readonly deviceBean: Bean;
  readonly touchEventUpload?: Subject<number>;
  readonly isUpdating: boolean;
  notifyListeners(): void;
}

const PULSE = 5000;
const NOTHING = new Uint8Array();

const byteConnection: Way = {
  connect: (address) => BluetoothConnection.toAddress(address),
  openingDelay: 2000,
};

/** Frames that follow closely may arrive as one. Where the lengths don't add up, it is a single one. */
function framesIn(bytes: Uint8Array, lengthOf = ({ length }: Uint8Array) => length) {
  const frames: Uint8Array[] = [];
  let rest = bytes;
  let length = lengthOf(rest);
  for (; length < rest.length; length = lengthOf(rest)) {
    frames.push(rest.subarray(0, length));
    rest = rest.subarray(length);
  }
  frames.push(rest);
  return length === rest.length ? frames : [bytes];
}

/** What the app and a pair of earbuds say to each other. */
export class SerialEarbudsLink<Bean extends object> implements EarbudsLink<Bean> {
  protected readonly record;
  private readonly line;
  private readonly requests = new GattRequestManager(() => this.line.reopen());
  private pulse = new Subscription();
  /** The beginning of a frame that arrives in pieces. */
  private begun: Uint8Array = NOTHING;

  constructor(
    protected readonly model: SerialEarbuds<Bean>,
    private readonly language: Language<Bean>,
    way = byteConnection,
  ) {
    this.record = new HeldRecord(model.deviceBean);
    this.line = new SerialLine(
      way,
      () => model.isUpdating,
      () => this.readAll(),
      (bytes) => this.receive(bytes),
    );
  }

  open(address: string) {
    this.line.open(address);
  }

  close() {
    this.line.close();
    this.pulse.unsubscribe();
    this.requests.clear();
    this.record.forget();
  }

  change(change: Partial<Bean>) {
    const frames = this.language.changeFrames(change);
    const end = this.wish(change);
    const answers: boolean[] = [];
    return new Promise<boolean>((resolve) => {
      const finish = (isTaken: boolean) => {
        if (answers.push(isTaken) < frames.length) return;
        const areAllTaken = answers.every(Boolean);
        end(areAllTaken);
        resolve(areAllTaken);
      };
      for (const frame of frames)
        this.requests.request({
          ...this.command(frame),
          onResponse: (reply) => {
            const isTaken = reply[5] === 0;
            finish(isTaken);
            if (!isTaken && this.language.refusesInPart) this.addQueries(this.language.queries);
          },
          onFailure: () => finish(false),
        });
    });
  }

  /** Takes what the earbuds send. */
  receive(bytes: Uint8Array) {
    const { join, lengthOf } = this.language;
    const arrived = join ? join(this.begun, bytes) : bytes;
    for (const frame of framesIn(arrived, lengthOf)) this.take(frame);
  }

  private take(frame: Uint8Array) {
    const { kindOf, read, gestureIn } = this.language;
    const kind = kindOf(frame);
    this.begun = kind ? NOTHING : frame;
    if (kind) this.requests.onResponse(frame);
    if (kind !== 'report') return;
    this.hold(read(frame, frame));
    const gesture = gestureIn?.(frame);
    if (gesture !== undefined) this.model.touchEventUpload?.next(gesture);
  }

  /** Changes that were made before the line was open go first. */
  protected readAll() {
    const { queries, pulse } = this.language;
    this.begun = NOTHING;
    this.addQueries(queries);
    this.requests.startRequest();
    this.pulse.unsubscribe();
    if (!pulse) return;
    this.pulse = timer(PULSE, PULSE).subscribe(() => {
      this.addQueries([pulse]);
      this.requests.startRequest();
    });
  }

  /** Shows what the user wants. The answered function is to be told whether the earbuds took it. */
  protected wish(change: Partial<Bean>) {
    const end = this.record.wish(change);
    this.model.notifyListeners();
    return (isTaken: boolean) => {
      end(isTaken);
      this.model.notifyListeners();
    };
  }

  protected hold(told: Partial<Bean>) {
    this.record.hold(told);
    this.model.notifyListeners();
  }

  private addQueries(queries: Uint8Array[]) {
    const { read, furtherQueries } = this.language;
    for (const query of queries)
      this.requests.addRequest({
        ...this.command(query),
        onResponse: (reply) => {
          this.hold(read(reply, query));
          if (query === this.language.queries.at(-1))
            this.addQueries(furtherQueries?.(this.model.deviceBean) ?? []);
        },
      });
  }

  private command(frame: Uint8Array) {
    const { isReply, patience } = this.language;
    return {
      send: () => this.line.write(frame),
      isReply: (reply: Uint8Array) => isReply(reply, frame),
      patience,
    };
  }
}
