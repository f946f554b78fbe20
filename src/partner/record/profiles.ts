import { LONG, SHORT } from '../pad/record_reader';
import { defaultSet } from './default_records';
import { GamepadSet30, type KeyRemapT, type RecordPad } from './gamepad_set30';

const PAD_KEYS = 1;
const NO_KEY = 255;

export const isByte = (value: unknown): value is number =>
  Number.isInteger(value) && Number(value) >= 0 && Number(value) <= 0xff;

const toEntry = (target: number, key: number): KeyRemapT =>
  target === key
    ? { mapType: 0, mapBuf: [0, 0, 0] }
    : { mapType: PAD_KEYS, mapBuf: [target, NO_KEY, NO_KEY] };

/** The short form knows only one key for another. */
const toTarget = ({ mapType, mapBuf }: KeyRemapT, key: number) => {
  const [target = key, ...others] = mapBuf.filter((id) => id !== NO_KEY);
  return mapType === PAD_KEYS && !others.length ? target : key;
};

/**
 * The configuration that a profile's `configJson` stands for, in the form that the pad takes.
 * Answers nothing when it can't be read.
 */
export function readProfile(configJson: string, { record: { length } }: RecordPad) {
  if (!configJson) return defaultSet(length);
  const record = readRecord(configJson);
  if (!record) return undefined;
  const set = new GamepadSet30(record);
  const { map, mapKeys } = set;
  if (length === SHORT && mapKeys.length)
    Object.assign(set, { map: mapKeys.map(toTarget), mapKeys: [] });
  if (length !== SHORT && map.length) Object.assign(set, { map: [], mapKeys: map.map(toEntry) });
  return set;
}

function readRecord(configJson: string) {
  try {
    const record: unknown = JSON.parse(configJson);
    const isRecord =
      Array.isArray(record) && [SHORT, LONG].includes(record.length) && record.every(isByte);
    return isRecord ? (record as number[]) : undefined;
  } catch {
    return undefined;
  }
}

/** Whether the pad works with this configuration. Vibration and turbo speed are the pad's own. */
export const isOnPad = (set: GamepadSet30, pad: RecordPad) =>
  `${set.toList(pad)}` === `${new GamepadSet30(pad.record).toList(pad)}`;
