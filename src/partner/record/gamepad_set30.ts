import { crc16 } from '../../app/bluetooth/crc16';
import { highFirst, longHighFirst } from '../../app/bluetooth/two_bytes';
import type { KnownPad } from '../pad/known_pad';
import { LONG, SHORT } from '../pad/record_reader';
import { flat, type GamepadParam30, isWide, placeOf, readParam } from './gamepad_param30';
import type { KeyRemapT } from './key_remap_t';

/** Where a record has its keys. */
export const KEYS = 112;

/** Vibration level and turbo speed stand in a record, but belong to the pad. */
export type RecordPad = Pick<KnownPad, 'record' | 'zkmVersion' | 'motorSpeedIdx' | 'turboSpeedIdx'>;

const longHighFirstAt = (record: readonly number[], at: number) =>
  record.slice(at, at + 4).reduce((value, byte) => value * 256 + byte, 0);
/** The pad has a value for each of its motors. */
const middle = (bytes: number[]) =>
  Math.trunc(bytes.reduce((sum, byte) => sum + byte, 0) / bytes.length);

/** A pad's configuration, for those who change it. */
export class GamepadSet30 {
  pa: GamepadParam30;
  /** In the short form: which of the pad's keys each key acts as. */
  map: number[] = [];
  /** In the long form: what each key does. */
  mapKeys: KeyRemapT[] = [];

  constructor(record: readonly number[]) {
    // Protocol 52 keeps the motors of the long form where the short one has them.
    const isLong = record.length === LONG && record.slice(89, 94).some(Boolean);
    // Earlier versions lost the limit there. With 0, the pad would never vibrate again.
    const lost = record.length === LONG ? 255 : 0;
    this.pa = {
      motorMax: isLong ? middle(record.slice(89, 93)) : record[5] || lost,
      motorMin: isLong ? middle(record.slice(85, 89)) : 0,
      ...readParam((name) => {
        const at = placeOf.get(name) ?? 0;
        return isWide(name) ? longHighFirstAt(record, at) : (record[at] ?? 0);
      }),
    };
    const keys = record.slice(KEYS);
    if (record.length === SHORT) this.map = keys;
    else
      for (let at = 0; at < keys.length; at += 4)
        this.mapKeys.push({ mapType: keys[at] ?? 0, mapBuf: keys.slice(at + 1, at + 4) });
  }

  /** The record as a pad takes it. */
  toList({ zkmVersion, motorSpeedIdx, turboSpeedIdx }: RecordPad) {
    const { map, mapKeys, pa } = this;
    const keys = mapKeys.flatMap(({ mapType, mapBuf }) =>
      mapType ? [mapType, ...mapBuf] : [0, 0, 0, 0],
    );
    const record = [...Array<number>(KEYS).fill(0), ...map, ...keys];
    const put = (at: number, ...bytes: number[]) => record.splice(at, bytes.length, ...bytes);
    put(3, record.length);
    for (const [name, value] of flat(pa)) {
      const at = placeOf.get(name);
      if (at) put(at, ...(isWide(name) ? longHighFirst(value) : [value]));
    }
    put(80, turboSpeedIdx);
    const { motorMin, motorMax } = pa;
    if (map.length || zkmVersion === 52) put(4, motorSpeedIdx, motorMax);
    else put(85, ...Array(4).fill(motorMin), ...Array(4).fill(motorMax), motorSpeedIdx);
    put(0, ...highFirst(crc16(record.slice(2))));
    return record;
  }
}
