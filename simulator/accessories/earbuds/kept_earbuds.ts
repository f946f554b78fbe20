import { Subject } from 'rxjs';
import { type BenchRow, switchRow } from '../../panel/bench_row';
import type { ClassicAccessory } from '../../phone/classic_bluetooth';
import { KeptRecord, keptSwitch, type TextStore } from '../../phone/storage';
import type { Accessory } from '../accessory';
import { Answers } from '../answers';

/** How long earbuds take to answer. */
const REPLY_TIME = 5;

interface Make {
  name: string;
  address: string;
  /** What they hold under each number, as they leave the factory. */
  memory: Record<number, number[]>;
}

/** Earbuds on a serial channel. They keep their values when the phone starts anew. */
export abstract class KeptEarbuds implements Accessory, ClassicAccessory {
  readonly name: string;
  readonly address: string;
  readonly inReach;
  readonly frames = new Subject<Uint8Array>();
  silent = false;
  refusesNext = false;
  protected readonly replies = new Answers((frame) => this.frames.next(frame));
  /** Replaces the answers to a command. */
  readonly answers = this.replies.replace;
  private readonly memory: KeptRecord<Make['memory']>;

  constructor(texts: TextStore, { name, address, memory }: Make) {
    this.name = name;
    this.address = address;
    this.inReach = keptSwitch(texts, `accessories/${address}`);
    this.memory = new KeptRecord(texts, `accessories/${address}/memory`, memory);
  }

  read(cell: number) {
    return [...(this.memory.value[cell] ?? [])];
  }

  write(cell: number, bytes: number[]) {
    this.memory.change({ [cell]: bytes });
  }

  abstract receive(frame: Uint8Array): void;
  abstract rows(): BenchRow[];

  /** Takes a new value, unless a tester wants it refused; answers whether it did. */
  protected take(cell: number, payload: number[]) {
    const { length } = this.read(cell);
    const refuses = this.refusesNext || payload.length < length;
    this.refusesNext = false;
    if (!refuses) this.write(cell, payload.slice(0, length));
    return !refuses;
  }

  protected answer(command: number[], frame: number[]) {
    setTimeout(() => this.replies.give(command, frame), REPLY_TIME);
  }

  /** Sends something unasked. */
  protected tell(...frame: number[]) {
    if (!this.silent) setTimeout(() => this.replies.tell(Uint8Array.from(frame)), REPLY_TIME);
  }

  protected conditions(): BenchRow[] {
    return [switchRow('Refuse the next change', this, 'refusesNext')];
  }

  /** The levels that stand in a cell. */
  protected batteries(cell: number, labels: string[]): BenchRow[] {
    return labels.map((label, index) => ({
      label: `${label} battery`,
      value: this.read(cell)[index] ?? 0,
      set: (level: number) => this.write(cell, this.read(cell).with(index, level)),
    }));
  }

  /** A wearer's gestures, for earbuds that report them. */
  protected gestures(make: (gesture: number) => void): BenchRow[] {
    return ['Tap', 'Double tap', 'Triple tap', 'Hold'].map((label, gesture) => ({
      label: `Make: ${label.toLowerCase()}`,
      press: () => make(gesture),
    }));
  }

  protected reconnection: BenchRow = {
    label: 'Reconnect, to tell these',
    press: () => this.restart(),
  };

  protected restart() {
    this.inReach.next(false);
    this.inReach.next(true);
  }
}
