import type { Pad } from '../pad/pad';
import { Command } from '../pad/pad_frames';
import { macroRecord, type PadMacro } from './macro_record';

/** Milliseconds that the pad needs for each packet. */
const REST = 4;

/** Puts a macro on the pad for good, or takes it off. Fails when the pad isn't reached or can't run it. */
export async function applicationMacro(pad: Pad, macro: PadMacro) {
  const record = macroRecord(macro, pad.macrosItemLen);
  await pad.alone(() => pad.sendInPackets(Command.writeMacro, record, REST));
  await pad.writeDevice();
}
