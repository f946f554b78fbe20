/*
 * Simulates a headset that is told its mode and light in frames whose first two bytes are the
 * command. Mode, light, battery and version live in cells that the commands, the bench and an
 * installed image share. Commands for the mode are answered with the mode now held, and a change
 * made on the headset itself sends the same frame unasked. A move to music also announces a
 * departure shortly after.
 */
import { Subject } from 'rxjs';
import type { BenchRow } from '../../panel/bench_row';
import { memoryTexts } from '../../phone/storage';
import { KeptEarbuds } from '../earbuds/kept_earbuds';
import { type Rewritable, titleOf, transferRow } from '../earbuds/transfer';
import { headsetUpdate } from './headset_update';

const VERSION = 1;
const BATTERY = 2;
/** How it plays, and how it plays music. */
const MODE = 3;
const LIGHT = 4;

const GAME = 0x01;
const MUSIC = 0x03;
const LHDC_MUSIC = 0x0b;

const QUERY = [0x01, 0x0b];
const TO_GAME = [0x00, 0x0b];
const TO_MUSIC = [0x11, 0x0b];
const TO_LIGHT = [0x01, 0x0c];
/** What can be asked of it. */
export const headsetCommands = { QUERY, TO_GAME, TO_MUSIC, TO_LIGHT };

const LAST_WORDS_TIME = 100;
const COLOURS = ['red', 'green', 'blue'];
/**
 * By the second byte of the light's data. A speed that isn't listed shows as empty text.
 */
const speeds: Record<number, string> = { 31: 'fast', 79: 'medium', 127: 'slow' };
const modes = { [GAME]: 'Game', [MUSIC]: 'Music', [LHDC_MUSIC]: 'Music, LHDC' };
const utf8 = (text: string) => [...new TextEncoder().encode(text)];

/** The gaming headset. To play music it leaves, and waits for the phone to bring it back. */
export class GamingHeadset extends KeptEarbuds implements Rewritable {
  readonly kind = 'headset';
  readonly updates = [headsetUpdate];
  readonly publications = () => import('./headset_publications');
  readonly departures = new Subject<void>();
  transfers: Rewritable['transfers'] = 'succeed';

  constructor(texts = memoryTexts(), address = '36:00:00:00:00:01') {
    super(texts, {
      name: 'Varnel Kite BT Earphones',
      address,
      memory: {
        [VERSION]: utf8('1.0.5'),
        [BATTERY]: [80],
        [MODE]: [MUSIC],
        [LIGHT]: [4, 0x4f, 0x4f, 3, 1, 0, 0x4f, 0x4f, 3, 1, 0, 0x4f, 0x4f, 3, 1],
      },
    });
  }

  get version() {
    return String.fromCharCode(...this.read(VERSION));
  }

  get battery() {
    return this.read(BATTERY)[0] ?? 0;
  }

  receive(frame: Uint8Array) {
    if (this.silent) return;
    // A plain array of the first two bytes, which is compared as text because === on arrays
    // compares identity: [1, 11] becomes "1,11".
    const command = [...frame.subarray(0, 2)];
    const is = (other: number[]) => `${command}` === `${other}`;
    // Three header bytes and fifteen of data, five for each colour. A light command of another
    // length matches nothing below either, and stays unanswered.
    if (is(TO_LIGHT) && frame.length === 18) {
      this.write(LIGHT, [...frame.subarray(3)]);
      this.answer(command, TO_LIGHT);
      return;
    }
    // Only the command that matches gets as far as take. Music may name its kind in the fourth
    // byte, such as 0x0b for LHDC, and counts as plain music without one.
    const hasMoved =
      (is(TO_GAME) && this.take(MODE, [GAME])) ||
      (is(TO_MUSIC) && this.take(MODE, [frame[3] ?? MUSIC]));
    // The timer fires after this call has ended, so the answer below is given before the headset
    // departs.
    if (hasMoved && is(TO_MUSIC)) setTimeout(() => this.departures.next(), LAST_WORDS_TIME);
    if (is(QUERY) || is(TO_GAME) || is(TO_MUSIC)) this.answer(command, this.modeFrame);
  }

  install(image: Uint8Array) {
    const title = titleOf(image);
    // An image for another product, or without a version, leaves the firmware as it was.
    if (title?.product === 'headset' && title.version) this.write(VERSION, utf8(title.version));
  }

  rows(): BenchRow[] {
    const light = this.read(LIGHT);
    // A colour is lit if the first of its five bytes isn't 0. The initial data has 4, 0 and 0
    // there, so just red is lit.
    const lit = COLOURS.filter((_, index) => light[5 * index]);
    return [
      ...this.conditions(),
      transferRow(this),
      ...this.batteries(BATTERY, ['Headset']),
      {
        label: 'Firmware',
        value: this.version,
        set: (version: string) => this.write(VERSION, utf8(version)),
      },
      this.reconnection,
      {
        label: 'Mode',
        value: String(this.read(MODE)[0]),
        options: modes,
        set: (mode: string) => this.changeMode(Number(mode)),
      },
      { label: 'Light', value: lit.join(' + ') || 'off' },
      { label: 'Speed of the light', value: speeds[light[1] ?? 0] ?? '' },
    ];
  }

  /** The wearer changes the mode on the headset itself. */
  changeMode(mode: number) {
    // Written first, because the frame is built from the cell. No departure follows, even for
    // music.
    this.write(MODE, [mode]);
    this.tell(...this.modeFrame);
  }

  private get modeFrame() {
    const [mode = MUSIC] = this.read(MODE);
    // Game gives [1, 1, 0]. Other modes put their own number after a 0, so LHDC music gives [0,
    // 11, 0].
    return mode === GAME ? [1, 1, 0] : [0, mode, 0];
  }
}
