import { withoutPadding } from '../../bluetooth/without_padding';
import type { Language } from '../links/serial_earbuds_link';
import type { TwsEarphoneDevice } from './tws_earphone_device';

export enum Command {
  Version = 1,
  ProcessMode = 2,
  Battery = 3,
  ClickEvents = 5,
  VoiceMode = 6,
  InsertEarCheck = 7,
  VoiceIndex = 9,
  /** One that the user has just made. It is never asked for. */
  Gesture = 10,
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

type Field = keyof typeof changeable;

const HEAD = 5;
const GESTURES = 12;
const QUERY = 0x00;
const CHANGE = 0x40;
const REPORT = 0x80;

const frame = (kind: number, command: Command, ...payload: number[]) =>
  Uint8Array.of(HEAD + payload.length, 0x09, kind, 0x00, command, ...payload);

function changeFrames(change: Partial<TwsEarphoneDevice>) {
  const fields = Object.keys(change) as Field[];
  return fields.map((field) => {
    const payload = [change[field] ?? 0, field === 'voiceIndex' ? [0, 0] : []].flat();
    return frame(CHANGE, changeable[field], ...payload);
  });
}

function join(begun: Uint8Array, bytes: Uint8Array) {
  const isNew = bytes[1] === 0x09 && !bytes[3];
  return isNew ? bytes : Uint8Array.of(...begun, ...bytes);
}

const lengthOf = ({ 0: start = 0 }: Uint8Array) => Math.max(start & 0x7f, HEAD + 1);

function kindOf(frame: Uint8Array, uploads: Command[]) {
  const { 0: start, 1: mark, 2: kind, 3: zero, 4: command } = frame;
  if (frame.length < lengthOf(frame) || mark !== 0x09 || zero !== 0x00) return undefined;
  if (kind === REPORT) return uploads.some((one) => one === command) ? 'report' : undefined;
  if (kind !== QUERY) return 'reply';
  if (start === 0x86 && command === Command.ProcessMode) return 'report';
  return command === Command.Gesture ? undefined : 'reply';
}

const text = new TextDecoder();

/** What earbuds of this protocol differ in. */
interface Dialect {
  /** How the answers to changes are marked. */
  changeReply: number;
  /** What they tell unasked in frames marked as uploads. */
  uploads: Command[];
  /** The codes of the white, the black and the special edition. */
  editions: number[];
  /** Whether earbuds of this version tell how loud their prompts are. */
  tellsVoiceVolume(version: string): boolean;
}

/** The language of the EK38 earbuds and their kin. Values that miss a part are left out. */
export const twsLanguage = ({ changeReply, uploads, editions, tellsVoiceVolume }: Dialect) =>
  ({
    queries: [
      Command.Version,
      Command.Appearance,
      Command.Battery,
      Command.ClickEvents,
      Command.VoiceMode,
      Command.InsertEarCheck,
      Command.VoiceIndex,
      Command.ProcessMode,
    ].map((command) => frame(QUERY, command)),
    furtherQueries: ({ version }) =>
      tellsVoiceVolume(version) ? [frame(QUERY, Command.VoiceVolume)] : [],
    changeFrames,
    lengthOf,
    join,
    kindOf: (frame) => kindOf(frame, uploads),
    isReply: (reply, command) =>
      reply[2] === (command[2] === CHANGE ? changeReply : QUERY) && reply[4] === command[4],
    read(frame) {
      const data = frame.subarray(HEAD);
      const [first = -1, second, third] = data;
      switch (frame[4]) {
        case Command.Version:
          return { version: withoutPadding(text.decode(data)) };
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
          const edition = editions.indexOf(first);
          return edition < 0 ? {} : { appearanceMode: edition };
        }
        default:
          return {};
      }
    },
    gestureIn: ([, , , , kind, origin = -1, gesture]) =>
      kind === Command.Gesture && origin <= 3 ? gesture : undefined,
  }) satisfies Language<TwsEarphoneDevice>;
