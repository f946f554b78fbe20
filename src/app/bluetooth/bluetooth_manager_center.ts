import { filter, finalize, retry, share, tap, timer } from 'rxjs';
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
let patience: ReturnType<typeof setTimeout> | undefined;
/** The number of the latest search. */
let latest = 0;
/** How often the phone has refused to search since it last did. */
let refusals = 0;
/** Searches anew after a refusal. */
let nextTry: ReturnType<typeof setTimeout> | undefined;
const restBehind = once(() =>
  system.lifecycleState.subscribe((state) => {
    isBehind = state === 'paused';
    const goesOn = rests && !isBehind;
    BluetoothManagerCenter.stayAwake();
    if (goesOn) void BluetoothManagerCenter.scan();
  }),
);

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
    filter((results) => results.length > 0),
    retry({
      // With the fault, the phone may have ended the search.
      delay: (_, failures) =>
        timer(restAfter(failures)).pipe(tap(() => BluetoothManagerCenter.goOn())),
      resetOnSuccess: true,
    }),
    finalize(() => {
      isAwaited = false;
      void BluetoothManagerCenter.stopScan();
    }),
    share(),
  ),
  /** Something else is awaited from now on, for which the phone searches behind another app, too. */
  stayAwake() {
    rests = false;
    clearTimeout(patience);
    if (!isBehind) return;
    patience = setTimeout(() => {
      rests = true;
      void BluetoothManagerCenter.stopScan();
    }, BEHIND_MS);
  },
  /**
   * Answers whether the phone searches, or will when the user returns, or needn't any more. `names`
   * are those that the user looks for.
   */
  async scan(names?: string[]) {
    restBehind();
    clearTimeout(nextTry);
    if (rests || !isAwaited) return true;
    const search = ++latest;
    const isOn = await attempt('Start', () => bluetoothLe.startScan(names));
    refusals = isOn ? 0 : refusals + 1;
    // A user who looks for names is told, and leaves; others may still wait.
    if (!isOn && search === latest)
      nextTry = setTimeout(BluetoothManagerCenter.goOn, restAfter(refusals));
    return isOn;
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
   * Searches anew if somebody is still awaited: the phone may have ended the search, or have let the
   * user choose and heard nobody else since.
   */
  goOn() {
    if (isAwaited) void BluetoothManagerCenter.reScan();
  },
};
