import { GESTURES, type TwsEarphoneDevice } from './tws_earphone_device';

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

/** The fields of the record that each command is about, in the order of its data bytes. */
const fields = {
  [Command.Version]: ['version'],
  [Command.ProcessMode]: ['processMode'],
  [Command.Battery]: ['boxBattery', 'leftBattery', 'rightBattery'],
  [Command.ClickEvents]: GESTURES,
  [Command.VoiceMode]: ['voiceMode'],
  [Command.InsertEarCheck]: ['insertEarCheckEnable'],
  [Command.VoiceIndex]: ['voiceIndex'],
  [Command.VoiceVolume]: ['voiceVolume'],
  [Command.Appearance]: ['appearanceMode'],
} as const;

export const queryFrame = (command: Command) => Uint8Array.of(5, 0x09, 0x00, 0x00, command);
export const changeFrame = (command: Command, payload: ArrayLike<number>) =>
  Uint8Array.of(5 + payload.length, 0x09, 0x40, 0x00, command, ...Array.from(payload));

/** What a frame from the earbuds is; undefined for one that is cut off or unknown. */
export function kindOf(frame: Uint8Array) {
  const [start, mark, kind, zero, command] = frame;
  if (frame.length <= 5 || mark !== 0x09 || zero !== 0x00) return undefined;
  if (kind === 0x08) return 'changeReply';
  if (kind !== 0x00 || command === 10) return undefined;
  return start === 0x86 && command === Command.ProcessMode ? 'modeReport' : 'queryReply';
}

const text = new TextDecoder();
const COLOURS = [4, 5, 6];

/** Writes what the earbuds tell about a command into the record. Missing bytes change nothing. */
export function store(bean: TwsEarphoneDevice, command: Command, data: Uint8Array) {
  if (command === Command.Version) {
    bean.version = text.decode(data);
  } else if (command === Command.Appearance) {
    const edition = COLOURS.indexOf(data[0] ?? -1);
    if (edition >= 0) bean.appearanceMode = edition;
  } else {
    fields[command].forEach((field, index) => {
      bean[field] = data[index] ?? bean[field];
    });
  }
}

/** Makes one record say the same as another about a command. */
export const copy = (command: Command, from: TwsEarphoneDevice, to: TwsEarphoneDevice) =>
  Object.assign(to, Object.fromEntries(fields[command].map((field) => [field, from[field]])));
