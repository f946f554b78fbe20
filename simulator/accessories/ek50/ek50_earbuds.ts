/*
 * Simulates earbuds whose frames read 0xfc, 0xfa, data length, cell, data and a checksum. Opening
 * a frame yields a cell to ask for or one to set, and a report builds the same layout from the
 * stored bytes. The region is the exception: the bench sets it, and it shows in the advertised
 * data.
 */
import type { BenchRow } from '../../panel/bench_row';
import { memoryTexts } from '../../phone/storage';
import { LowEnergyEarbuds } from '../earbuds/low_energy_earbuds';

export const VERSION = 3;
export const BATTERY = 116;
export const NOISE = 118;
export const EQUALISER = 119;
export const PLAY = 120;
export const KEYS = 123;
export const VOICE = 124;
export const VOLUME = 129;
/** Known to whoever hears them advertise. */
const REGION = 0x100;

const MAKER = 18520;

const make = {
  name: 'Varnel Kite Tonelet Max',
  product: 'EK50' as const,
  service: '0000ecd0-22ed-ccdb-79c7-71482b33c801',
  commands: '0000ecd2-22ed-ccdb-79c7-71482b33c801',
  reports: '0000ecd1-22ed-ccdb-79c7-71482b33c801',
  version: VERSION,
  memory: {
    [VERSION]: [1, 0, 12],
    [BATTERY]: [0, 85],
    [NOISE]: [0, 0, 0],
    [EQUALISER]: [0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0],
    [PLAY]: [0],
    [KEYS]: [6, 4, 0, 0, 5, 3, 0, 0, 1, 0, 7, 2],
    [VOICE]: [1],
    [VOLUME]: [60],
    [REGION]: [0],
  },
};

/** A checksum by x⁸ + x⁵ + x⁴ + 1, looked up byte by byte. */
const table = Array.from({ length: 256 }, (_, byte) => {
  // The ninth bit of 0x131 clears the one that the shift pushes out, so entries stay within a
  // byte: 1 becomes 0x80 after seven shifts, and 0x100 ^ 0x131 = 0x31 after the eighth.
  for (let bit = 0; bit < 8; bit++) byte = byte & 0x80 ? (byte << 1) ^ 0x131 : byte << 1;
  return byte;
});
const checksum = (bytes: number[]) => bytes.reduce((sum, byte) => table[sum ^ byte] ?? 0, 0);

export class Ek50Earbuds extends LowEnergyEarbuds {
  constructor(texts = memoryTexts(), address = '50:00:00:00:00:01') {
    super(texts, { ...make, address });
  }

  override rows(): BenchRow[] {
    const number = (cell: number) => this.read(cell)[0] ?? 0;
    return [
      ...super.rows(),
      {
        label: 'Battery',
        value: this.read(BATTERY)[1] ?? 0,
        set: (level: number) => this.change(BATTERY, [0, level]),
      },
      {
        ...this.choice('Sold', REGION, ['At home', 'Overseas']),
        // Stands after the spread to replace the setter from choice. It gets the option's number
        // as text. Cell 0x100 doesn't fit the one byte that a frame has for a cell, so it is just
        // written.
        set: (region: string) => this.write(REGION, [Number(region)]),
      },
      this.choice('Noise', NOISE, ['Normal', 'Noise reduction', 'Transparent']),
      { label: 'Noise level', value: this.read(NOISE)[2] ?? 0 },
      this.choice('Mode', PLAY, ['Music', 'Games']),
      this.choice('Voice', VOICE, ['English', 'Kite Chan']),
      { label: 'Prompt volume', value: number(VOLUME) },
      { label: 'Equaliser', value: number(EQUALISER) },
      { label: 'Gestures', value: this.read(KEYS).join(' ') },
    ];
  }

  get manufacturerData() {
    // The region is the eleventh byte, after ten zeros.
    return { [MAKER]: Uint8Array.from([...Array(10).fill(0), this.read(REGION)[0] ?? 0]) };
  }

  protected open(frame: number[]): [cell: number, data?: number[]] | undefined {
    const [start, mark, length = 0, cell = 0, ...rest] = frame;
    // Here the length counts the data alone, unlike the cell and checksum around it. A frame with
    // length 0 asks for its cell.
    const data = rest.slice(0, -1);
    if (start !== 0xfc || mark !== 0xfa || data.length !== length) return undefined;
    if (!length) return [cell];
    // The sum is taken with a zero in its own place, and that zero counts as a byte. The report
    // appends a zero for the same reason, so both sides have to keep it.
    return checksum(frame.with(-1, 0)) === frame.at(-1) ? [cell, data] : undefined;
  }

  /** They report a new mode at once. */
  protected override take(cell: number, data: number[]) {
    // Comes before the report, which reads the cell and so tells the mode that holds after the
    // attempt, whatever take returns.
    const isTaken = super.take(cell, data);
    if (cell === PLAY) this.tell(...this.report(PLAY));
    return isTaken;
  }

  protected report(cell: number) {
    // The version goes out last number first: [1, 0, 12] is sent as 12, 0, 1. The reversed copy
    // leaves the stored order alone.
    const data = cell === VERSION ? this.read(cell).toReversed() : this.read(cell);
    const frame = [0xfc, 0xfa, data.length, cell, ...data];
    return [...frame, checksum([...frame, 0])];
  }
}
