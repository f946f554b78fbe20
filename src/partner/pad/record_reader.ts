import { Command } from './pad_frames';

const PACKET = 0xa4;
/** The lengths of a record's two forms. */
export const SHORT = 144;
export const LONG = 240;

const isRecordPacket = ({ 0: first, 2: command }: Uint8Array) =>
  first === PACKET && command === Command.readRecord;

/** Puts the records together that a pad sends in packets. One that lacks a packet doesn't count. */
export class RecordReader {
  private record: number[] = [];
  private next = 1;

  /** Answers the whole record with its last packet. */
  take(packet: Uint8Array) {
    const [, , , number = 0, ...data] = packet;
    if (!isRecordPacket(packet)) return undefined;
    if (number === 1) {
      this.record = [];
      this.next = 1;
    }
    if (number > this.next) this.next = 0;
    if (!number || number !== this.next) return undefined;
    this.next++;
    this.record.push(...data.slice(0, -1));
    const [, , high = 0, low = 0] = this.record;
    const length = high * 256 + low;
    if (this.record.length < length) return undefined;
    this.next = 0;
    // One without a sum is none.
    const isRecord = [SHORT, LONG].includes(length) && (this.record[0] || this.record[1]);
    return isRecord ? this.record.slice(0, length) : undefined;
  }
}

/** What of a record belongs to the pad, not to the configuration. */
export function recordValues(record: readonly number[], zkmVersion: number) {
  // Version 52 keeps its vibration in the long record where the short one has it.
  const isLong = record.length === LONG;
  const isMoved = zkmVersion === 52 && record.slice(89, 94).every((byte) => !byte);
  const motorSpeedIdx = record[isLong && !isMoved ? 93 : 4] ?? 0;
  return { record, motorSpeedIdx, turboSpeedIdx: record[80] ?? 0 };
}
