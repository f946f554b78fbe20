import { withoutPadding } from '../../bluetooth/without_padding';
import type { Language } from '../links/serial_earbuds_link';
import type { TwsEK41EarphoneDevice } from './tws_ek41_earphone_device';

const QUERY = 0x27;
const REPORT = 0x28;
const CLICK_EVENTS = 0x22;

enum Item {
  Battery = 1,
  Version = 2,
  Eq = 4,
  ClickEvents = 5,
  Gesture = 6,
  WorkMode = 8,
  ProcessMode = 12,
  Light = 15,
  /** Opens the talk. The reply says nothing. */
  Greeting = 255,
}

const HEAD = 5;
/** Where the values begin in what the earbuds send. */
const VALUES = HEAD + 2;

const frame = (opcode: number, ...payload: number[]) =>
  Uint8Array.of(0x00, opcode, 0x01, 0x00, payload.length, ...payload);
const query = (item: Item) => frame(QUERY, item, 0x00);

const changes: Partial<Record<keyof TwsEK41EarphoneDevice, [opcode: number, ...start: number[]]>> =
  {
    workMode: [0x25],
    processMode: [0x2c],
    voiceMode: [0x29],
    lightMode: [0x2e],
    eqMode: [0x20, 0x00],
  };

/** Gestures are numbered from 1, and told four at a time. */
function clickEventFrames(codes: number[]) {
  const keys = codes.map((code, slot) => [slot + 1, 0x01, code]);
  return [keys.slice(0, 4), keys.slice(4)].map((half) => frame(CLICK_EVENTS, ...half.flat()));
}

const text = new TextDecoder();

/** What the earbuds tell of an item; nothing where a part of it is missing. */
function valuesOf(item: number | undefined, data: Uint8Array): Partial<TwsEK41EarphoneDevice> {
  const [first, second, third] = data;
  if (first === undefined) return {};
  switch (item) {
    case Item.Battery: {
      if (second === undefined || third === undefined) return {};
      const [leftBattery, rightBattery, boxBattery] = [first, second, third].map(
        (level) => level & 0x7f,
      );
      return { leftBattery, rightBattery, boxBattery };
    }
    case Item.Version:
      return { version: withoutPadding(text.decode(data)) };
    case Item.Eq:
      return second === undefined ? {} : { eqMode: second };
    case Item.ClickEvents: {
      const clickEvents = [...data].filter((_, place) => place % 3 === 2).slice(0, 8);
      return clickEvents.length < 8 ? {} : { clickEvents };
    }
    case Item.WorkMode:
      return { workMode: first };
    case Item.ProcessMode:
      return { processMode: first };
    case Item.Light:
      return { lightMode: first };
    default:
      return {};
  }
}

const queries = [
  Item.Greeting,
  Item.Version,
  Item.Battery,
  Item.ClickEvents,
  Item.WorkMode,
  Item.Eq,
  Item.Light,
  Item.ProcessMode,
].map(query);
const reported = [Item.WorkMode, Item.ProcessMode];
/** Of the commands and the reports. */
const opcodes = [QUERY, REPORT, CLICK_EVENTS, ...Object.values(changes).map(([opcode]) => opcode)];

/** The language of the EK41 earbuds. */
export const ek41Language: Language<TwsEK41EarphoneDevice> = {
  queries,
  pulse: query(Item.Battery),
  // Each pulse sends anew what is still unanswered.
  patience: 30_000,
  refusesInPart: true,
  changeFrames: ({ clickEvents, ...others }) => [
    ...(clickEvents ? clickEventFrames(clickEvents) : []),
    ...Object.entries(others).map(([field, value]) => {
      const [opcode, ...start] = changes[field as keyof typeof changes] ?? [0];
      return frame(opcode, ...start, Number(value));
    }),
  ],
  kindOf(frame) {
    if (frame.length <= HEAD) return undefined;
    return frame[1] === REPORT ? 'report' : 'reply';
  },
  isReply(reply, command) {
    // They may answer a change under an opcode of their own.
    if (command[1] !== QUERY) return reply[1] === command[1] || !opcodes.includes(reply[1] ?? 0);
    if (command[5] === Item.Greeting) return reply[1] !== REPORT;
    if (reply[1] !== QUERY) return false;
    const isWhole = reply.length >= HEAD + (reply[4] ?? 0);
    const isOfAnother =
      reply[5] !== command[5] && queries.some(([, , , , , item]) => item === reply[5]);
    return isWhole && !isOfAnother;
  },
  read(frame, query) {
    const item = query[5] ?? 0;
    const isTold = frame[1] === QUERY || reported.includes(item);
    return isTold ? valuesOf(item, frame.subarray(VALUES)) : {};
  },
  gestureIn: (report) => (report[5] === Item.Gesture ? report[7] : undefined),
};
