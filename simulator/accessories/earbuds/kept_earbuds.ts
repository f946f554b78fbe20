import { type BenchRow, switchRow } from '../../panel/bench_row';
import { KeptAccessory } from '../kept_accessory';

/** How long earbuds take to answer. */
const REPLY_TIME = 5;

/** Earbuds, which keep what they hold under numbers. */
export abstract class KeptEarbuds extends KeptAccessory<Record<number, number[]>> {
  refusesNext = false;

  read(cell: number) {
    return [...(this.memory.value[cell] ?? [])];
  }

  write(cell: number, bytes: number[]) {
    this.memory.change({ [cell]: bytes });
  }

  abstract receive(frame: Uint8Array): void;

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
}
