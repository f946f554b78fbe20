import { settings } from '../../settings';
import { InstructionManualPage } from '../manual/instruction_manual_page';

const address = `${settings.manualHost}/Support/%E8%AF%B4%E6%98%8E%E4%B9%A6/ek44_instruction.pdf`;

/** The printed manual of the EK44 earbuds, the same in every language. */
export default function Ek44InstructionManualPage() {
  return <InstructionManualPage address={address} />;
}
