/*
 * Simulates earbuds that keep their state in numbered cells and talk in frames of 0x00, opcode,
 * 0x01, 0x00, payload length and payload. A query reads a cell, a command changes one, and the
 * answer bears the same opcode. What the wearer does on the earbuds themselves goes out unasked,
 * as a report. The bench rows show the same cells.
 */
import type { BenchRow } from '../../panel/bench_row';
import { memoryTexts } from '../../phone/storage';
import { KeptEarbuds } from '../earbuds/kept_earbuds';

const BATTERIES = 1;
const VERSION = 2;
const PRESET = 4;
const KEYS = 5;
const GESTURE = 6;
export const PLAY = 8;
export const NOISE = 12;
const LIGHT = 15;
const GREETING = 255;
/** The earbuds take it, but don't tell it. */
const LANGUAGE = 0x100;

const QUERY = 0x27;
const REPORT = 0x28;
const SET_KEYS = 0x22;
/** What the commands with one value change. */
const cells: Record<number, number> = {
  32: PRESET,
  37: PLAY,
  41: LANGUAGE,
  44: NOISE,
  46: LIGHT,
};

const make = {
  name: 'Varnel Kite Tonelet SE',
  memory: {
    [BATTERIES]: [80, 70, 90],
    [VERSION]: [...new TextEncoder().encode('EK41220301V0')],
    [PRESET]: [0, 0],
    [KEYS]: [7, 7, 3, 4, 8, 8, 9, 9],
    [PLAY]: [0],
    [NOISE]: [0],
    [LIGHT]: [1],
    [GREETING]: [0],
    [LANGUAGE]: [0],
  },
};

const noises = ['Normal', 'Noise reduction', 'Transparent'];
const plays = ['Music', 'Games'];
const keys = ['Tap', 'Double tap', 'Triple tap', 'Hold'];

export class Ek41Earbuds extends KeptEarbuds {
  constructor(texts = memoryTexts(), address = '41:00:00:00:00:01') {
    super(texts, { ...make, address });
  }

  /**
   * The payload begins at the sixth byte. Opcode 0x2c with payload [2] offers 2 to NOISE, and the
   * answer carries 0 if that was taken, otherwise 1. An opcode that is neither a query nor tied to
   * a cell gets no answer.
   */
  receive([, opcode = 0, , , , ...payload]: Uint8Array) {
    const cell = opcode === SET_KEYS ? KEYS : cells[opcode];
    if (this.silent) return;
    const [item = 0] = payload;
    if (opcode === QUERY) {
      // Keys go out as triples of place, 1 and code, so the eight initial codes make 24 bytes that
      // begin with 1, 1, 7.
      const data = this.read(item).flatMap((value, index) =>
        item === KEYS ? [index + 1, 1, value] : [value],
      );
      this.answer([QUERY, item], this.frame(QUERY, item, data.length, ...data));
    } else if (cell) {
      const isTaken = this.take(cell, cell === KEYS ? this.withKeys(payload) : payload);
      this.answer([opcode], this.frame(opcode, Number(!isTaken)));
    }
  }

  /** The wearer changes a mode on the earbuds themselves. */
  change(cell: typeof PLAY | typeof NOISE, mode: number) {
    this.write(cell, [mode]);
    this.report(cell, mode);
  }

  /** The wearer makes a gesture: 0 tap, 1 double tap, 2 triple tap, 3 hold. */
  gesture(gesture: number) {
    // Reported without being kept: GESTURE has no cell in the memory.
    this.report(GESTURE, gesture);
  }

  rows(): BenchRow[] {
    // Takes the last byte of a cell, so the equaliser row shows the second of the two preset
    // bytes.
    const number = (cell: number) => this.read(cell).at(-1) ?? 0;
    const mode = (label: string, cell: typeof PLAY | typeof NOISE, options: string[]) => ({
      label,
      value: options[number(cell)] ?? '',
      options,
      set: (name: string) => this.change(cell, options.indexOf(name)),
    });
    const codes = this.read(KEYS);
    return [
      ...this.conditions(),
      ...this.batteries(BATTERIES, ['Left', 'Right', 'Case']),
      this.reconnection,
      mode('Mode', PLAY, plays),
      mode('Noise', NOISE, noises),
      { label: 'Light', value: number(LIGHT) ? 'on' : 'off' },
      { label: 'Equaliser', value: number(PRESET) },
      { label: 'Prompt language', value: number(LANGUAGE) ? 'English' : 'Chinese' },
      ...keys.map((label, index) => ({
        label,
        value: `${codes[2 * index]} · ${codes[2 * index + 1]}`,
      })),
      ...this.gestures((gesture) => this.gesture(gesture)),
    ];
  }

  /** All codes with four new ones, each of which follows the number of its gesture. */
  private withKeys(payload: number[]) {
    // Places count from 1 and the middle byte of a triple is ignored: [3, 1, 9] puts 9 at index 2.
    // Working on a copy leaves the cell alone until take gets the codes. An incomplete triple at
    // the end is skipped.
    const codes = [...this.read(KEYS)];
    for (let place = 0; place + 2 < payload.length; place += 3)
      codes[(payload[place] ?? 0) - 1] = payload[place + 2] ?? 0;
    return codes;
  }

  private report(kind: number, value: number) {
    // A change of NOISE to 2 is told as 0x00, 0x28, 0x01, 0x00, 3, 12, 1, 2.
    this.tell(...this.frame(REPORT, kind, 1, value));
  }

  private frame = (opcode: number, ...payload: number[]) => [
    0x00,
    opcode,
    0x01,
    0x00,
    payload.length,
    ...payload,
  ];
}
