import type { VNode } from 'preact';
import { showSheet } from '../navigation/navigation';

export const ConnectDialogUtil = {
  /**
   * Shows a connect view, which closes itself with "true" once the device is connected, with
   * "false" when the user gives up and with "timeout" when no device answered; then the other
   * card follows. The answer is "true", "close", or empty for every other end.
   */
  async showConnectBottomDialog(view: VNode, timeoutCard?: VNode) {
    const result = await showSheet<string>(view, { isQuestion: false }).closed;
    if (result === 'timeout' && timeoutCard) showSheet(timeoutCard);
    if (result === 'true') return 'true';
    return result === 'false' ? 'close' : '';
  },
};
