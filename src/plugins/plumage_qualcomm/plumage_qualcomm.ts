import {
  debounce,
  debounceTime,
  filter,
  firstValueFrom,
  Subject,
  type Subscription,
  timeout,
  timer,
} from 'rxjs';
import { eventChannel, eventsAfter, MethodChannel } from '../channel';

/** How the link to the chip stands. Each `connect` leads to "connectSuccess" or "connectFailed". */
export interface QualcommDevice {
  state: string | null;
}

/** Frames of the earbuds: the reply to a command, or what they tell unasked. */
export interface QualcommFrames {
  response?: ArrayLike<number> | null;
  upload?: ArrayLike<number> | null;
}

/** How the tips of both earbuds fit: 1 well, -1 not yet known, any other badly. */
export interface FitResult {
  left: number;
  right: number;
}

/** How an update stands: "updating", and once at its end "success" or "error". */
export interface QualcommOta {
  state: string | null;
  /** Percent; only while the transfer runs. */
  progress: number | null;
}

export type QualcommMethods = {
  connect(address: string): void;
  /** Ends a link, or the attempt to make one. */
  disconnect(): void;
  sendCommand(frame: Uint8Array): void;
  setEQ(preset: number): void;
  getCurEQ(): number | null;
  startFit(): void;
  startOta(args: { address: string; filePath: string }): void;
};

const channel = new MethodChannel<QualcommMethods>('plumage_qualcomm/method');

/** What the chip of the earbuds offers beside the exchange of frames. */
export const plumageQualcomm = {
  setEQ: (preset: number) => channel.invoke('setEQ', preset),
  getCurEQ: () => channel.invoke('getCurEQ'),
  /** Measures how the ear tips fit; it may tell several results. */
  fit: eventsAfter<FitResult>(() => channel.invoke('startFit'), 'plumage_qualcomm/fit'),
  /** Writes new firmware into the earbuds. It starts when someone listens and can't be stopped. */
  ota: (address: string, filePath: string) =>
    eventsAfter<QualcommOta>(
      () => channel.invoke('startOta', { address, filePath }),
      'plumage_qualcomm/ota_state',
    ),
};

const CONNECT_LIMIT = 10_000;
/** Once connected, the chip takes commands after this time. */
const SETTLING_TIME = 1000;
const SECOND_CHANCE = 3000;

/** A chip that has failed to connect may do so after all within this time, which grows with each failure. */
let secondChance = SECOND_CHANCE;

/** An open link to the chip of a pair of earbuds, over which frames go to and fro. */
export class QualcommConnection {
  readonly input = new Subject<Uint8Array>();
  /** The link was down, and has come up again by itself. */
  readonly returned = eventChannel<QualcommDevice>('plumage_qualcomm/state').pipe(
    filter(({ state }) => state === 'connectSuccess'),
    debounceTime(SETTLING_TIME),
  );
  private readonly reading: Subscription;

  private constructor() {
    this.reading = eventChannel<QualcommFrames>('plumage_qualcomm/command').subscribe(
      ({ upload, response }) => {
        for (const frame of [upload, response]) if (frame) this.input.next(Uint8Array.from(frame));
      },
    );
  }

  /**
   * A link that is still up is replaced: the phone tells only of new ones. By the time it has ended, the
   * new one may no longer be wanted.
   */
  static async toAddress(address: string, isWanted = () => true) {
    const states = eventsAfter<QualcommDevice>(async () => {
      await channel.invoke('disconnect').catch(() => {});
      if (!isWanted()) throw new Error(`${address} isn't wanted any more`);
      await channel.invoke('connect', address);
    }, 'plumage_qualcomm/state');
    const outcome = states.pipe(
      filter(({ state }) => state === 'connectSuccess' || state === 'connectFailed'),
      timeout({ first: CONNECT_LIMIT }),
      debounce(({ state }) => timer(state === 'connectSuccess' ? SETTLING_TIME : secondChance)),
    );
    const { state } = await firstValueFrom(outcome);
    const hasFailed = state === 'connectFailed';
    secondChance = hasFailed ? Math.min(CONNECT_LIMIT, 2 * secondChance) : SECOND_CHANCE;
    if (hasFailed) throw new Error(`${address} doesn't answer`);
    return new QualcommConnection();
  }

  get isConnected() {
    return !this.reading.closed;
  }

  add(frame: Uint8Array) {
    return channel.invoke('sendCommand', frame);
  }

  close() {
    this.reading.unsubscribe();
  }
}
