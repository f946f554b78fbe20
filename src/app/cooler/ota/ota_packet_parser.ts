import { bytesOf } from '../cooler_frames';

const BLOCK = 16;

const withChecksum = (bytes: number[]) => [...bytes, ...bytesOf(OtaPacketParser.crc16(bytes))];

/** What a cooler takes when it gets a new firmware. */
export const OtaPacketParser = {
  startCommand: [0x01, 0xff],

  /** Tells the cooler the number of the last packet. */
  endCommand: (last: number) => withChecksum([0x02, 0xff, ...bytesOf(last), ...bytesOf(~last)]),

  countPackets: (image: Uint8Array) => Math.ceil(image.length / BLOCK),

  getPacket(image: Uint8Array, index: number) {
    const block = Array.from({ length: BLOCK }, (_, at) => image[index * BLOCK + at] ?? 0xff);
    return withChecksum([...bytesOf(index), ...block]);
  },

  /** CRC-16/MODBUS. */
  crc16(bytes: Iterable<number>) {
    let crc = 0xffff;
    for (const byte of bytes) {
      crc ^= byte;
      for (let bit = 0; bit < 8; bit++) crc = crc & 1 ? (crc >> 1) ^ 0xa001 : crc >> 1;
    }
    return crc;
  },
};
