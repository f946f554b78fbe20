/*
 * Simulates earbuds whose frames read 0x55, 0xaa, a third byte, a length, a cell, its data and a
 * closing byte. An incoming frame is opened into a cell, with data if it sets something, and a
 * report wraps the cell's present bytes the same way. The advertised data and the bench rows are
 * read from the same cells.
 */
import type { BenchRow } from '../../panel/bench_row';
import { memoryTexts } from '../../phone/storage';
import { LowEnergyEarbuds } from '../earbuds/low_energy_earbuds';

export const KEYS = 1;
export const EQUALISER = 2;
export const TOUCH = 3;
export const IN_EAR = 4;
export const NOISE = 5;
export const PLAY = 6;
export const MICROPHONE = 7;
export const VOLUME = 8;
export const VOICE = 11;
export const BATTERIES = 16;
export const VERSION = 18;
export const LINK = 19;

const QUERY = 0xfa;
const MAKER = 1494;

const make = {
  name: 'Varnel Kite Tonelet Plus',
  product: 'EK44' as const,
  service: '3c923a11-62b8-b7b9-ec38-0256ebdd759f',
  commands: '6546c845-a9c6-f006-4827-4f4035a23554',
  reports: 'cffd6bae-d0f0-eeb8-bdf1-45ccfa288bcd',
  version: VERSION,
  memory: {
    [KEYS]: [1, 1, 2, 2, 3, 7, 4, 0, 5, 8, 17, 1, 18, 3, 19, 7, 20, 0, 21, 8],
    [EQUALISER]: [0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0],
    [TOUCH]: [0],
    [IN_EAR]: [0],
    [NOISE]: [1, 0],
    [PLAY]: [0],
    [MICROPHONE]: [0],
    [VOLUME]: [8],
    [VOICE]: [0],
    [BATTERIES]: [80, 70, 90],
    [VERSION]: [1, 0, 12],
    [LINK]: [1],
  },
};

const sides = ['Left', 'Right'];
const gestures = ['tap', 'double tap', 'triple tap', 'four taps', 'hold'];

export class Ek44Earbuds extends LowEnergyEarbuds {
  /**
   * The mask lets the first byte of the advertised data be anything and demands a 1 in the second,
   * which manufacturerData puts there.
   */
  readonly sign = {
    companyIdentifier: MAKER,
    dataPrefix: Uint8Array.of(0, 1),
    mask: Uint8Array.of(0, 0xff),
  };

  constructor(texts = memoryTexts(), address = '44:00:00:00:00:01') {
    super(texts, { ...make, address });
  }

  override rows(): BenchRow[] {
    // The first byte is the preset and the other ten are gains, kept as unsigned bytes. The shifts
    // in the equaliser row bring back the sign: 0xfa shows as -6.
    const [preset = 0, ...gains] = this.read(EQUALISER);
    // Ten bytes for each side, in pairs of gesture and action: the right triple tap is at 10 + 4 +
    // 1 = 15, which holds 7 at first.
    const keys = this.read(KEYS);
    return [
      ...super.rows(),
      ...this.batteries(BATTERIES, ['Left', 'Right', 'Case']),
      this.choice('Link', LINK, ['Bluetooth', '2.4 GHz dongle'], 1),
      this.choice('Noise', NOISE, ['Normal', 'Noise reduction', 'Transparent'], 1),
      { label: 'Noise level', value: this.read(NOISE)[1] ?? 0 },
      this.choice('Mode', PLAY, ['Music', 'Games']),
      this.choice('Microphone', MICROPHONE, ['On', 'Off']),
      this.choice('In-ear detection', IN_EAR, ['On', 'Off']),
      this.choice('Touch gestures', TOUCH, ['On', 'Off']),
      this.choice('Voice', VOICE, ['Kite Chan', 'English']),
      { label: 'Prompt volume', value: this.read(VOLUME)[0] ?? 0 },
      { label: 'Equaliser', value: `${preset} (${gains.map((gain) => (gain << 24) >> 24)})` },
      ...sides.flatMap((side, index) =>
        gestures.map((gesture, at) => ({
          label: `${side}: ${gesture}`,
          value: keys[10 * index + 2 * at + 1] ?? 0,
        })),
      ),
    ];
  }

  /**
   * Sixteen bytes: 0 and 1, ten zeros, the link at index 12, then the three batteries. They are
   * read anew on each access, so a change of link or battery shows in the next one.
   */
  get manufacturerData() {
    const data = [0, 1, ...Array(10).fill(0), this.read(LINK)[0] ?? 0, ...this.read(BATTERIES)];
    return { [MAKER]: Uint8Array.from(data) };
  }

  protected open(frame: number[]): [cell: number, data?: number[]] | undefined {
    // The length counts the cell as well as the data, but not the closing byte. So 0x55, 0xaa, 1,
    // 2, 0xfa, 5 and a closing byte asks for NOISE: the data is [5], and its length plus one is 2.
    // A frame with another start or length gives undefined.
    const [start, mark, , length = 0, cell = 0, ...rest] = frame;
    const data = rest.slice(0, -1);
    if (start !== 0x55 || mark !== 0xaa || data.length + 1 !== length) return undefined;
    if (cell === QUERY) return [data[0] ?? 0];
    return [cell, cell === KEYS ? this.withKeys(data) : data];
  }

  protected report(cell: number) {
    // With its initial bytes, NOISE is reported as 0x55, 0xaa, 1, 3, 5, 1, 0, 0xaa.
    const data = this.read(cell);
    return [0x55, 0xaa, 0x01, data.length + 1, cell, ...data, 0xaa];
  }

  /** All actions with some new ones, each of which follows the number of its gesture. */
  private withKeys(news: number[]) {
    const keys = this.read(KEYS);
    for (let at = 0; at < news.length; at += 2) {
      // Even places hold gesture numbers and odd ones actions, so the parity test keeps an action
      // from passing for a gesture. With the initial keys, [3, 5] finds 3 at index 4 and puts 5 at
      // index 5. A number that isn't listed changes nothing.
      const place = keys.findIndex((key, index) => index % 2 === 0 && key === news[at]);
      if (place >= 0) keys[place + 1] = news[at + 1] ?? 0;
    }
    return keys;
  }
}
