import { defer, firstValueFrom, ignoreElements, merge } from 'rxjs';
import { BlePlugin, OtaCode } from '../../../plugins/bluetooth_le/ble_plugin';
import { endsOf } from '../../update/ends_of';

function read(code: number) {
  if (code === OtaCode.Started) return undefined;
  if (code === OtaCode.Succeeded) return true;
  return code !== OtaCode.Cancelled && code !== OtaCode.Failed && code;
}

/** Starts an update and answers whether the earbuds have taken it. */
export const followLowEnergyUpdate = (
  start: () => Promise<void>,
  onProgress: (percent: number) => void,
) =>
  firstValueFrom(
    endsOf(
      merge(BlePlugin.otaCallbackStream, defer(start).pipe(ignoreElements())),
      read,
      onProgress,
    ),
  );
