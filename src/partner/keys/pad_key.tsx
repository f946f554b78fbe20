import { SvgImage } from '../../app/kit/image_util';
import { S } from '../../app/text/partner_s';
import { gamepadBleModel } from '../gamepad_ble_model';
import { gamePadKeyName, isSwitchModel, keyBoardKeyName } from '../pad/definitions';

/** What stands on a key of the pad, in the colour of the words around it. */
export function PadKey({ id }: { id: number }) {
  const kind = isSwitchModel(gamepadBleModel().curDevice) ? 'test' : 'pad';
  const pictures: Record<number, [name: string, spoken: string]> = {
    10: [`${kind}_select`, S.key_Select],
    11: [`${kind}_start`, S.key_Start],
    // Their own names are signs, which nobody can say.
    16: ['pad_up', keyBoardKeyName(82)],
    17: ['pad_down', keyBoardKeyName(81)],
    18: ['pad_left', keyBoardKeyName(80)],
    19: ['pad_right', keyBoardKeyName(79)],
  };
  const [name, spoken] = pictures[id] ?? [];
  if (!name) return <>{gamePadKeyName(id) ?? id}</>;
  return <SvgImage name={name} color="currentColor" size={20} alt={spoken} />;
}
