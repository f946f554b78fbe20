import type { BenchRow } from '../../panel/bench_row';
import { shortFrame } from '../frames';
import { highFirst } from '../two_bytes';

const REPORT = 0xd2;
/** A trigger counts as a key once it is pulled so far. */
const PULLED = 30;

/** The keys by their numbers. The triggers have some too. */
export const padKeys: Record<number, string> = {
  ...{ 0: 'A', 1: 'B', 3: 'X', 4: 'Y', 6: 'LB', 7: 'RB', 8: 'LT', 9: 'RT', 10: 'Select' },
  ...{ 11: 'Start', 13: 'L3', 14: 'R3', 15: 'Cup', 16: 'Up', 17: 'Down', 18: 'Left' },
  ...{ 19: 'Right', 23: 'M1', 24: 'M2', 25: 'M3', 26: 'M4', 28: 'Fn' },
};
const triggers = { 'Left trigger': 8, 'Right trigger': 9 };
const isTrigger = (key: number) => Object.values(triggers).includes(key);

const axes = ['Left stick, across', 'Left stick, up', 'Right stick, across', 'Right stick, up'];
const FAR = 32_767;

const ROUND_MS = 1000;
const CIRCLING_MS = 5000;
const REPORT_MS = 10;

/** What a player does with the pad. */
export class PadControls {
  private readonly held = new Set<number>();
  private readonly pushed = new Map<string, number>();

  constructor(private readonly onChange: () => void) {}

  /** The report of all that is held and pushed now. */
  get report() {
    const at = (name: string) => this.pushed.get(name) ?? 0;
    const pulled = Object.entries(triggers).filter(([name]) => at(name) > PULLED);
    const keys = [...this.held, ...pulled.map(([, key]) => key)];
    const mask = keys.reduce((mask, key) => mask | (1 << key), 0);
    const sticks = axes.flatMap((axis) => highFirst(at(axis)));
    const pulls = Object.keys(triggers).map(at);
    return shortFrame(REPORT, ...highFirst(mask >> 16), ...highFirst(mask), ...sticks, ...pulls);
  }

  /** A tap on a key holds it, and the next one lets it go. */
  rows(): BenchRow[] {
    const slider = (min: number, max: number) => (label: string) => ({
      ...{ label, min, max, value: this.pushed.get(label) ?? 0 },
      set: (value: number) => this.push(label, value),
    });
    return [
      ...Object.entries(padKeys)
        .filter(([key]) => !isTrigger(Number(key)))
        .map(([key, label]) => ({ label, press: () => this.touch(Number(key)) })),
      { label: 'Circle both sticks', press: () => this.circle() },
      { label: 'Held keys', value: [...this.held].map((key) => padKeys[key]).join(', ') || 'none' },
      ...axes.map(slider(-FAR - 1, FAR)),
      ...Object.keys(triggers).map(slider(0, 255)),
    ];
  }

  /** For a while, with a hundred reports a second. */
  circle() {
    const start = Date.now();
    const timer = setInterval(() => {
      const time = Date.now() - start;
      const isOver = time >= CIRCLING_MS;
      if (isOver) clearInterval(timer);
      const angle = (time / ROUND_MS) * 2 * Math.PI;
      const places = isOver ? [0, 0] : [Math.cos(angle), Math.sin(angle)];
      axes.forEach((axis, index) => {
        this.pushed.set(axis, Math.round((places[index % 2] ?? 0) * FAR));
      });
      this.onChange();
    }, REPORT_MS);
  }

  private touch(key: number) {
    if (!this.held.delete(key)) this.held.add(key);
    this.onChange();
  }

  private push(name: string, to: number) {
    this.pushed.set(name, to);
    this.onChange();
  }
}
