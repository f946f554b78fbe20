import { useEffect } from 'preact/hooks';
import type { BluetoothDeviceBean } from '../../bluetooth/bluetooth_device_bean';
import { Log } from '../../kit/log';
import type { PeripheralState } from '../peripheral_state';

interface Updatable {
  state: PeripheralState;
  connectedDevice?: BluetoothDeviceBean;
  deviceBean: { version: string };
  checkFirmware(): Promise<void>;
}

const DELAY = 2000;

/** What earbuds report that can't name their firmware; there is nothing to update then. */
export const NO_VERSION = '-';

/** Asks once for new firmware when the calling page has been open for a moment. */
export function useFirmwareCheck(model: Updatable) {
  useEffect(() => {
    const timer = setTimeout(() => {
      const { state, connectedDevice, deviceBean } = model;
      if (state !== 'CONNECTED' || !connectedDevice || deviceBean.version === NO_VERSION) return;
      model.checkFirmware().catch((error) => Log.i('useFirmwareCheck', error));
    }, DELAY);
    return () => clearTimeout(timer);
  }, [model]);
}
