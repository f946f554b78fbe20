import { useEffect } from 'preact/hooks';
import { checkEarbudsUpdate } from '../check_earbuds_update';
import type { BaseDeviceBean, EarbudsModel } from '../earbuds_model';

const DELAY = 2000;

/** What earbuds report that can't name their firmware; there is nothing to update then. */
export const NO_VERSION = '-';

/** Looks once for new firmware when the calling page, which shows it, has been open for a moment. */
export function useFirmwareCheck(model: EarbudsModel<BaseDeviceBean>) {
  useEffect(() => {
    const timer = setTimeout(() => {
      const { isConnected, connectedDevice, deviceBean } = model;
      if (!isConnected || !connectedDevice || deviceBean.version === NO_VERSION) return;
      void checkEarbudsUpdate(model, { quiet: true, reminds: false });
    }, DELAY);
    return () => clearTimeout(timer);
  }, [model]);
}
