/*
 * Turns the settings of a pad into rows for the bench. The held and the kept settings are
 * described in the same way, and a row whose two texts differ shows both, such as a red light with
 * "kept: as it came".
 */
import type { BenchRow } from '../../panel/bench_row';
import {
  describeKeys,
  describeLight,
  describeMacro,
  describeMotion,
  describeRecord,
  describeSticks,
  describeTriggers,
  describeVibration,
} from './describe';
import type { PadSettings } from './partner_pad';

const rates = ['1000 Hz', '500 Hz', '250 Hz'];

const describe = ({ rate, record, macros, lights }: PadSettings, protocol: number) => ({
  'Report rate': rates[rate] ?? `${rate}`,
  Record: describeRecord(record),
  Motion: describeMotion(record),
  Sticks: describeSticks(record),
  Triggers: describeTriggers(record),
  Keys: describeKeys(record),
  Vibration: describeVibration(record, protocol),
  ...Object.fromEntries(
    [0, 1, 2, 3].map((slot) => [`Macro of M${slot + 1}`, describeMacro(macros[slot], protocol)]),
  ),
  'Left light': describeLight(lights[1]),
  'Right light': describeLight(lights[2]),
});

/** What a pad works with, and what of that would be lost with its power. */
export function settingRows(held: PadSettings, kept: PadSettings, protocol: number): BenchRow[] {
  // Both sides use the same protocol, so a difference comes from the settings alone. Texts are
  // compared, not bytes: settings that read alike show no difference.
  const later: Record<string, string> = describe(kept, protocol);
  return Object.entries(describe(held, protocol)).map(([label, value]) => ({
    label,
    value: value === later[label] ? value : `${value}; kept: ${later[label]}`,
  }));
}
