import { lowFirstAt } from './two_bytes';

/** The remainder as Modbus counts it. */
export function remainderOf(bytes: Uint8Array) {
  let rest = 0xffff;
  for (const byte of bytes) {
    rest ^= byte;
    for (let bit = 0; bit < 8; bit++) rest = rest & 1 ? (rest >> 1) ^ 0xa001 : rest >> 1;
  }
  return rest;
}

/** Whether the last two of the bytes hold the remainder of the others. */
export const isSound = (bytes: Uint8Array) =>
  remainderOf(bytes.subarray(0, -2)) === lowFirstAt(bytes, bytes.length - 2);
