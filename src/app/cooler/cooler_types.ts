import { DeviceKind, Util } from '../kit/util';
import { type MessageKey, S } from '../text/s';

interface FanChoice {
  /** The fan mode that it sets. */
  mode: number;
  /** The fan's level in it. */
  level: number;
  /** Other fan modes that its page shows as this one. */
  includes?: (mode: number) => boolean;
  label: MessageKey;
  icon: string;
  /** Offered only while the cooler is connected, and by coolers that adapt by themselves. */
  isAi?: boolean;
}

/** Its page says what it is for. */
interface DescribedChoice extends FanChoice {
  description: MessageKey;
}

/** One bar with or without a slider for the level, or a button for each choice. */
export type FanSection =
  | { look: 'bar'; choices: DescribedChoice[] }
  | { look: 'slider' | 'buttons'; choices: FanChoice[] };

/** All that sets a type of cooler apart. */
export interface CoolerType {
  /** What coolers of this type call themselves. */
  names: string[];
  title: () => string;
  /** Its tile on the connection page, where that doesn't bear the title. */
  productName?: () => string;
  isNew?: boolean;
  /** On cards and in the connect sheet. */
  image: string;
  /** On its page. */
  picture: string;
  /** Fills its card in place of the temperature and the fan modes. */
  cardPicture?: string;
  /** Adapts its cooling by itself. */
  isAi?: boolean;

  fan: FanSection;
  /** The modes that it knows under another number. */
  fanModes?: Record<number, number>;
  /** The fan's level in modes that are no choice of their own. */
  fanLevels: Record<number, number>;
  /** The level in all other modes. */
  otherLevel: number;

  lightPage?: 'coolerLightPage' | 'coolerLightPageCL53' | 'coolerLightPageCL6Pro';
  /** Its light has one effect more. */
  isTempting?: boolean;
  /** The effect alone tells whether its light is on. */
  isLitByEffect?: boolean;

  /** Measures the cold plate itself and tells no less than this; others tell a thermistor's voltage. */
  lowestTemperature?: number;
  /** Its readings jump when it is cold. */
  isJumpy?: boolean;
  /** When its page warns of a plate that is too cold. Others don't watch the plate. */
  coldAlert?: 'always' | 'protected' | 'never';
  hasLowTempProtection?: boolean;
  needsStrongCharger?: boolean;

  hasTimeOff: boolean;
  /** The minutes that its switch-off timer counts in. */
  timeUnit: number;
  /** Its timer is set to quarters of an hour, and runs for half an hour at least. */
  hasQuarters?: boolean;

  updateTarget: string;
  /** Its updates lie with the older of the two services. */
  hasOldUpdates?: boolean;
  /** Later versions than this one are asked before they get an update. */
  lastUnprepared?: string;
  /** How the edition differs that has "V2" in its version. */
  secondEdition?: Partial<CoolerType>;
}

const PRO = 'Varnel Kite Chillvane Pro';
const PLUS = 'Varnel Kite Chillvane Plus';
const SECOND_PRO = 'Varnel Kite Chillvane 2Pro';

export const SMART = 250;

const smart: DescribedChoice = {
  mode: SMART,
  level: 250,
  label: 'coolerModeSmart',
  icon: 'cooler_mode_smart',
  description: 'cooler_fan_mode_des1',
};
const freeze: FanChoice = {
  mode: 45,
  level: 96,
  label: 'coolerModeExtremeCold',
  icon: 'cooler_mode_cold',
};
const frozen: FanChoice = {
  mode: 20,
  level: 10,
  label: 'coolerModeFrozen',
  icon: 'cooler_mode_more_colder',
};

type Fan = Pick<FanChoice, 'mode' | 'level'>;

const bar = (mute: Fan, overclocking: Fan): FanSection => ({
  look: 'bar',
  choices: [
    {
      ...mute,
      label: 'cooler_fan_mode1',
      icon: 'icon_cooler_mode_mute',
      description: 'cooler_fan_mode_des2',
    },
    {
      ...overclocking,
      label: 'cooler_fan_mode2',
      icon: 'cooler_mode_cold',
      description: 'cooler_fan_mode_des3',
    },
    smart,
  ],
});

/** Here the frozen mode's level depends on the edition. */
const secondProFan = (level: number): FanSection => ({
  look: 'buttons',
  choices: [
    { ...smart, isAi: true },
    freeze,
    { ...frozen, level, includes: (mode) => mode === 50 },
  ],
});

const fanLevels = { 0: 0, 45: 96, 50: 9, 251: 251 };

const unknown: CoolerType = {
  names: [PRO, SECOND_PRO],
  title: () => S.coolerDisconnectTitle,
  image: 'device_manager_cooler',
  picture: 'cooler_bg',
  fan: { look: 'buttons', choices: [{ ...smart, isAi: true }, freeze, frozen] },
  fanLevels,
  otherLevel: 25,
  lightPage: 'coolerLightPage',
  hasTimeOff: true,
  timeUnit: 30,
  updateTarget: 'cooler_v2',
  hasOldUpdates: true,
};

