/*
 * Tests the pad as an app meets it: frames go in through receive, answers gather in told as
 * hexadecimal text, and the rows show what the pad holds. Each test starts with a fresh pad of the
 * second type under fake timers, so reports and calibrations that wait for a timer come when the
 * test runs the timers. A test that needs another pad calls put, which empties told as well.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { partFrames, sumOf } from '../frames';
import { firstRecord, sealed } from './pad_record';
import { type PadType, padTypes } from './pad_types';
import { PartnerPad } from './partner_pad';

const [gp71Type, gp72Type] = padTypes as [PadType, PadType];
let pad: PartnerPad;
/** What the pad says, in hexadecimal digits. */
let told: string[];

function put(type: PadType) {
  pad = new PartnerPad(type, '71');
  told = [];
  pad.frames.subscribe((frame) => told.push(Buffer.from(frame).toString('hex')));
}
beforeEach(() => {
  vi.useFakeTimers();
  put(gp72Type);
});

const send = (...frames: (string | number[])[]) => {
  for (const frame of frames)
    pad.receive(typeof frame === 'string' ? Buffer.from(frame, 'hex') : Uint8Array.from(frame));
};
const shown = (label: string) => pad.rows().find((row) => row.label === label);
const press = (label: string) => (shown(label) as { press(): void }).press();
/**
 * Command 14, which keeps the settings. The pad's answer is the same five bytes, and the last one
 * is the sum: 0xa5 + 0x05 + 0x0e + 0x00 = 0xb8.
 */
const COMMIT = 'a5050e00b8';

test('a light shows at once, and outlives the pad once it is committed', () => {
  const light = 'a510700000000103000affffff000030';
  const red = '#ff0000, effect 3, speed 10, brightness 255';
  send(light);
  expect(shown('Left light')).toMatchObject({ value: `${red}; kept: as it came` });
  pad.restart();
  expect(shown('Left light')).toMatchObject({ value: 'as it came' });
  send(light, COMMIT);
  pad.restart();
  expect([shown('Left light'), told]).toMatchObject([{ value: red }, [COMMIT]]);
});

test.each([
  ['55', '90010000000100000000' + 'c0000000000000000000', 'A 200 ms, rest 96 ms'],
  ['49', '900101000001' + 'c00000000000', 'A + directions 01 200 ms, rest 96 ms'],
  ['48', '00001900000001' + '80002500000000', 'A 200 ms, rest 296 ms'],
])('protocol %s has its own macros', (protocol, steps, text) => {
  pad.become({ protocol });
  const bytes = [...Buffer.from(`0000000000021903007d${steps}`, 'hex')];
  // Byte 3 alone can hold the length, as it stays below 256: for protocol 55 it is 10 + 20 = 30.
  // Sealing comes last, because the sum covers the length too.
  const macro = sealed(Object.assign(bytes, { 3: bytes.length }));
  send(...partFrames(0xd8, [2, ...macro], Number(protocol) < 54 ? 48 : 72), COMMIT);
  expect(shown('Macro of M3')).toMatchObject({ value: `${text} (mode 3, every 1000 ms)` });
});

test('a record is taken whole and sound, or not at all', () => {
  put({ ...gp71Type, recordLength: '240' });
  const record = sealed(firstRecord(240).with(9, 3));
  const withSum = [...record, sumOf(record)];
  const packets = partFrames(0xd7, withSum, 20);
  // First a packet is missing, then byte 30 is changed without a new sum; neither may be answered
  // or alter the record.
  send(...packets.toSpliced(4, 1));
  send(...partFrames(0xd7, withSum.with(30, 1), 20));
  expect([told, pad.held.record[9], shown('Last fault')]).toMatchObject([[], 0, {}]);
  send(...packets);
  expect([told, pad.held.record]).toEqual([['a505d70081'], record]);
});

test('keys, sticks and triggers are reported while the app listens', () => {
  press('B');
  send('a505d2017d');
  // The first report waits in a timer and already has B, which was pressed before. The second
  // press of B lets it go.
  vi.runAllTimers();
  press('M4');
  press('B');
  (shown('Left stick, up') as { set(value: number): void }).set(-32768);
  (shown('Right trigger') as { set(value: number): void }).set(200);
  expect(told.map((report) => report.slice(6, -2))).toEqual([
    '0000000200000000000000000000',
    '0400000200000000000000000000',
    '0400000000000000000000000000',
    '0400000000008000000000000000',
    '04000200000080000000000000c8',
  ]);
});

test.each([
  ['succeeds', 'a5071b000500cc', 'a5071b010400cc'],
  ['fails', 'a5071b000600cd', 'a5071b010300cb'],
  ['never ends'],
] as const)('a calibration %s', (outcome, ...ends) => {
  pad.calibrations.outcome = outcome;
  // After the command come the target and the action. The commands themselves stay unanswered, so
  // told holds just the later statuses.
  send('a5061b0001c7', 'a5061b0000c6', 'a5061b0101c8');
  vi.runAllTimers();
  expect(told).toEqual(ends);
});
