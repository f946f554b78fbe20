import type { Pad } from '../pad/pad';
import { Command } from '../pad/pad_frames';
import { macroRecord, type PadMacro } from './macro_record';

/** Milliseconds that the pad needs for each packet. */
const REST = 4;

/**
 * Puts a macro on the pad for good, or takes it off. Fails when the pad can't run it or doesn't take it
 * at once.
 */
export async function applicationMacro(pad: Pad, macro: PadMacro) {
  const record = macroRecord(macro, pad.macrosItemLen);
  await pad.untilTaken(`macro ${macro.runKey}`, async () => {
    await pad.sendInPackets(Command.writeMacro, record, REST);
    await pad.writeDevice();
  });
}
