import { expect, test } from 'vitest';
import { frameOf, packetsOf } from './packets';

test('a frame ends with the low byte of its sum', () => {
  expect(frameOf(0x0b)).toEqual([0xa5, 4, 0x0b, 0xb4]);
  expect(frameOf(0xfc, [0x80])).toEqual([0xa5, 5, 0xfc, 0x80, 0x26]);
});

test.each([
  [20, 144, 10, 14],
  [20, 240, 17, 5],
  [48, 240, 6, 30],
  [72, 144, 3, 15],
])(
  'packets of %i bytes carry %i bytes in %i, the last of which has %i',
  (size, length, ...made) => {
    const data = Array.from({ length }, (_, index) => index);
    const packets = packetsOf(0xd7, data, size);
    expect([packets.length, packets.at(-1)?.length]).toEqual(made);
    expect(packets.slice(0, -1).every((packet) => packet.length === size)).toBe(true);
    expect(packets.map((packet) => packet[3])).toEqual(packets.map((_, index) => index + 1));
    expect(packets.flatMap((packet) => packet.slice(4, -1))).toEqual(data);
  },
);
