import { type PreferenceValue, preferences } from '../../plugins/phone/preferences';
import { Log } from './log';

let values: Map<string, PreferenceValue> | undefined;
let opening: Promise<void> | undefined;

const open = async () => {
  values = new Map(Object.entries(await preferences.invoke('getAll')));
};

/** The stored value when it is of the default's kind, else the default. */
function get<T extends PreferenceValue>(key: string, defValue: T): T {
  const value = values?.get(key);
  const fits = typeof value === typeof defValue && Array.isArray(value) === Array.isArray(defValue);
  return fits ? (value as T) : defValue;
}

/** Whether the phone has kept a change. Callers need not wait: a failure is false and logged. */
const kept = (writing: Promise<boolean>) =>
  writing.catch((error) => {
    Log.i('SpUtil', error);
    return false;
  });

/** The new value is visible at once, before the phone has kept it. */
async function put(key: string, value: PreferenceValue) {
  if (!values) await SpUtil.getInstance().catch(() => {});
  if (!values) return undefined;
  values.set(key, value);
  return kept(preferences.invoke('set', { key, value }));
}

let changing: Promise<unknown> = Promise.resolve();

/** The app's preferences. Until `getInstance` is through, everything reads as its default. */
export const SpUtil = {
  getInstance() {
    opening ??= open().catch((error) => {
      opening = undefined;
      throw error;
    });
    return opening;
  },
  /** Reads everything anew, after someone else has written it. */
  refresh: open,
  getString: (key: string, defValue = '') => get(key, defValue),
  getBool: (key: string, defValue = false) => get(key, defValue),
  getInt: (key: string, defValue = 0) => get(key, defValue),
  getStringList: (key: string, defValue: string[]) => get(key, defValue),
  putString: (key: string, value: string) => put(key, value),
  putBool: (key: string, value: boolean) => put(key, value),
  putInt: (key: string, value: number) => put(key, value),
  putStringList: (key: string, value: string[]) => put(key, value),
  /** Makes another text of the one that is stored by then: another tab may have changed it. */
  changeString(key: string, change: (text: string) => string) {
    const show = () => values?.set(key, change(get(key, '')));
    const isShown = show();
    changing = changing.then(async () => {
      if (!isShown) await SpUtil.getInstance().then(show, () => {});
      // What can't be read must not be written over.
      if (!values) return;
      const stored = await preferences.invoke('getAll').catch(() => undefined);
      const value = stored ? change(`${stored[key] ?? ''}`) : get(key, '');
      await kept(preferences.invoke('set', { key, value }));
    });
  },
  async remove(key: string) {
    if (!values) return undefined;
    values.delete(key);
    return kept(preferences.invoke('remove', key));
  },
};
