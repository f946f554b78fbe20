import { DeviceKind } from '../../kit/util';
import type { MessageKey } from '../../text/s';

interface FanChoice {
  /** The fan mode that it sets. */
  mode: number;
  /** Other fan modes that are shown as this one. */
  includes?: (mode: number) => boolean;
  label: MessageKey;
  icon: string;
  description?: MessageKey;
  /** Offered only while the cooler is connected. */
  isAi?: boolean;
}

interface FanSection {
  /** One bar with or without a slider for the level, or a button for each choice. */
  look: 'bar' | 'slider' | 'buttons';
  choices: FanChoice[];
}

interface CoolerFeatures {
  picture: string;
  fan: FanSection;
  lightPage?: 'coolerLightPage' | 'coolerLightPageCL53' | 'coolerLightPageCL6Pro';
  /** When the page warns of a plate that is too cold. */
  coldAlert?: 'always' | 'protected';
}

export const SMART = 250;

const smart: FanChoice = {
  mode: SMART,
  label: 'coolerModeSmart',
  icon: 'cooler_mode_smart',
  description: 'cooler_fan_mode_des1',
};
const freeze: FanChoice = { mode: 45, label: 'coolerModeExtremeCold', icon: 'cooler_mode_cold' };
const frozen: FanChoice = {
  mode: 20,
  label: 'coolerModeFrozen',
  icon: 'cooler_mode_more_colder',
};

const bar = (mute: number, overclocking: number): FanSection => ({
  look: 'bar',
  choices: [
    {
      mode: mute,
      label: 'cooler_fan_mode1',
      icon: 'icon_cooler_mode_mute',
      description: 'cooler_fan_mode_des2',
    },
    { mode: overclocking, label: 'cooler_fan_mode2', icon: 'cooler_mode_cold' },
    smart,
  ],
});

const first: CoolerFeatures = {
  picture: 'cooler_bg',
  fan: { look: 'buttons', choices: [freeze, frozen] },
  lightPage: 'coolerLightPage',
};

const plus: CoolerFeatures = { ...first, picture: 'cooler_v2_plus_bg', lightPage: undefined };

const features: Record<number, CoolerFeatures> = {
  [DeviceKind.chillvane2Pro]: {
    ...first,
    picture: 'cooler_ai_bg',
    fan: {
      look: 'buttons',
      choices: [{ ...smart, isAi: true }, freeze, { ...frozen, includes: (mode) => mode === 50 }],
    },
  },
  [DeviceKind.chillvane3Pro]: {
    ...first,
    picture: 'cooler_3pro_bg',
    fan: {
      look: 'slider',
      choices: [
        {
          mode: 80,
          includes: (mode) => mode !== SMART,
          label: 'manual',
          icon: 'icon_cooler_mode_manual',
        },
        smart,
      ],
    },
  },
  [DeviceKind.gripfrost3Pro]: {
    picture: 'cooler_dov_3pro_bg',
    fan: bar(91, 50),
    lightPage: 'coolerLightPageCL53',
    coldAlert: 'always',
  },
  [DeviceKind.chillvane4Pro]: {
    picture: 'cooler_4pro_bg',
    fan: bar(45, 20),
    lightPage: 'coolerLightPageCL6Pro',
  },
  [DeviceKind.gripfrost4Pro]: {
    picture: 'cooler_dov_4pro_bg',
    fan: bar(45, 20),
    lightPage: 'coolerLightPageCL53',
    coldAlert: 'protected',
  },
};

/** What the page of a cooler shows. Of the first kind one model is known by its name alone. */
export const featuresOf = (kind: number, name = '') =>
  name === 'Varnel Kite Chillvane Plus' ? plus : (features[kind] ?? first);

/** The choice that a fan mode belongs to; none while the mode is not known (-1). */
export const chosenFan = ({ choices }: FanSection, fanMode: number) =>
  fanMode === -1
    ? undefined
    : choices.find(({ mode, includes }) => mode === fanMode || includes?.(fanMode));
