const SHORT = 0xa5;
const PART = 0xa4;
const FULL_PART = 15;

export const sumOf = (bytes: ArrayLike<number>) =>
  Array.from(bytes).reduce((sum, byte) => sum + byte, 0) & 0xff;

export const shortFrame = (command: number, ...data: number[]) => {
  const frame = [SHORT, data.length + 4, command, ...data];
  return [...frame, sumOf(frame)];
};

/** Puts commands together from the frames that they come in. A faulty frame spoils its command. */
export class FrameReceiver {
  /** What was wrong with the last command that was. */
  fault = '';
  private command = 0;
  private parts: number[][] = [];

  /** Answers the command with its data once that is whole. */
  receive(bytes: Uint8Array) {
    const [start, length, command = 0, ...rest] = bytes;
    const sum = rest.pop();
    if (length !== bytes.length || sum !== sumOf(bytes.subarray(0, -1)))
      return this.refuse(`damaged frame ${bytes}`);
    if (start === SHORT) return { command, data: rest };
    const [number, ...data] = rest;
    if (number === 1) {
      this.command = command;
      this.parts = [];
    }
    if (start !== PART || command !== this.command || number !== this.parts.length + 1)
      return this.refuse(`frame out of turn ${bytes}`);
    this.parts.push(data);
    return data.length < FULL_PART ? { command, data: this.parts.flat() } : undefined;
  }

  private refuse(fault: string) {
    this.fault = fault;
    this.parts = [];
    return undefined;
  }
}
