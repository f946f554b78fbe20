/*
 * Keeps what a tester has chosen for the simulated services and for updates. One record holds a
 * condition for each service beside a map of offers by update target. Code that reads or changes
 * these choices builds the record from the phone's text store, and what an update shows is worked
 * out from the map and the update's own flag.
 */
import { KeptRecord, type TextStore } from '../phone/storage';
import type { Update } from './publications';

/** How a service can behave. */
export type Condition =
  | 'works'
  | 'slow'
  | 'silent'
  | 'broken'
  | 'unannounced'
  | 'damaged'
  | 'mistyped'
  | 'incomplete'
  | 'patchy'
  | 'astray'
  | 'refuses'
  | 'created'
  | 'fails'
  | 'webPage'
  | 'away';
export type Offer = 'none' | 'offered' | 'forced';

/** How each service behaves, and what is on offer, by its target. */
const initialSwitches = {
  appInformation: 'works' as Condition,
  gameSearch: 'works' as Condition,
  signedConfiguration: 'works' as Condition,
  configuration: 'works' as Condition,
  content: 'works' as Condition,
  soundList: 'works' as Condition,
  documents: 'works' as Condition,
  files: 'works' as Condition,
  profiles: 'works' as Condition,
  offers: {} as Record<string, Offer>,
};
export type Switches = typeof initialSwitches;
export type Service = Exclude<keyof Switches, 'offers'>;

export const switchesOf = (texts: TextStore) =>
  new KeptRecord(texts, 'phone/services', initialSwitches);

/**
 * A stored choice wins over the update's own flag. With no entry, `isOffered: true` gives
 * 'offered' and a missing flag gives 'none'; a stored 'none' still hides an update that is offered
 * by itself.
 */
export const offerOf = ({ target, isOffered }: Update, { offers }: Switches): Offer =>
  offers[target] ?? (isOffered ? 'offered' : 'none');

export const appUpdates = [
  { target: 'android_version_info', version: '1.1.0', file: 'kite_hangar.apk' },
  { target: 'android_oversea_version_info', version: '1.1.0', file: 'kite_hangar_oversea.apk' },
] as const satisfies Update[];

/** The app that activates the gamepad without an adapter. */
export const assistant: Update = {
  target: 'wireless_activate',
  version: '1.0',
  file: 'wireless_assistant.apk',
  isOffered: true,
};
