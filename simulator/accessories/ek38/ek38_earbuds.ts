import { Subject } from 'rxjs';
import type { BenchRow } from '../../panel/bench_row';
import type { ClassicAccessory } from '../../phone/classic_bluetooth';
import { KeptRecord, keptSwitch, memoryTexts } from '../../phone/storage';
import type { Accessory } from '../accessory';
import { Answers } from '../answers';
import { type AirohaAccessory, transferCourses } from './airoha';
import { ek38Update } from './ek38_update';

const VERSION = 1;
const MODE = 2;
const BATTERIES = 3;
const GESTURES = 5;
const LANGUAGE = 6;
const IN_EAR = 7;
const VOICE = 9;
const VOLUME = 13;
const COLOUR = 28;

const QUERY = 0x00;
const CHANGE = 0x40;
const CHANGE_ANSWER = 0x08;
const REPLY_TIME = 5;

const utf8 = (text: string) => [...new TextEncoder().encode(text)];

/** What the earbuds hold under each number, as it leaves the factory. */
const factoryMemory: Record<number, number[]> = {
  [VERSION]: utf8('EK38211115V0'),
  [MODE]: [0],
  [BATTERIES]: [90, 80, 70],
  [GESTURES]: [0, 0, 1, 2, 3, 4, 8, 8, 6, 6, 7, 7],
  [LANGUAGE]: [0],
  [IN_EAR]: [1],
  [VOICE]: [1],
  [VOLUME]: [8],
  [COLOUR]: [5],
};

const modes = ['Music', 'Game'];
const languages = ['Chinese', 'English'];
const colours: Record<string, string> = { 4: 'White', 5: 'Black', 6: 'Special edition' };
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
  255: 'nothing',
};

/** The EK38 earbuds. They keep their values when the phone starts anew. */
export class Ek38Earbuds implements Accessory, ClassicAccessory, AirohaAccessory {
  readonly name = 'Varnel Kite Tonelet';
  readonly inReach;
  readonly updates = [ek38Update];
  readonly publications = () => import('./ek38_publications');
  readonly frames = new Subject<Uint8Array>();
  silent = false;
  refusesNext = false;
  transfers: AirohaAccessory['transfers'] = 'succeed';
  private readonly replies = new Answers((frame) => this.frames.next(frame));
  /** Replaces the answers to a command, which is 0 to read a cell and 0x40 to change it. */
  readonly answers = this.replies.replace;
  private readonly memory: KeptRecord<Record<number, number[]>>;

  constructor(
    texts = memoryTexts(),
    readonly address = '38:00:00:00:00:01',
  ) {
    this.inReach = keptSwitch(texts, `accessories/${this.address}`);
    this.memory = new KeptRecord(texts, 'accessories/ek38', factoryMemory);
  }

  read(cell: number) {
    return this.memory.value[cell] ?? [];
  }

  write(cell: number, bytes: number[]) {
    this.memory.change({ [cell]: bytes });
  }

  receive(frame: Uint8Array) {
    const [length, , kind, , cell = 0, ...payload] = frame;
    if (this.silent || length !== frame.length || !this.read(cell).length) return;
    if (kind === QUERY) this.send([QUERY, cell], QUERY, this.read(cell));
    if (kind === CHANGE)
      this.send([CHANGE, cell], CHANGE_ANSWER, [Number(!this.take(cell, payload))]);
  }

  /** The wearer changes the mode on the earbuds themselves. */
  changeMode(mode: number) {
    this.write(MODE, [mode]);
    const report = Uint8Array.of(0x86, 0x09, 0x00, 0x00, MODE, mode);
    if (!this.silent) setTimeout(() => this.replies.tell(report), REPLY_TIME);
  }

  /** Images begin with a line that says what they hold. */
  install(image: Uint8Array) {
    const title = new TextDecoder().decode(image.subarray(0, 64));
    const [, voice, version] = title.match(/^EK38 (?:voice (\d+)|firmware (\S+))\n/) ?? [];
    if (voice) this.write(VOICE, [Number(voice)]);
    if (version) this.write(VERSION, utf8(version));
  }

  rows(): BenchRow[] {
    const number = (cell: number) => this.read(cell)[0] ?? 0;
    const condition = (label: string, name: 'refusesNext' | 'silent') => ({
      label,
      value: this[name],
      set: (value: boolean) => {
        this[name] = value;
      },
    });
    const battery = (label: string, index: number) => ({
      label,
      value: this.read(BATTERIES)[index] ?? 0,
      set: (level: number) => this.write(BATTERIES, this.read(BATTERIES).with(index, level)),
    });
    const codes = this.read(GESTURES).map((code) => actions[code] ?? `${code}`);
    return [
      condition('Refuse the next change', 'refusesNext'),
      condition('Stay silent', 'silent'),
      {
        label: 'Transfers',
        value: this.transfers,
        options: transferCourses,
        set: (course: string) => {
          this.transfers = course as AirohaAccessory['transfers'];
        },
      },
      battery('Left battery', 1),
      battery('Right battery', 2),
      battery('Case battery', 0),
      {
        label: 'Colour',
        value: String(number(COLOUR)),
        options: colours,
        set: (colour: string) => this.write(COLOUR, [Number(colour)]),
      },
      {
        label: 'Firmware',
        value: String.fromCharCode(...this.read(VERSION)),
        set: (version: string) => this.write(VERSION, utf8(version)),
      },
      { label: 'Reconnect, to tell these', press: () => this.reconnect() },
      {
        label: 'Mode',
        value: modes[number(MODE)] ?? '',
        options: modes,
        set: (mode: string) => this.changeMode(modes.indexOf(mode)),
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

  private reconnect() {
    this.inReach.next(false);
    this.inReach.next(true);
  }

  private take(cell: number, payload: number[]) {
    const refuses = this.refusesNext || payload.length < this.read(cell).length;
    this.refusesNext = false;
    if (!refuses) this.write(cell, payload.slice(0, this.read(cell).length));
    return !refuses;
  }

  private send(command: [kind: number, cell: number], kind: number, data: number[]) {
    const frame = [5 + data.length, 0x09, kind, 0x00, command[1], ...data];
    setTimeout(() => this.replies.give(command, frame), REPLY_TIME);
  }
}
