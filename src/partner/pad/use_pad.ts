import { useEffect, useState } from 'preact/hooks';
import { useModel } from '../../app/kit/change_notifier';
import { showErrorToast } from '../../app/kit/dialogs/toast';
import { useClose } from '../../app/kit/navigation/navigation';
import { S } from '../../app/text/partner_s';
import { gamepadBleModel } from '../gamepad_ble_model';
import { Pad } from './pad';

const noPad = new Pad();
noPad.close();

/**
 * The pad that the calling page was opened for. When that pad goes, it takes the page along; its home says
 * so. While it may still come back, the page stays.
 */
export function usePad() {
  const [pad] = useState(() => gamepadBleModel().pad ?? noPad);
  const { closed, isAway } = useModel(pad);
  const close = useClose();
  useEffect(() => {
    if (closed) close();
  }, [closed, close]);
  useEffect(() => {
    if (isAway) showErrorToast(S.timeoutConnectError);
  }, [isAway]);
  return pad;
}
