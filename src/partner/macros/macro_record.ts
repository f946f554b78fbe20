import { crc16 } from '../../app/bluetooth/crc16';
import { highFirst } from '../../app/bluetooth/two_bytes';
import type { MacroEntry } from '../server/profile_entries';
import { rowsOf } from './macro_row';
import { stepForms, unitsOf } from './macro_steps';

/** What the pad has to know of a macro. */
export type PadMacro = Pick<
  MacroEntry,
  'inUse' | 'runKey' | 'isRepeat' | 'repeatTime' | 'macroJson'
>;

/** The keys that run macros: M1 to M4. */
export const runKeys = [23, 24, 25, 26];
const NO_KEY = 5;
/** Held, tapped, held to repeat, tapped to repeat. */
const modes = [0, 1, 2, 3];
const MAX_TIME = 32_000;

/**
 * What the pad is sent for a macro: its key's place, and the record that the pad keeps there. Fails for a
 * macro that no pad can run.
 */
export function macroRecord(macro: PadMacro, stepLength: keyof typeof stepForms) {
  const { inUse, runKey, isRepeat, repeatTime, macroJson } = macro;
  const { maxRows, steps, idle } = stepForms[stepLength];
  const place = runKeys.indexOf(runKey);
  const rows = inUse ? rowsOf(macroJson) : [];
  const isSound = place >= 0 && modes.includes(isRepeat) && repeatTime <= MAX_TIME;
  if (!isSound || rows.length > maxRows) throw new RangeError('No pad can run this macro');

  const start = inUse
    ? [place, runKey, isRepeat, ...highFirst(unitsOf(repeatTime))]
    : [0, NO_KEY, 0, 0, 0];
  const content = [0, ...start, ...(inUse ? steps(rows) : idle).flat()];
  const measured = [...highFirst(content.length + 4), ...content];
  return [place, ...highFirst(crc16(measured)), ...measured];
}
