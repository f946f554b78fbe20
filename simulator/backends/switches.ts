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
