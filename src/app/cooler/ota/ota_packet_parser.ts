import { crc16 } from '../../bluetooth/crc16';
import { lowFirst } from '../../bluetooth/two_bytes';

const BLOCK = 16;

const withChecksum = (bytes: number[]) => [...bytes, ...lowFirst(crc16(bytes))];

/** What a cooler takes when it gets a new firmware. */
export const OtaPacketParser = {
  startCommand: [0x01, 0xff],

  /** Tells the cooler the number of the last packet. */
  endCommand: (last: number) => withChecksum([0x02, 0xff, ...lowFirst(last), ...lowFirst(~last)]),

  countPackets: (image: Uint8Array) => Math.ceil(image.length / BLOCK),

  getPacket(image: Uint8Array, index: number) {
    const block = Array.from({ length: BLOCK }, (_, at) => image[index * BLOCK + at] ?? 0xff);
    return withChecksum([...lowFirst(index), ...block]);
  },
};
