import { MethodChannel } from '../channel';

export type PreferenceValue = string | boolean | number | string[];

export type PreferenceMethods = {
  getAll(): Record<string, PreferenceValue>;
  set(entry: { key: string; value: PreferenceValue }): boolean;
  remove(key: string): boolean;
};

/** The phone's own preference store. Rooms read and write it through `SpUtil`. */
export const preferences = new MethodChannel<PreferenceMethods>('phone/preferences');
