import { Log } from '../kit/log';
import { SpUtil } from '../kit/sp_util';

const KEY = 'devices';

/** The devices that were connected before, and so may be connected again without a question. */
export const CacheDeviceManager = {
  addDevice: (name: string, id: string) => change(name, (ids) => [...new Set(ids).add(id)]),

  /** For a device that the user has disconnected, and so doesn't want back by itself. */
  removeDevice: (name: string, id: string) =>
    change(name, (ids) => ids.filter((known) => known !== id)),

  /** Whether any device is remembered whose name contains one of these. */
  knowsAny: (names: string[]) =>
    [...read()].some(
      ([known, ids]) => ids.length > 0 && names.some((name) => known.includes(name)),
    ),

  isKnown: (name: string, id: string) => read().get(name)?.includes(id) ?? false,
};

/** The ids under each advertised name. */
function read(text = SpUtil.getString(KEY)) {
  const devices = new Map<string, string[]>();
  try {
    for (const [name, ids] of Object.entries(JSON.parse(text || '{}')))
      if (Array.isArray(ids)) devices.set(name, ids);
  } catch (error) {
    Log.i('CacheDeviceManager', error);
  }
  return devices;
}

const change = (name: string, make: (ids: string[]) => string[]) =>
  SpUtil.changeString(KEY, (text) => {
    const devices = read(text);
    return JSON.stringify(Object.fromEntries(devices.set(name, make(devices.get(name) ?? []))));
  });
