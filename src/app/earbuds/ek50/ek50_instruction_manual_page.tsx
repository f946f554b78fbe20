import { useRef } from 'preact/hooks';
import { useModel } from '../../kit/change_notifier';
import { ManualPage } from '../../kit/documents/manual_page';
import { appLocale } from '../../kit/locale';
import { settings } from '../../settings';
import { S } from '../../text/s';

const chinese = `${settings.manualHost}/Support/APP/%E8%AF%B4%E6%98%8E%E4%B9%A6/EK50%E8%AF%B4%E6%98%8E%E4%B9%A6_%E7%94%B5%E5%AD%90%E7%89%88.pdf`;
const overseas = `${settings.overseasManualHost}/Instructions/EK50_OVERSEA_V3.pdf`;

/** The printed manual of the EK50 earbuds, Chinese or English. Once it was English it stays so. */
export default function Ek50InstructionManualPage() {
  const { name } = useModel(appLocale);
  const address = useRef(chinese);
  if (name !== 'zh_CN') address.current = overseas;
  return <ManualPage address={address.current} title={S.operation_instructions} />;
}
