/** Begins every single frame. */
export const FRAME = 0xa5;
const PACKET = 0xa4;
/** A packet without its data. */
const HEAD_AND_SUM = 5;

export const sumOf = (bytes: number[]) => bytes.reduce((sum, byte) => sum + byte, 0) & 0xff;
const withSum = (bytes: number[]) => [...bytes, sumOf(bytes)];

/** A command in a single frame. */
export const frameOf = (command: number, data: number[] = []) =>
  withSum([FRAME, data.length + 4, command, ...data]);

/** A command in numbered packets of a `size`. Only the last is shorter, if need be an empty one. */
export function packetsOf(command: number, data: number[], size: number) {
  const room = size - HEAD_AND_SUM;
  return Array.from({ length: Math.trunc(data.length / room) + 1 }, (_, index) => {
    const part = data.slice(index * room, (index + 1) * room);
    return withSum([PACKET, part.length + HEAD_AND_SUM, command, index + 1, ...part]);
  });
}
