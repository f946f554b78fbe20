import type { Accessory } from '../panel/bench_row';
import type { KeptRecord } from '../phone/storage';

/** The services behind the app. */
const services = {
  appInformation: 'App information',
  gameSearch: 'Game search',
  signedConfiguration: 'Update checks',
  configuration: 'Update checks, older',
  content: 'News',
  soundList: 'Voice packs',
  documents: 'Legal documents',
  files: 'Files',
};

/** How a service can behave. */
const conditions = {
  works: 'Works',
  slow: 'Takes 5 s',
  silent: 'Falls silent',
  broken: 'Breaks off',
  unannounced: 'Tells no length',
  damaged: 'Damages data',
  mistyped: 'Wrong types',
  incomplete: 'Missing fields',
  astray: 'Files named ".."',
  refuses: 'Refuses the app',
  away: 'Out of reach',
};

/** What can be updated, by the target that the app names in its check. */
export const updates = {
  android_version_info: { label: 'App', version: '1.1.0', file: 'kite_hangar.apk' },
  android_oversea_version_info: {
    label: 'App, overseas',
    version: '1.1.0',
    file: 'kite_hangar_oversea.apk',
  },
  'Tws-Earphone-EK38': { label: 'EK38 earbuds', version: 'EK38220608V0', file: 'ek38.zip' },
  cooler_v2: {
    label: 'Chillvane Pro and Plus',
    version: 'CL20220110V0',
    file: 'chillvane_pro.bin',
  },
  VARNELKITE_COOLER_V3: {
    label: 'Chillvane 2Pro',
    version: 'CL30220415V1',
    file: 'chillvane_2pro.bin',
  },
  VARNELKITE_COOLER_V3_1: {
    label: 'Chillvane 2Pro, second revision',
    version: 'CL30220415V2',
    file: 'chillvane_2pro_v2.bin',
  },
  VARNELKITE_COOLER_V3_PRO: {
    label: 'Chillvane 3Pro',
    version: 'CL51230210V1',
    file: 'chillvane_3pro.bin',
  },
  VARNELKITE_COOLER_V4_PRO: {
    label: 'Chillvane 4Pro',
    version: 'CL60240312V0',
    file: 'chillvane_4pro.bin',
  },
  VARNELKITE_COOLER_MagsafeV2: {
    label: 'Gripfrost 3Pro',
    version: 'CL53230418V0',
    file: 'gripfrost_3pro.bin',
  },
  VARNELKITE_COOLER_MagsafeV4: {
    label: 'Gripfrost 4Pro',
    version: 'CL63240312V0',
    file: 'gripfrost_4pro.bin',
  },
};
const offers = { none: 'Up to date', offered: 'On offer', forced: 'On offer, forced' };

export type Service = keyof typeof services;
export type Condition = keyof typeof conditions;
export type Target = keyof typeof updates;
export type Switches = Record<Service, Condition> & Record<Target, keyof typeof offers>;

export const initialSwitches: Switches = {
  appInformation: 'works',
  gameSearch: 'works',
  signedConfiguration: 'works',
  configuration: 'works',
  content: 'works',
  soundList: 'works',
  documents: 'works',
  files: 'works',
  android_version_info: 'none',
  android_oversea_version_info: 'none',
  'Tws-Earphone-EK38': 'offered',
  cooler_v2: 'none',
  VARNELKITE_COOLER_V3: 'none',
  VARNELKITE_COOLER_V3_1: 'none',
  VARNELKITE_COOLER_V3_PRO: 'none',
  VARNELKITE_COOLER_V4_PRO: 'none',
  VARNELKITE_COOLER_MagsafeV2: 'none',
  VARNELKITE_COOLER_MagsafeV4: 'none',
};

/** The switches as the bench shows them. */
export function benchOf(switches: KeptRecord<Switches>): Accessory[] {
  const choice = (name: keyof Switches, label: string, options: Record<string, string>) => ({
    label,
    options,
    value: switches.value[name],
    set: (value: string) => switches.change({ [name]: value }),
  });
  return [
    {
      name: 'Services',
      rows: () =>
        Object.entries(services).map(([name, label]) => choice(name as Service, label, conditions)),
    },
    {
      name: 'Updates',
      rows: () =>
        Object.entries(updates).map(([name, { label }]) => choice(name as Target, label, offers)),
    },
  ];
}
