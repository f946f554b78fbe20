/*
 * Gives the common earbuds the modes, colours, first memory and update of this model. Equaliser
 * preset and fit of the tips lie in the same memory cells as the rest, so they are read and
 * written in the same way. Gestures and new battery levels are told as reports.
 */
import type { BenchRow } from '../../panel/bench_row';
import { memoryTexts } from '../../phone/storage';
import { BATTERIES, COLOUR, GESTURES, MODE, TwsEarbuds } from '../earbuds/tws_earbuds';
import { vu40Update } from './vu40_update';

/** What only the chip knows lies beyond the numbers that a command can name. */
const PRESET = 0x100;
/**
 * One number per side, left first; 1 and 2 are the keys of fits.
 */
const FIT = 0x101;

const REPORT = 0x80;
const GESTURE = 10;

/**
 * The first mode is 0x12, which is 18: "Deep, music".
 */
const make = {
  name: 'Varnel Kite Tonelet Pro',
  product: 'VU40',
  version: 'VU40220101V0',
  changeAnswer: 0x40,
  modeReport: [0x06, 0x09, REPORT, 0x00, MODE],
  modes: {
    0: 'Normal, music',
    1: 'Normal, games',
    16: 'Self-adaptive, music',
    17: 'Self-adaptive, games',
    18: 'Deep, music',
    19: 'Balanced, music',
    20: 'Mild, music',
    21: 'Deep, games',
    22: 'Balanced, games',
    23: 'Mild, games',
    24: 'Wind, music',
    25: 'Wind, games',
    32: 'Transparent, music',
    33: 'Transparent, games',
  },
  colours: { 1: 'White', 2: 'Black', 3: 'Space edition' },
  memory: {
    [MODE]: [0x12],
    [GESTURES]: [0, 0, 1, 2, 8, 8, 9, 9, 6, 6, 7, 7],
    [COLOUR]: [2],
    [PRESET]: [0],
    [FIT]: [1, 2],
  },
};

const fits = { 1: 'Well', 2: 'Badly' };

export class Vu40Earbuds extends TwsEarbuds {
  readonly updates = [vu40Update];
  readonly publications = () => import('./vu40_publications');

  constructor(texts = memoryTexts(), address = '40:00:00:00:00:01') {
    super(texts, { ...make, address });
  }

  get preset() {
    return this.read(PRESET)[0] ?? 0;
  }
  set preset(preset: number) {
    this.write(PRESET, [preset]);
  }

  /** How the tips of the left and the right earbud fit. */
  get fit() {
    return this.read(FIT);
  }

  /** The wearer makes a gesture: 0 tap, 1 double tap, 2 triple tap, 3 hold. */
  gesture(gesture: number) {
    this.tell(0x07, 0x09, REPORT, 0x00, GESTURE, 0, gesture);
  }

  override write(cell: number, bytes: number[]) {
    // Stored first, then told. Only batteries are reported here; other cells are left to the
    // common write.
    super.write(cell, bytes);
    if (cell === BATTERIES) this.tell(0x08, 0x09, REPORT, 0x00, BATTERIES, ...bytes);
  }

  override rows(): BenchRow[] {
    return [
      ...super.rows(),
      { label: 'Equaliser', value: this.preset },
      ...['Left', 'Right'].map((side, index) => ({
        label: `${side} tip fits`,
        value: String(this.fit[index]),
        options: fits,
        // Changes one side in a copy: with 1, 2 held, setting the right tip to 1 writes 1, 1.
        set: (fit: string) => this.write(FIT, this.fit.with(index, Number(fit))),
      })),
      ...this.gestures((gesture) => this.gesture(gesture)),
    ];
  }
}
