import type { Answers } from './answers';

const SHORT = 0xa5;
const PART = 0xa4;

export const sumOf = (bytes: ArrayLike<number>) =>
  Array.from(bytes).reduce((sum, byte) => sum + byte, 0) & 0xff;

export const shortFrame = (command: number, ...data: number[]) => {
  const frame = [SHORT, data.length + 4, command, ...data];
  return [...frame, sumOf(frame)];
};

const HEAD_AND_SUM = 5;

/** A long answer, in parts that fill a packet each. The last is shorter, if need be an empty one. */
export function partFrames(command: number, data: number[], packetLength: number) {
  const room = packetLength - HEAD_AND_SUM;
  const frames: number[][] = [];
  for (let at = 0; at <= data.length; at += room) {
    const part = data.slice(at, at + room);
    const frame = [PART, part.length + HEAD_AND_SUM, command, frames.length + 1, ...part];
    frames.push([...frame, sumOf(frame)]);
  }
  return frames;
}

/** What an accessory does on each command, and the data of its answer if it gives one. */
type Commands = Record<number, (data: number[]) => number[] | undefined>;

/** Carries out commands that come in frames, the long ones in parts. A faulty frame spoils its command. */
export class FramedCommands {
  /** What was wrong with the last command that was. */
  fault = '';
  private command = 0;
  private parts: number[][] = [];

  /** A part that is shorter than a packet is a command's last. */
  constructor(
    private readonly commands: Commands,
    private readonly replies: Answers,
    public packetLength: number,
  ) {}

  receive(bytes: Uint8Array) {
    const [start, length, command = 0, ...rest] = bytes;
    const sum = rest.pop();
    if (length !== bytes.length || sum !== sumOf(bytes.subarray(0, -1)))
      return this.refuse(`damaged frame ${bytes}`);
    if (start === SHORT) return this.obey(command, rest);
    const [number, ...data] = rest;
    if (number === 1) {
      this.command = command;
      this.parts = [];
    }
    if (start !== PART || command !== this.command || number !== this.parts.length + 1)
      return this.refuse(`frame out of turn ${bytes}`);
    this.parts.push(data);
    if (length < this.packetLength) this.obey(command, this.parts.flat());
  }

  private obey(command: number, data: number[]) {
    const answer = this.commands[command]?.(data);
    if (answer) this.replies.give([command], shortFrame(command, ...answer));
  }

  private refuse(fault: string) {
    this.fault = fault;
    this.parts = [];
  }
}
