/*
 * Builds the rows that set how each simulated service behaves and which updates are on offer. Both
 * builders make the record of switches from the phone's text store, read its present value into
 * the rows and write a choice back through `change`. Accessories use `offerRow` for their own
 * updates, so these share the map of offers with the app's.
 */
import type { Update } from '../backends/publications';
import {
  appUpdates,
  type Condition,
  type Offer,
  offerOf,
  type Service,
  switchesOf,
} from '../backends/switches';
import type { TextStore } from '../phone/storage';
import type { BenchRow } from './bench_row';

/**
 * The record type demands a name for every service, so a new one in the switches doesn't compile
 * until it is named here. The order here is the order of the rows.
 */
const services: Record<Service, string> = {
  appInformation: 'App information',
  gameSearch: 'Game search',
  signedConfiguration: 'Update checks',
  configuration: 'Update checks, older',
  content: 'News',
  soundList: 'Voice packs',
  documents: 'Documents',
  files: 'Files',
  profiles: 'Partner profiles',
};

const conditions: Record<Condition, string> = {
  works: 'Works',
  slow: 'Takes 5 s',
  silent: 'Falls silent',
  broken: 'Breaks off',
  unannounced: 'Tells no length',
  damaged: 'Damages data',
  mistyped: 'Wrong types',
  incomplete: 'Missing fields',
  patchy: 'Empty first rows',
  astray: 'Files named ".."',
  refuses: 'Refuses the app',
  created: 'Status 201',
  fails: 'Status 500',
  webPage: 'Web page instead',
  away: 'Out of reach',
};

const offers: Record<Offer, string> = {
  none: 'Up to date',
  offered: 'On offer',
  forced: 'On offer, forced',
};

/** Whether an update is on offer. */
export function offerRow(texts: TextStore, update: Update, label: string): BenchRow {
  const switches = switchesOf(texts);
  return {
    label,
    options: offers,
    value: offerOf(update, switches.value),
    // Copies the offers as they are when the choice is made and replaces one target, because
    // `offers` is handed over whole. Without the copy, choices for other targets would be missing
    // from it.
    set: (offer: string) =>
      switches.change({ offers: { ...switches.value.offers, [update.target]: offer as Offer } }),
  };
}

/** How the brand's services behave. */
export function serviceRows(texts: TextStore): BenchRow[] {
  const switches = switchesOf(texts);
  // Taken by position, so the order in `appUpdates` must stay home first, overseas second.
  const [home, oversea] = appUpdates;
  return [
    ...Object.entries(services).map(([name, label]) => ({
      label,
      options: conditions,
      value: switches.value[name as Service],
      set: (condition: string) => switches.change({ [name]: condition }),
    })),
    offerRow(texts, home, 'Update of the app'),
    offerRow(texts, oversea, 'Update, overseas'),
  ];
}
