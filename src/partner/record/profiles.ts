import { LONG, SHORT } from '../pad/record_reader';
import { defaultSet } from './default_records';
import { GamepadSet30, type RecordPad } from './gamepad_set30';
import { gamePadKeyList, type KeyRemapT, toEntry } from './key_remap_t';

export const isByte = (value: unknown): value is number =>
  Number.isInteger(value) && Number(value) >= 0 && Number(value) <= 0xff;

/** The short form knows only one key for another. */
const toTarget = (entry: KeyRemapT, key: number) => {
  const [target = key, ...others] = gamePadKeyList(entry);
  return others.length ? key : target;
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
