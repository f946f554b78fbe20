import { useModel } from '../../app/kit/change_notifier';
import { ManualPage } from '../../app/kit/documents/manual_page';
import { appLocale } from '../../app/kit/locale';
import { S } from '../../app/text/partner_s';
import { gamepadBleModel } from '../gamepad_ble_model';
import { PadPage } from '../kit/pad_page';
import { manualOf } from './manuals';

/** The printed manual of the pad, as long as there is one in the user's language. */
export default function PrismoInstructions() {
  const { name } = useModel(appLocale);
  const address = manualOf(gamepadBleModel().curDevice, name);
  const title = S.prismo_instructions;
  if (!address) return <PadPage title={title}>{null}</PadPage>;
  return <ManualPage address={address} title={title} />;
}
