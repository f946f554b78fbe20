import { type EarbudsProtocol, LowEnergyEarbudsLink } from '../links/low_energy_earbuds_link';
import { batteriesIn, isDongle } from './ek44_advertisement';
import { CUSTOM_EQ, type TwsEK44EarphoneDevice } from './tws_ek44_earphone_device';
import type { TwsEK44EarphoneModel } from './tws_ek44_earphone_model';

const CLICK_EVENTS = 1;
const EQ = 2;
const QUERY = 0xfa;

const MARK = 0xaa;
const END = 0xaa;
/** A frame without its data. */
const FRAME = 6;
const NO_GAINS: number[] = Array(10).fill(0);

const signed = (byte: number) => (byte << 24) >> 24;

const frameOf = (setting: number, data: number[]) => [
  ...[0x55, MARK, 0x01, 1 + data.length, setting],
  ...data,
  END,
];

const protocol: EarbudsProtocol<TwsEK44EarphoneDevice> = {
  service: '3c923a11-62b8-b7b9-ec38-0256ebdd759f',
  uuids: {
    frames: '6546c845-a9c6-f006-4827-4f4035a23554',
    replies: 'cffd6bae-d0f0-eeb8-bdf1-45ccfa288bcd',
  },
  settings: [
    [5, ['processMode', 'processLevel']],
    [16, (levels) => (levels.length < 3 ? undefined : batteriesIn(levels))],
    [6, ['workMode']],
    [8, ['voiceVolume']],
    [7, ['micMode']],
    [4, ['insertCheck']],
    [
      CLICK_EVENTS,
      (data, { clickEvents }) => {
        if (data.length % 2) return undefined;
        const told = data.flatMap((key, at) => (at % 2 ? [] : [[key, data[at + 1]]]));
        return { clickEvents: { ...clickEvents, ...Object.fromEntries(told) } };
      },
    ],
    [3, ['touchMode']],
    [
      EQ,
      ([eqMode, ...gains]) =>
        eqMode === CUSTOM_EQ
          ? { eqMode, eqGains: NO_GAINS.map((none, band) => signed(gains[band] ?? none)) }
          : { eqMode },
    ],
    [
      18,
      (numbers) => (numbers.length < 3 ? undefined : { version: numbers.slice(0, 3).join('.') }),
    ],
    // Last, as some of these earbuds may leave them unanswered.
    [11, ['voiceMode']],
    [19, ([link]) => ({ is24G: isDongle(link) })],
  ],
  settling: 500,
  queryFrame: (setting) => frameOf(QUERY, [setting]),
  changeFrame: frameOf,
  pack({ clickEvents, eqMode, eqGains = NO_GAINS }) {
    if (clickEvents) return [CLICK_EVENTS, Object.entries(clickEvents).flat().map(Number)];
    return eqMode === undefined ? undefined : [EQ, [eqMode, ...eqGains]];
  },
  unpack(frame) {
    const [, mark, , length = 0, setting] = frame;
    const last = frame.length - 1;
    const told = FRAME - 2 + length;
    // Neither the length that they tell nor the last byte is sure; what is cut off lacks both.
    const isWhole = frame[last] === END || told <= last;
    const isPadded = frame[last] !== END && told >= FRAME && frame[told] === END;
    const data = frame.slice(FRAME - 1, isPadded ? told : last);
    return mark === MARK && data.length && isWhole ? { setting, data } : undefined;
  },
};

/** What the app and the EK44 earbuds say to each other. */
export const twsEK44EarphoneLink = (model: TwsEK44EarphoneModel) =>
  new LowEnergyEarbudsLink(model, protocol);
