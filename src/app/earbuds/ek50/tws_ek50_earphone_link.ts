import { type EarbudsProtocol, LowEnergyEarbudsLink } from '../links/low_energy_earbuds_link';
import type { TwsEK50EarphoneDevice } from './tws_ek50_earphone_device';
import type { TwsEK50EarphoneModel } from './tws_ek50_earphone_model';

const BATTERY = 116;
const EQ = 119;
const CLICK_EVENTS = 123;
/** The last byte of each query is fixed. */
const queryEnds: Record<number, number> = {
  3: 0x66,
  [BATTERY]: 0x1d,
  118: 0x4b,
  [EQ]: 0xff,
  120: 0xbe,
  [CLICK_EVENTS]: 0x5c,
  124: 0xdf,
  129: 0x56,
};

const START = 0xfc;
const MARK = 0xfa;
const GESTURES = 12;
/** How many numbers of a setting are needed, where that is more than one. */
const lengths: Record<number, number> = { 3: 3, [BATTERY]: 2, 118: 3, [CLICK_EVENTS]: GESTURES };
const NO_GAINS: number[] = Array(10).fill(0);

/** The remainder by x⁸ + x⁵ + x⁴ + 1. */
function crc8(bytes: number[]) {
  let rest = 0;
  for (const byte of bytes) {
    rest ^= byte;
    for (let bit = 0; bit < 8; bit++) rest = ((rest << 1) ^ (rest & 0x80 ? 0x31 : 0)) & 0xff;
  }
  return rest;
}

const protocol: EarbudsProtocol<TwsEK50EarphoneDevice> = {
  service: '0000ecd0-22ed-ccdb-79c7-71482b33c801',
  uuids: {
    frames: '0000ecd2-22ed-ccdb-79c7-71482b33c801',
    replies: '0000ecd1-22ed-ccdb-79c7-71482b33c801',
  },
  settings: [
    [BATTERY, [undefined, 'battery']],
    [129, ['voiceVolume']],
    [124, ['voiceMode']],
    [CLICK_EVENTS, (codes) => ({ clickEvents: codes.slice(0, GESTURES) })],
    [120, ['workMode']],
    [EQ, ['eqMode']],
    [118, ['processMode', undefined, 'processLevel']],
    [3, (numbers) => ({ version: numbers.slice(0, 3).toReversed().join('.') })],
  ],
  polled: BATTERY,
  queryFrame: (setting) => [START, MARK, 0, setting, queryEnds[setting] ?? 0],
  changeFrame(setting, data) {
    const frame = [START, MARK, data.length, setting, ...data];
    // The check covers its own place, which is still 0 then.
    return [...frame, crc8([...frame, 0])];
  },
  pack({ clickEvents, eqMode }) {
    if (clickEvents) return [CLICK_EVENTS, clickEvents];
    return eqMode === undefined ? undefined : [EQ, [eqMode, ...NO_GAINS]];
  },
  // Neither the length that they tell nor the last byte is sure.
  unpack([, mark, , setting = 0, ...data]) {
    data.pop();
    const isWhole = data.length >= (lengths[setting] ?? 1);
    return mark === MARK && isWhole ? { setting, data } : undefined;
  },
};

/** What the app and the EK50 earbuds say to each other. */
export const twsEK50EarphoneLink = (model: TwsEK50EarphoneModel) =>
  new LowEnergyEarbudsLink(model, protocol);
