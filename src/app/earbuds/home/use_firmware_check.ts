import { useEffect } from 'preact/hooks';
import type { BluetoothDeviceBean } from '../../bluetooth/bluetooth_device_bean';
import { Log } from '../../kit/log';
import type { PeripheralState } from '../peripheral_state';

interface Updatable {
  state: PeripheralState;
  connectedDevice?: BluetoothDeviceBean;
  checkFirmware(): Promise<void>;
}

const DELAY = 2000;

/** Asks once for new firmware when the calling page has been open for a moment. */
export function useFirmwareCheck(model: Updatable) {
  useEffect(() => {
    const timer = setTimeout(() => {
      if (model.state !== 'CONNECTED' || !model.connectedDevice) return;
      model.checkFirmware().catch((error) => Log.i('useFirmwareCheck', error));
    }, DELAY);
    return () => clearTimeout(timer);
  }, [model]);
}
