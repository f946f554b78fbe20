import { ManualPage } from '../../kit/documents/manual_page';
import { settings } from '../../settings';
import { S } from '../../text/s';

const address = `${settings.manualHost}/Support/%E8%AF%B4%E6%98%8E%E4%B9%A6/ek44_instruction.pdf`;

/** The printed manual of the EK44 earbuds, the same in every language. */
export default function Ek44InstructionManualPage() {
  return <ManualPage address={address} title={S.operation_instructions} />;
}
