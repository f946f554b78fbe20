/*
 * Simulates earbuds that hold their state in numbered cells, which the app reads and changes with
 * frames. A query returns a cell's bytes, a change returns whether it was taken, and both answers
 * leave through the same reply method. The wearer's change of mode is told unasked. Firmware and
 * voice images end up in cells too, so the bench rows need to read nothing but the cells.
 */
import type { BenchRow } from '../../panel/bench_row';
import type { TextStore } from '../../phone/storage';
import { KeptEarbuds } from './kept_earbuds';
import { type Rewritable, titleOf, transferRow } from './transfer';

export const VERSION = 1;
export const MODE = 2;
export const BATTERIES = 3;
export const GESTURES = 5;
const LANGUAGE = 6;
const IN_EAR = 7;
const VOICE = 9;
const VOLUME = 13;
export const COLOUR = 28;

const QUERY = 0x00;
const CHANGE = 0x40;

const utf8 = (text: string) => [...new TextEncoder().encode(text)];

const languages = ['Chinese', 'English'];
const gestures = ['Tap', 'Double tap', 'Triple tap', 'Hold', 'Call: double tap', 'Call: hold'];
const actions: Record<number, string> = {
  0: 'play',
  1: 'previous',
  2: 'next',
  3: 'louder',
  4: 'quieter',
  6: 'answer',
  7: 'reject',
  8: 'mode',
  9: 'noise',
  255: 'nothing',
};

interface Make {
  name: string;
  address: string;
  /** The first word of the images that fit. */
  product: string;
  version: string;
  /** How the answer to a change is marked. */
  changeAnswer: number;
  /** How the earbuds tell a mode of their own accord, but for the mode itself. */
  modeReport: number[];
  /** The names of the modes and colours by their codes. */
  modes: Record<number, string>;
  colours: Record<number, string>;
  memory: Record<number, number[]>;
}

/** Earbuds like the EK38, which tell and take what they hold under numbers. */
export abstract class TwsEarbuds extends KeptEarbuds implements Rewritable {
  transfers: Rewritable['transfers'] = 'succeed';

  constructor(
    texts: TextStore,
    private readonly make: Make,
  ) {
    // The model's own memory comes last and so overrides these defaults. Mode, gestures and colour
    // have none, and a cell left empty gets no answer. The length of a starting value matters too,
    // since a change with fewer bytes is refused.
    const memory = {
      [VERSION]: utf8(make.version),
      [BATTERIES]: [90, 80, 70],
      [LANGUAGE]: [0],
      [IN_EAR]: [1],
      [VOICE]: [1],
      [VOLUME]: [8],
      ...make.memory,
    };
    super(texts, { ...make, memory });
  }

  receive(frame: Uint8Array) {
    const [length, , kind, , cell = 0, ...payload] = frame;
    // Frames with a wrong length byte and cells that hold nothing are passed over without an
    // answer.
    if (this.silent || length !== frame.length || !this.read(cell).length) return;
    if (kind === QUERY) this.reply([QUERY, cell], QUERY, this.read(cell));
    // The answer is 0 for a change taken and 1 for one refused, hence the negation.
    if (kind === CHANGE)
      this.reply([CHANGE, cell], this.make.changeAnswer, [Number(!this.take(cell, payload))]);
  }

  /** The wearer changes the mode on the earbuds themselves. */
  changeMode(mode: number) {
    this.write(MODE, [mode]);
    this.tell(...this.make.modeReport, mode);
  }

  install(image: Uint8Array) {
    const { product, voice, version } = titleOf(image) ?? {};
    // An image without a readable title has no product and stops here as well.
    if (product !== this.make.product) return;
    if (voice) this.write(VOICE, [Number(voice)]);
    if (version) this.write(VERSION, utf8(version));
  }

  rows(): BenchRow[] {
    const { modes, colours } = this.make;
    const number = (cell: number) => this.read(cell)[0] ?? 0;
    const codes = this.read(GESTURES).map((code) => actions[code] ?? `${code}`);
    return [
      ...this.conditions(),
      transferRow(this),
      ...this.batteries(BATTERIES, ['Case', 'Left', 'Right']),
      {
        label: 'Colour',
        value: String(number(COLOUR)),
        options: colours,
        // Written without telling the app, unlike the mode below, which is reported at once.
        set: (colour: string) => this.write(COLOUR, [Number(colour)]),
      },
      {
        label: 'Firmware',
        value: String.fromCharCode(...this.read(VERSION)),
        set: (version: string) => this.write(VERSION, utf8(version)),
      },
      this.reconnection,
      {
        label: 'Mode',
        value: String(number(MODE)),
        options: modes,
        set: (mode: string) => this.changeMode(Number(mode)),
      },
      { label: 'Prompt language', value: languages[number(LANGUAGE)] ?? '' },
      { label: 'Voice pack', value: number(VOICE) },
      { label: 'Prompt volume', value: number(VOLUME) },
      { label: 'In-ear detection', value: number(IN_EAR) ? 'on' : 'off' },
      ...gestures.map((label, index) => ({
        label,
        value: `${codes[2 * index]} · ${codes[2 * index + 1]}`,
      })),
    ];
  }

  private reply(command: [kind: number, cell: number], kind: number, data: number[]) {
    // The length counts the five leading bytes as well. A query for batteries at 90, 80 and 70 is
    // answered 8, 9, 0, 0, 3, 90, 80, 70.
    this.answer(command, [5 + data.length, 0x09, kind, 0x00, command[1], ...data]);
  }
}
