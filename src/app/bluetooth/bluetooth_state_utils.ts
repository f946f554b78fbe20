import { filter, ignoreElements, map, merge, share, tap } from 'rxjs';
import { type AdapterState, bluetoothLe } from '../../plugins/bluetooth_le/bluetooth_le';
import { Log } from '../kit/log';

const log = <T>(name: string) =>
  tap<T>((value) => Log.i('BluetoothStateUtils', `${name} ${value}`));

/** What each state says about the use of Bluetooth; the others leave open what was. */
const usable: { [State in AdapterState]?: boolean } = { on: true, unknown: true, off: false };

const scanningStream = bluetoothLe.scanning.pipe(log('scanning'), share());
const usableStream = bluetoothLe.adapterState.pipe(
  log('adapter'),
  map((state) => usable[state]),
  filter((enable) => enable !== undefined),
);

/** The adapter watch. */
export const BluetoothStateUtils = {
  /** Follows the adapter while anyone listens to the stream; the device models always do. */
  bleEnable: false,
  bleEnableStream: merge(usableStream, scanningStream.pipe(ignoreElements())).pipe(
    tap((enable) => {
      BluetoothStateUtils.bleEnable = enable;
    }),
    share(),
  ),
  scanningStream,
  /** Set while the light page of a cooler is shown: the cooler's model then doesn't notify. */
  coolerLightShow: false,
};
