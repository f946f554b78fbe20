import type { TwsEarphoneDevice } from './tws_earphone_device';

export enum Command {
  Version = 1,
  ProcessMode = 2,
  Battery = 3,
  ClickEvents = 5,
  VoiceMode = 6,
  InsertEarCheck = 7,
  VoiceIndex = 9,
  VoiceVolume = 13,
  Appearance = 28,
}

/** What the user can change. */
const changeable = {
  processMode: Command.ProcessMode,
  clickEvents: Command.ClickEvents,
  voiceMode: Command.VoiceMode,
  insertEarCheckEnable: Command.InsertEarCheck,
  voiceIndex: Command.VoiceIndex,
  voiceVolume: Command.VoiceVolume,
} satisfies Partial<Record<keyof TwsEarphoneDevice, Command>>;

/** The new value of one setting. */
export type Change = Partial<Pick<TwsEarphoneDevice, keyof typeof changeable>>;

const HEAD = 5;
const GESTURES = 12;

export const queryFrame = (command: Command) => Uint8Array.of(HEAD, 0x09, 0x00, 0x00, command);

export function changeFrame(change: Change) {
  const [field] = Object.keys(change) as (keyof Change)[];
  if (!field) throw new Error('nothing to change');
  const payload = [change[field] ?? 0, field === 'voiceIndex' ? [0, 0] : []].flat();
  return Uint8Array.of(HEAD + payload.length, 0x09, 0x40, 0x00, changeable[field], ...payload);
}

/** Long frames may arrive in pieces. Answers what has arrived of one so far. */
export function join(begun: Uint8Array, bytes: Uint8Array) {
  const isNew = bytes[1] === 0x09 && !bytes[3];
  return isNew ? bytes : Uint8Array.of(...begun, ...bytes);
}

/** What a frame from the earbuds is; undefined for one that is cut off or unknown. */
export function kindOf(frame: Uint8Array) {
  const [start = 0, mark, kind, zero, command] = frame;
  const length = Math.max(start & 0x7f, HEAD + 1);
  if (frame.length < length || mark !== 0x09 || zero !== 0x00) return undefined;
  if (kind === 0x08) return 'changeReply';
  if (kind !== 0x00 || command === 10) return undefined;
  return start === 0x86 && command === Command.ProcessMode ? 'modeReport' : 'queryReply';
}

const text = new TextDecoder();
const COLOURS = [4, 5, 6];

/** What the earbuds tell in a frame; nothing where a part of it is missing. */
export function read(frame: Uint8Array): Partial<TwsEarphoneDevice> {
  const data = frame.subarray(HEAD);
  const [first = -1, second, third] = data;
  switch (frame[4]) {
    case Command.Version:
      return { version: text.decode(data) };
    case Command.ProcessMode:
      return { processMode: first };
    case Command.Battery:
      if (second === undefined || third === undefined) return {};
      return { boxBattery: first, leftBattery: second, rightBattery: third };
    case Command.ClickEvents:
      return data.length < GESTURES ? {} : { clickEvents: [...data.subarray(0, GESTURES)] };
    case Command.VoiceMode:
      return { voiceMode: first };
    case Command.InsertEarCheck:
      return { insertEarCheckEnable: first };
    case Command.VoiceIndex:
      return { voiceIndex: first };
    case Command.VoiceVolume:
      return { voiceVolume: first };
    case Command.Appearance: {
      const edition = COLOURS.indexOf(first);
      return edition < 0 ? {} : { appearanceMode: edition };
    }
    default:
      return {};
  }
}
