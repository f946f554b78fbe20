import type { ReactNode } from 'react';
import { showSheet } from '../shell/navigation';

export const ConnectDialogUtil = {
  /**
   * Shows a connect view, which closes itself with "true" when the device is connected and with
   * "false" when the user gives up. The answer is "true", "close", or empty when it was dismissed.
   */
  async showConnectBottomDialog(view: ReactNode) {
    const result = await showSheet<string>(view).closed;
    if (result === 'true') return 'true';
    return result === 'false' ? 'close' : '';
  },
};