const chillvanePro: CoolerType = {
  ...unknown,
  names: [PRO, PLUS],
  title: () => `${S.coolerConnectTitle} Pro`,
  productName: () => S.coolerConnectTitle,
  hasTimeOff: false,
};

const chillvanePlus: CoolerType = {
  ...chillvanePro,
  title: () => `${S.coolerConnectTitle} ${S.standardEdition}`,
  image: 'device_manager_cooler_plus',
  picture: 'cooler_v2_plus_bg',
  lightPage: undefined,
};

const chillvane4Pro: CoolerType = {
  names: ['Varnel Kite Chillvane 4pro'],
  title: () => S.cooler_lite_4_pro_name,
  isNew: true,
  image: 'cooler_4pro_bg',
  picture: 'cooler_4pro_bg',
  cardPicture: 'home_product_image_cl62',
  isAi: true,
  fan: bar({ mode: 45, level: 96 }, { mode: 20, level: 6 }),
  fanLevels,
  otherLevel: 25,
  lightPage: 'coolerLightPageCL6Pro',
  lowestTemperature: Number.NEGATIVE_INFINITY,
  coldAlert: 'never',
  hasLowTempProtection: true,
  hasTimeOff: true,
  timeUnit: 15,
  updateTarget: 'VARNELKITE_COOLER_V4_PRO',
  lastUnprepared: '',
};

/** By their kinds, the newest first. */
export const coolerTypes = new Map<number, CoolerType>([
  [
    DeviceKind.gripfrost4Pro,
    {
      ...chillvane4Pro,
      names: ['Varnel Kite Gripfrost 4pro'],
      title: () => S.cooler_dov_4_pro_name,
      image: 'cooler_dov_4pro_bg',
      picture: 'cooler_dov_4pro_bg',
      cardPicture: 'home_product_image_cl61',
      lightPage: 'coolerLightPageCL53',
      isLitByEffect: true,
      coldAlert: 'protected',
      updateTarget: 'VARNELKITE_COOLER_MagsafeV4',
    },
  ],
  [DeviceKind.chillvane4Pro, chillvane4Pro],
  [
    DeviceKind.gripfrost3Pro,
    {
      names: ['Varnel Kite Gripfrost 3Pro'],
      title: () => S.cooler_4_pro_name,
      image: 'cooler_dov_3pro_bg',
      picture: 'cooler_dov_3pro_bg',
      isAi: true,
      fan: bar({ mode: 91, level: 100 }, { mode: 50, level: 9 }),
      fanModes: { 20: 50 },
      fanLevels,
      otherLevel: 100,
      lightPage: 'coolerLightPageCL53',
      lowestTemperature: -10,
      isJumpy: true,
      coldAlert: 'always',
      needsStrongCharger: true,
      hasTimeOff: true,
      timeUnit: 15,
      updateTarget: 'VARNELKITE_COOLER_MagsafeV2',
      lastUnprepared: '',
    },
  ],
  [
    DeviceKind.chillvane3Pro,
    {
      names: ['Varnel Kite Chillvane 3Pro'],
      title: () => S.cooler_3_pro_name,
      image: 'cooler_3pro_bg',
      picture: 'cooler_3pro_bg',
      fan: {
        look: 'slider',
        choices: [
          {
            mode: 80,
            level: 76,
            includes: (mode) => mode !== SMART,
            label: 'manual',
            icon: 'icon_cooler_mode_manual',
          },
          smart,
        ],
      },
      fanLevels: { 64: 8, 75: 42, 84: 94, 100: 100 },
      otherLevel: 250,
      lightPage: 'coolerLightPage',
      isTempting: true,
      lowestTemperature: -10,
      needsStrongCharger: true,
      hasTimeOff: true,
      timeUnit: 15,
      hasQuarters: true,
      updateTarget: 'VARNELKITE_COOLER_V3_PRO',
      lastUnprepared: 'CL51220518V1',
    },
  ],
  [
    DeviceKind.chillvane2Pro,
    {
      ...unknown,
      names: [SECOND_PRO],
      title: () => S.aiCoolerKuangTitle,
      image: 'device_manager_cooler_ai',
      picture: 'cooler_ai_bg',
      isAi: true,
      fan: secondProFan(31),
      otherLevel: 42,
      isTempting: true,
      updateTarget: 'VARNELKITE_COOLER_V3',
      secondEdition: {
        fan: secondProFan(22),
        updateTarget: 'VARNELKITE_COOLER_V3_1',
      },
    },
  ],
  [DeviceKind.chillvanePro, chillvanePro],
]);

/** Of the first kind one model is known by its name alone. */
export const coolerTypeOf = (kind: number, name = '') =>
  (kind === DeviceKind.chillvanePro && name === PLUS ? chillvanePlus : coolerTypes.get(kind)) ??
  unknown;

/** A cooler without a name is an unknown one. */
export const typeNamed = (name: string) => coolerTypeOf(Util.getVKDeviceType(name), name);

export const editionOf = (type: CoolerType, version: string) =>
  version.includes('V2') ? { ...type, ...type.secondEdition } : type;
