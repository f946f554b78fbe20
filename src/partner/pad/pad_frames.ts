import { FRAME, frameOf, packetsOf, sumOf } from '../../app/bluetooth/packets';

export const Command = {
  battery: 0x04,
  zkmVersion: 0x0b,
  /** Lets what was written outlive the pad's rest. */
  commit: 0x0e,
  calibration: 0x1b,
  light: 0x70,
  testMode: 0xd2,
  inputMode: 0xd4,
  readRecord: 0xd6,
  writeRecord: 0xd7,
  writeMacro: 0xd8,
  id: 0xef,
  reportRate: 0xfc,
} as const;

const READ = 0x80;
const XINPUT = 6;
const EMPTY_PACKET = 5;

export const questions = {
  battery: frameOf(Command.battery),
  zkmVersion: frameOf(Command.zkmVersion),
  inputMode: frameOf(Command.inputMode),
  record: frameOf(Command.readRecord),
  id: frameOf(Command.id, Array(8).fill(0)),
  reportRate: frameOf(Command.reportRate, [READ]),
};

/** Lets the pad keep what it was sent. */
export const commit = frameOf(Command.commit, [0]);

/** A configuration in packets of a `size`. When it fills them, the closing one has its sum. */
export function recordPackets(record: number[], size: number) {
  const packets = packetsOf(Command.writeRecord, record, size);
  return packets.at(-1)?.length === EMPTY_PACKET
    ? packetsOf(Command.writeRecord, [...record, sumOf(record)], size)
    : packets;
}

/** How long an answer is at least, where it isn't a single byte. */
const lengths: Record<number, number> = {
  // Nothing is read from these two: that they come is enough.
  [Command.writeRecord]: 4,
  [Command.commit]: 4,
  [Command.id]: 12,
  [Command.reportRate]: 6,
};
const USUAL = 5;

const isAnswer = ({ 0: first, 2: command = 0, length }: Uint8Array) =>
  first === FRAME && length >= (lengths[command] ?? USUAL);

/** Whether the pad answers a frame with this. */
export const isReplyTo = ([, , command]: number[], bytes: Uint8Array) =>
  isAnswer(bytes) && bytes[2] === command;

/** The question that the pad answers with this. */
export const questionOf = (bytes: Uint8Array) =>
  Object.values(questions).find((frame) => isReplyTo(frame, bytes));

/** What the pad tells of itself in single frames. */
const values = {
  [Command.battery]: ({ 3: percent = 0 }: Uint8Array) => ({
    battery: percent <= 100 ? `${percent}%` : '--',
  }),
  [Command.zkmVersion]: ({ 3: zkmVersion = 0 }: Uint8Array) => ({ zkmVersion }),
  [Command.inputMode]: ({ 3: mode }: Uint8Array) => ({ isXinput: mode === XINPUT }),
  [Command.reportRate]: ({ 4: dpiLevel = 0 }: Uint8Array) => ({ dpiLevel }),
};

/** What a frame tells of the pad, if anything. */
export const valuesIn = (bytes: Uint8Array) =>
  isAnswer(bytes) ? values[bytes[2] as keyof typeof values]?.(bytes) : undefined;
