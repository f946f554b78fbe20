import { filter, finalize, retry, share, tap } from 'rxjs';
import { bluetoothLe } from '../../plugins/bluetooth_le/bluetooth_le';
import { Log } from '../kit/log';
import { CacheDeviceManager } from './cache_device_manager';

const attempt = async (step: string, run: () => Promise<void>) => {
  try {
    await run();
  } catch (error) {
    Log.i('BluetoothManagerCenter', `${step} Scan Error: ${error}`);
  }
};

const RETRY_MS = 1000;

/** The one scan for all low-energy accessories. Each listener picks out its own. */
export const BluetoothManagerCenter = {
  cacheDeviceManager: CacheDeviceManager,
  /**
   * All that the running scan has heard so far, whenever something is heard. Whoever has found its
   * own leaves; the scan ends with the last listener.
   */
  plumageBlueScanStream: bluetoothLe.scanResults.pipe(
    tap({ error: (error) => Log.i('BluetoothManagerCenter', error) }),
    retry({ delay: RETRY_MS }),
    filter((results) => results.length > 0),
    finalize(() => void BluetoothManagerCenter.stopScan()),
    share(),
  ),
  scan: () => attempt('Start', bluetoothLe.startScan),
  stopScan: () => attempt('Stop', bluetoothLe.stopScan),
  /** Begins a fresh list of results. */
  async reScan() {
    await BluetoothManagerCenter.stopScan();
    void BluetoothManagerCenter.scan();
  },
};
