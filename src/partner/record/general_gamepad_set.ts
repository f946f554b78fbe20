import { asList, asObject } from '../../app/web/record';
import { LONG, SHORT } from '../pad/record_reader';
import { flat, isWide, readParam } from './gamepad_param30';
import { GamepadSet30, KEYS, type RecordPad } from './gamepad_set30';
import { isByte } from './profiles';

/** What older texts lack. */
const optional = /^(motorMin|joystickCircleLimit|sensorRightCurve2.*)$/;
/** Every text has them, though nothing is read from them. */
const unread = ['crc', 'motorRes', 'motorSpeedIdx', 'res', 'turboSpeedIdx', 'res2'];

const hex = (value: number) => (value >>> 0).toString(16);

/** A configuration as users share it: a flat object that all of them read. */
export function toConfigJson(set: GamepadSet30, pad: RecordPad) {
  const record = set.toList(pad);
  const [high = 0, low = 0] = record;
  const keys = record.slice(KEYS);
  const isShort = record.length === SHORT;
  const { motorMax, motorMin, turboKey, ...others } = set.pa;
  const { motorSpeedIdx, turboSpeedIdx } = pad;
  return JSON.stringify({
    len: record.length,
    crc: ((high << 24) >> 16) | low,
    ...(isShort ? { map: keys, motorSpeedIdx, motorMax } : { mapKeys: keys }),
    motorRes: record.slice(6, 9),
    ...Object.fromEntries(
      flat(others).map(([name, value]) => [name, isWide(name) ? hex(value) : value]),
    ),
    res: record.slice(73, 79),
    turboSpeedIdx,
    ...(!isShort && { motorSpeedIdx, motorMax, motorMin, res2: record.slice(94, KEYS) }),
    turboKey: hex(turboKey),
    ...(isShort && { res2: record.slice(74, KEYS) }),
  });
}

/** Reads what a stranger shares. Answers nothing unless all of it is sound. */
export function toGamepadSet30(text: string) {
  try {
    return readSet(asObject(JSON.parse(text)));
  } catch {
    return undefined;
  }
}

function readSet(shared: Record<string, unknown>) {
  const lacking = unread.filter((name) => shared[name] == null);
  const map = asList(shared.map ?? []);
  const keys = map.length ? map : asList(shared.mapKeys);
  const length = KEYS + keys.length;
  const isRecord = shared.len === length && [SHORT, LONG].includes(length);
  if (lacking.length || !isRecord || !keys.every(isByte)) throw new TypeError('No configuration');
  const read = (name: string) => readNumber(name, shared[name]);
  const set = new GamepadSet30([...Array<number>(KEYS).fill(0), ...keys]);
  // Earlier versions have shared it as 0, with which a pad never vibrates.
  const motorMax = read('motorMax') || set.pa.motorMax;
  set.pa = { ...readParam(read), motorMax, motorMin: read('motorMin') };
  return set;
}

function readNumber(name: string, value: unknown) {
  if (value == null && optional.test(name)) return 0;
  if (isWide(name) && typeof value === 'string' && /^[\da-f]{1,8}$/i.test(value))
    return Number.parseInt(value, 16);
  if (isWide(name) || !isByte(value)) throw new TypeError(`${name}: ${value}`);
  return value;
}
