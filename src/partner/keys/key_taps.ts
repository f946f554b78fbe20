import { Log } from '../../app/kit/log';
import {
  gamePadKeyList,
  type KeyRemapT,
  keyboardKeyList,
  MODIFIERS,
  NO_KEY,
  unmapped,
} from '../record/key_remap_t';

/** Of each, one at a time can be held: a stick and each axis of the arrows point one way. */
const directions = [
  [38, 39, 40, 41, 46, 47, 48, 49],
  [34, 35, 36, 37, 42, 43, 44, 45],
  [16, 17],
  [18, 19],
];

/** Whether one of these keys keeps another one from being held with them. */
export const isBlocked = (held: number[], key: number) =>
  !held.includes(key) &&
  directions.some((ways) => ways.includes(key) && ways.some((way) => held.includes(way)));

/** As many as a macro's step presses. */
const MOST = 4;

export function tapStepKey(held: number[], key: number) {
  if (held.includes(key)) return held.filter((other) => other !== key);
  return held.length < MOST ? [...held, key] : held;
}

/** Empties the place of a key, or puts it into the first free one, if there is any. */
function toggle(places: readonly number[], key: number, none: number) {
  const place = places.indexOf(places.includes(key) ? key : none);
  return places.map((held, index) => (index !== place ? held : held === key ? none : key));
}

/** What a key does after one of the pad's keys was tapped for it. A key that is only itself has no mapping. */
export function tapPadKey(entry: KeyRemapT, key: number, ownKey: number): KeyRemapT {
  const places = gamePadKeyList(entry).length ? entry.mapBuf : [NO_KEY, NO_KEY, NO_KEY];
  const mapping = { mapType: 1, mapBuf: toggle(places, key, NO_KEY) };
  const [first = ownKey, ...others] = gamePadKeyList(mapping);
  return first === ownKey && !others.length ? unmapped : mapping;
}

/** What a key does after one of a keyboard's was tapped for it: one modifier and two others at most. */
export function tapKeyboardKey(entry: KeyRemapT, code: number): KeyRemapT {
  const [modifier = 0, ...keys] = keyboardKeyList(entry).length ? entry.mapBuf : [0, 0, 0];
  const mapBuf =
    code > MODIFIERS
      ? [...toggle([modifier], code - MODIFIERS, 0), ...keys]
      : [modifier, ...toggle(keys, code, 0)];
  const mapping = mapBuf.some(Boolean) ? { mapType: 2, mapBuf } : unmapped;
  Log.d('KeyboardMappingAlert', `${[mapping.mapType, ...mapping.mapBuf]}`);
  return mapping;
}
