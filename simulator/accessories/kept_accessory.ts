import { BehaviorSubject, Subject, skip } from 'rxjs';
import type { BenchRow } from '../panel/bench_row';
import { KeptRecord, keptSwitch, type TextStore } from '../phone/storage';
import type { Accessory } from './accessory';
import { Answers } from './answers';

interface Make<Memory> {
  name: string;
  address: string;
  /** What it holds as it leaves the factory. */
  memory: Memory;
}

/** What all accessories are made of. They keep their values when the phone starts anew. */
export abstract class KeptAccessory<Memory extends object> implements Accessory {
  readonly name: string;
  readonly address: string;
  readonly near;
  readonly inReach;
  silent = false;
  readonly memory: KeptRecord<Memory>;
  /** What it sends to whoever is connected. */
  readonly frames = new Subject<Uint8Array>();
  protected readonly replies = new Answers((frame) => this.frames.next(frame));
  /** Replaces the answers to a command. */
  readonly answers = this.replies.replace;

  constructor(texts: TextStore, { name, address, memory }: Make<Memory>) {
    this.name = name;
    this.address = address;
    this.memory = new KeptRecord(texts, `accessories/${address}/memory`, memory);
    this.near = keptSwitch(texts, `accessories/${address}`);
    this.inReach = new BehaviorSubject(this.near.value);
    this.near.pipe(skip(1)).subscribe(this.inReach);
    this.inReach.pipe(skip(1)).subscribe((isThere) => isThere || this.hangUp());
  }

  abstract rows(): BenchRow[];

  /** Is out of reach for a while, or just long enough to lose the connection. */
  restart(time = 0) {
    if (!this.inReach.value) return;
    const comeBack = () => this.inReach.next(this.near.value);
    this.inReach.next(false);
    if (time) setTimeout(comeBack, time);
    else comeBack();
  }

  /** The connection has ended. */
  hangUp() {
    this.replies.hangUp();
  }
}
