import { EMPTY, filter, finalize, merge, retry, Subject, share, switchMap, tap, timer } from 'rxjs';
import { bluetoothLe } from '../../plugins/bluetooth_le/bluetooth_le';
import { system } from '../../plugins/phone/system';
import { Log } from '../kit/log';
import { once } from '../kit/once';
import { restAfter } from '../kit/patience';
import { CacheDeviceManager } from './cache_device_manager';

const attempt = async (step: string, run: () => Promise<void>) => {
  try {
    await run();
    return true;
  } catch (error) {
    Log.i('BluetoothManagerCenter', `${step} Scan Error: ${error}`);
    return false;
  }
};

/** How long the phone searches behind another app: long enough for what drops in a game. */
const BEHIND_MS = 300_000;

let isBehind = false;
/** Somebody listens to the search. */
let isAwaited = false;
let rests = false;
let restart: Promise<boolean> | undefined;
/** The names that the user looks for with it. */
let asked: string[] | undefined;
const starts = new Subject<void>();
const restBehind = once(() => {
  const turns = system.lifecycle.pipe(
    tap((state) => {
      isBehind = state === 'paused';
      if (!isBehind && isAwaited && rests) void BluetoothManagerCenter.scan();
    }),
  );
  return merge(turns, starts)
    .pipe(switchMap(() => (isBehind ? timer(BEHIND_MS) : EMPTY)))
    .subscribe(() => {
      rests = true;
      void BluetoothManagerCenter.stopScan();
    });
});

/** The one scan for all low-energy accessories. Each listener picks out its own. */
export const BluetoothManagerCenter = {
  cacheDeviceManager: CacheDeviceManager,
  /**
   * All that the running scan has heard so far, whenever something is heard. Whoever has found its
   * own leaves; the scan ends with the last listener.
   */
  plumageBlueScanStream: bluetoothLe.scanResults.pipe(
    tap({
      subscribe: () => {
        isAwaited = true;
      },
      error: (error) => Log.i('BluetoothManagerCenter', error),
    }),
    retry({ delay: (_, failures) => timer(restAfter(failures)), resetOnSuccess: true }),
    filter((results) => results.length > 0),
    finalize(() => {
      isAwaited = false;
      void BluetoothManagerCenter.stopScan();
    }),
    share(),
  ),
  /** Answers whether the phone searches. `names` are those that the user looks for. */
  scan(names?: string[]) {
    restBehind();
    rests = false;
    starts.next();
    return attempt('Start', () => bluetoothLe.startScan(names));
  },
  stopScan: () => attempt('Stop', bluetoothLe.stopScan),
  /**
   * Begins a fresh list of results, one for all who want it in the same moment. Answers whether the
   * phone searches.
   */
  reScan(names?: string[]) {
    asked ??= names;
    restart ??= BluetoothManagerCenter.stopScan().then(() => {
      const wanted = asked;
      restart = undefined;
      asked = undefined;
      return BluetoothManagerCenter.scan(wanted);
    });
    return restart;
  },
  /**
   * After a search for the user: a phone that let the user choose has heard nobody else since, but
   * others may still be awaited.
   */
  goOn() {
    if (isAwaited) void BluetoothManagerCenter.reScan();
  },
};
