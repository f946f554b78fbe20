import { DeviceKind } from '../kit/util';

interface CoolerTraits {
  /** Measures the cold plate itself and tells no less than this; others tell a thermistor's voltage. */
  lowestTemperature?: number;
  /** Its readings jump when it is cold. */
  isJumpy?: boolean;
  /** Its pages warn of a plate that is too cold. */
  warnsOfCold?: boolean;
  hasLowTempProtection?: boolean;
  needsStrongCharger?: boolean;
  hasTimeOff: boolean;
  /** The minutes that its switch-off timer counts in. */
  timeUnit: number;
  /** The modes that it knows under another number. */
  fanModes?: Record<number, number>;
  /** The fan's level in each mode. */
  fanLevels: Record<number, number>;
  /** The level in all other modes. */
  otherLevel: number;
  updateTarget: string;
  /** Later versions than this one are asked before they get an update. */
  lastUnprepared?: string;
  /** Its updates lie with the older of the two services. */
  hasOldUpdates?: boolean;
}

const fanLevels = { 0: 0, 20: 10, 45: 96, 50: 9, 250: 250, 251: 251 };

const first: CoolerTraits = {
  hasTimeOff: true,
  timeUnit: 30,
  fanLevels,
  otherLevel: 25,
  updateTarget: 'cooler_v2',
  hasOldUpdates: true,
};

const chillvane2Pro: CoolerTraits = {
  ...first,
  fanLevels: { ...fanLevels, 20: 31 },
  otherLevel: 42,
  updateTarget: 'VARNELKITE_COOLER_V3',
};

const chillvane2ProV2: CoolerTraits = {
  ...chillvane2Pro,
  fanLevels: { ...fanLevels, 20: 22 },
  updateTarget: 'VARNELKITE_COOLER_V3_1',
};

const chillvane4Pro: CoolerTraits = {
  lowestTemperature: Number.NEGATIVE_INFINITY,
  warnsOfCold: true,
  hasLowTempProtection: true,
  hasTimeOff: true,
  timeUnit: 15,
  fanLevels: { ...fanLevels, 20: 6 },
  otherLevel: 25,
  updateTarget: 'VARNELKITE_COOLER_V4_PRO',
  lastUnprepared: '',
};

const traits: Record<number, CoolerTraits> = {
  [DeviceKind.chillvanePro]: { ...first, hasTimeOff: false },
  [DeviceKind.chillvane2Pro]: chillvane2Pro,
  [DeviceKind.chillvane3Pro]: {
    lowestTemperature: -10,
    needsStrongCharger: true,
    hasTimeOff: true,
    timeUnit: 15,
    fanLevels: { 64: 8, 75: 42, 80: 76, 84: 94, 100: 100 },
    otherLevel: 250,
    updateTarget: 'VARNELKITE_COOLER_V3_PRO',
    lastUnprepared: 'CL51220518V1',
  },
  [DeviceKind.gripfrost3Pro]: {
    lowestTemperature: -10,
    isJumpy: true,
    warnsOfCold: true,
    needsStrongCharger: true,
    hasTimeOff: true,
    timeUnit: 15,
    fanModes: { 20: 50 },
    fanLevels: { ...fanLevels, 20: 9 },
    otherLevel: 100,
    updateTarget: 'VARNELKITE_COOLER_MagsafeV2',
    lastUnprepared: '',
  },
  [DeviceKind.chillvane4Pro]: chillvane4Pro,
  [DeviceKind.gripfrost4Pro]: { ...chillvane4Pro, updateTarget: 'VARNELKITE_COOLER_MagsafeV4' },
};

/** What sets a kind of cooler apart; of the Chillvane 2Pro there are two editions. */
export const traitsOf = (kind: number, firmwareVersion = '') =>
  kind === DeviceKind.chillvane2Pro && firmwareVersion.includes('V2')
    ? chillvane2ProV2
    : (traits[kind] ?? first);
