import type { Update } from '../../backends/publications';

/** A cooler as it leaves the factory, and what tells it from the others. */
export interface CoolerType {
  /** The name that it advertises. */
  name: string;
  version: string;
  /** What its images are made for, and the version of the newest one. */
  target: string;
  newVersion: string;
  /** Target and newest version of a second revision, which has "V2" in its version. */
  second?: Pick<CoolerType, 'target' | 'newVersion'>;
  /** Newer versions want to be asked before an update; older ones don't know the question. */
  asksAfter?: string;
  /** How it tells its temperature: in degrees, or in the millivolts of its thermistor. */
  reading: 'degrees' | 'millivolts';
  /** The light parameters: 16 bytes, or 43. */
  light: number[];
  hasTail?: boolean;
  /** Minutes in a unit of its timer. */
  timerUnit: 15 | 30;
  /** What each fan mode is called, and how cold it gets in it. */
  fanModes: Record<number, [name: string, degrees: number]>;
}

const light = (length: number, ...first: number[]) =>
  Array.from({ length }, (_, index) => first[index] ?? 0);
const shortLight = light(16, 2, 0, 255, 255, 72, 18, 255);
const longLight = light(43, 2, 0, 255, 255, 16, 14, 0);
const lightWithTail = light(43, 2, 2, 255, 0, 16, 14, 0, 0x46, 0x9d, 0xfc);

const twoColds: CoolerType['fanModes'] = {
  20: ['frozen', 0],
  50: ['frozen', 0],
  45: ['freeze', 8],
  250: ['smart', 12],
};
const fiveLevels: CoolerType['fanModes'] = {
  64: ['step 5', -2],
  75: ['step 4', 2],
  80: ['step 3', 6],
  84: ['step 2', 10],
  100: ['step 1', 14],
  250: ['smart', 12],
};
const muteIs = (mute: number, overclocking: number): CoolerType['fanModes'] => ({
  [mute]: ['mute', 12],
  [overclocking]: ['overclocking', -14],
  250: ['smart', 6],
});

/** The two of the first generation differ in their looks. */
const first = {
  target: 'cooler_v2',
  newVersion: 'CL20220110V0',
  version: 'CL20210315V0',
  reading: 'millivolts',
  light: shortLight,
  timerUnit: 30,
  fanModes: twoColds,
} satisfies Omit<CoolerType, 'name'>;

export const coolerTypes: CoolerType[] = [
  {
    name: 'Varnel Kite Chillvane 4pro',
    target: 'VARNELKITE_COOLER_V4_PRO',
    newVersion: 'CL60240312V0',
    version: 'CL60231105V0',
    asksAfter: '',
    reading: 'degrees',
    light: lightWithTail,
    hasTail: true,
    timerUnit: 15,
    fanModes: muteIs(45, 20),
  },
  {
    name: 'Varnel Kite Gripfrost 4pro',
    target: 'VARNELKITE_COOLER_MagsafeV4',
    newVersion: 'CL63240312V0',
    version: 'CL63231120V0',
    asksAfter: '',
    reading: 'degrees',
    light: longLight,
    timerUnit: 15,
    fanModes: muteIs(45, 20),
  },
  {
    name: 'Varnel Kite Gripfrost 3Pro',
    target: 'VARNELKITE_COOLER_MagsafeV2',
    newVersion: 'CL53230418V0',
    version: 'CL53220820V0',
    asksAfter: '',
    reading: 'degrees',
    light: longLight,
    timerUnit: 15,
    fanModes: muteIs(91, 50),
  },
  {
    name: 'Varnel Kite Chillvane 3Pro',
    target: 'VARNELKITE_COOLER_V3_PRO',
    newVersion: 'CL51230210V1',
    version: 'CL51220601V1',
    asksAfter: 'CL51220518V1',
    reading: 'degrees',
    light: shortLight,
    timerUnit: 15,
    fanModes: fiveLevels,
  },
  {
    name: 'Varnel Kite Chillvane 2Pro',
    target: 'VARNELKITE_COOLER_V3',
    newVersion: 'CL30220415V1',
    second: { target: 'VARNELKITE_COOLER_V3_1', newVersion: 'CL30220415V2' },
    version: 'CL30210603V1',
    reading: 'millivolts',
    light: shortLight,
    timerUnit: 30,
    fanModes: twoColds,
  },
  { name: 'Varnel Kite Chillvane Plus', ...first },
  { name: 'Varnel Kite Chillvane Pro', ...first },
];

export const updatesOf = ({ target, newVersion, second }: CoolerType): Update[] =>
  [{ target, newVersion }, ...(second ? [second] : [])].map(({ target, newVersion }) => ({
    target,
    version: newVersion,
    file: `${target}.bin`,
  }));
