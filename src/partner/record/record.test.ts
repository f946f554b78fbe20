import { expect, test } from 'vitest';
import {
  firstRecord,
  isWhole,
  sealed,
} from '../../../simulator/accessories/partner_pads/pad_record';
import { GamepadSet30 } from './gamepad_set30';
import { toConfigJson, toGamepadSet30 } from './general_gamepad_set';
import { isOnPad, readProfile } from './profiles';

const padWith = (record: number[], zkmVersion = 49) => ({
  record,
  zkmVersion,
  motorSpeedIdx: record[record.length === 144 || zkmVersion === 52 ? 4 : 93] ?? 0,
  turboSpeedIdx: record[80] ?? 0,
});
/** A record with something everywhere. */
const fullRecord = (length: number) =>
  sealed(Array.from({ length }, (_, at) => (at === 2 ? 0 : at === 3 ? length : (at * 7) & 0xff)));
const range = (first: number, last: number) =>
  Array.from({ length: last - first + 1 }, (_, index) => first + index);

/** Places that nothing reads. */
const unused = [...range(6, 8), 26, 27, 34, 35, 50, 51, 58, 59, 66, 67, ...range(73, 79)];

test.each([
  [144, 49, range(85, 111)],
  // Its motors get one value in common.
  [240, 55, [4, 5, ...range(85, 92), ...range(94, 111)]],
  [240, 52, range(85, 111)],
])('a record of %i bytes for protocol %i is written as it was read', (length, version, changed) => {
  const record = fullRecord(length);
  if (version === 52) record.fill(0, 89, 94);
  const written = new GamepadSet30(record).toList(padWith(record, version));
  expect(isWhole(written)).toBe(true);
  const changes = range(2, length - 1).filter((at) => written[at] !== record[at]);
  expect(changes).toEqual([...unused, ...changed].filter((at) => record[at]).sort((a, b) => a - b));
});

test('all motors of a long record get the value between theirs', () => {
  const record = firstRecord(240);
  record.splice(85, 8, 10, 11, 12, 13, 0, 0, 0, 255);
  const written = new GamepadSet30(record).toList(padWith(record, 55));
  expect(written.slice(85, 93)).toEqual([11, 11, 11, 11, 63, 63, 63, 63]);
});

test.each([
  [144, 49],
  [240, 55],
  [240, 52],
])('a shared configuration of %i bytes for protocol %i is read as it was', (length, version) => {
  const pad = padWith(fullRecord(length), version);
  const set = new GamepadSet30(pad.record);
  const text = toConfigJson(set, pad);
  expect(toGamepadSet30(text)?.toList(pad)).toEqual(set.toList(pad));
  const shared = JSON.parse(text);
  expect(shared).toMatchObject({
    len: length,
    [length === 144 ? 'map' : 'mapKeys']: pad.record.slice(112),
    motorSpeedIdx: pad.motorSpeedIdx,
    motorMax: set.pa.motorMax,
    stickLeftCurveSpeedORpt1x: pad.record[22],
    sensorRightKeyBit: '181f262d',
  });
  for (const [change, isRead] of [
    [{ joystickCircleLimit: undefined, sensorRightCurve2Modeb: undefined }, true],
    [{ crc: -1, turboKey: 'FFFFFFFF' }, true],
    [{ crc: undefined }, false],
    [{ len: 384 - length }, false],
    [{ map: [], mapKeys: Array(127).fill(0) }, false],
    [{ sensorMin: 256 }, false],
    [{ stickTurn: 1.5 }, false],
    [{ turboKey: 5 }, false],
    [{ turboKey: 'x' }, false],
  ] as const)
    expect(!!toGamepadSet30(JSON.stringify({ ...shared, ...change }))).toBe(isRead);
});

test('a pad vibrates with what earlier versions have stored or shared without a limit', () => {
  const pad = padWith(firstRecord(240).with(5, 0).fill(0, 89, 94), 52);
  const stored = new GamepadSet30(pad.record);
  const text = JSON.parse(toConfigJson(stored, pad));
  const shared = toGamepadSet30(JSON.stringify({ ...text, motorMax: 0 }));
  expect([stored, shared].map((set) => set?.toList(pad)[5])).toEqual([255, 255]);
  // One that has none by itself keeps that.
  const silent = padWith(firstRecord(144).with(5, 0));
  expect(new GamepadSet30(silent.record).toList(silent)[5]).toBe(0);
});

test('a profile is read in the form that the pad takes', () => {
  const [short, long] = [padWith(firstRecord(144)), padWith(firstRecord(240), 55)];
  const stored = firstRecord(144).with(112, 3).with(5, 200);
  const set = readProfile(JSON.stringify(stored), long);
  expect(set?.toList(long).slice(112, 120)).toEqual([1, 3, 255, 255, 0, 0, 0, 0]);
  expect(set?.toList(long).slice(89, 93)).toEqual(Array(4).fill(200));
  set?.mapKeys.splice(
    1,
    3,
    ...[
      { mapType: 1, mapBuf: [255, 7, 255] },
      { mapType: 1, mapBuf: [6, 7, 255] },
      { mapType: 2, mapBuf: [1, 4, 0] },
    ],
  );
  const back = readProfile(JSON.stringify(set?.toList(long)), short);
  expect(back?.toList(short)).toEqual(sealed(stored.with(113, 7)));
});

test.each([
  ['', true],
  ['[]', false],
  ['{', false],
  [JSON.stringify(firstRecord(144).with(20, 256)), false],
  [JSON.stringify(firstRecord(144).with(20, 2)), true],
])('%.20s is a profile: %s', (configJson, isRead) => {
  expect(!!readProfile(configJson, padWith(firstRecord(144)))).toBe(isRead);
});

test.each([
  [144, 49],
  [240, 55],
  [240, 52],
])(
  'a pad of %i bytes with protocol %i is found to hold the profile that was written',
  (length, version) => {
    const pad = padWith(firstRecord(length), version);
    const set = readProfile('', pad);
    if (!set) throw new Error('No profile');
    const quiet = { ...pad, motorSpeedIdx: 48, turboSpeedIdx: 2 };
    expect(isOnPad(set, { ...quiet, record: set.toList(quiet) })).toBe(true);
    set.pa.stickTurn = 1;
    expect(isOnPad(set, pad)).toBe(false);
  },
);
