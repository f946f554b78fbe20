import { DeviceIdPlugin } from '../../../plugins/device_id_plugin/device_id_plugin';
import { FloatingWindow } from '../../../plugins/floating_window/floating_window';
import { FloatingWindowGamePad } from '../../../plugins/floating_window/floating_window_game_pad';
import { gearApp } from '../../../plugins/gear_app/gear_app';
import { deviceInfo } from '../../../plugins/phone/device_info';
import { files } from '../../../plugins/phone/files';
import { type Permission, permissions } from '../../../plugins/phone/permissions';
import { system } from '../../../plugins/phone/system';
import { loadLocale } from '../../kit/locale';
import { Log } from '../../kit/log';
import { restAfter } from '../../kit/patience';
import { pause } from '../../kit/pause';
import { SpUtil } from '../../kit/sp_util';
import { StorageManager } from '../../kit/storage_manager';
import { DeviceUtil } from './device_util';
import { KeyValueStore } from './key_value_store';

const WAIT_MS = 1000;

/** The step's value, or nothing when it fails: whatever a phone refuses, the interface starts. */
async function attempt<T>(step: string, run: () => Promise<T>) {
  try {
    return await run();
  } catch (error) {
    Log.i('startUp', `${step}: ${error}`);
    return undefined;
  }
}

/** In the order in which the user is asked, with what the log calls the answers. */
const asked: [Permission, name: string][] = [
  ['storage', 'checkPermissions, isStorageGranted'],
  ['locationWhenInUse', 'checkBlePermissions, isLocationGranted'],
  ['bluetooth', 'checkBlePermissions, isBleGranted'],
  ['bluetoothScan', 'checkBlePermissions, isBleScanGranted'],
  ['bluetoothConnect', 'checkBlePermissions, isBleConnectGranted'],
  ['bluetoothAdvertise', 'checkBlePermissions, isBleAdvertiseGranted'],
];
const needed: Permission[] = [
  'locationWhenInUse',
  'bluetoothScan',
  'bluetoothConnect',
  'bluetoothAdvertise',
];

/** Asks for the permissions one after another; answers whether the app has those it needs. */
export async function requestBlePermissions() {
  const granted = new Set<Permission>();
  for (const [permission, name] of asked) {
    const status = await attempt(permission, () => permissions.request(permission));
    Log.i('startUp', `${name}=${status}`);
    if (status === 'granted') granted.add(permission);
  }
  return needed.every((permission) => granted.has(permission));
}

/** Whether the phone asks no more for a permission that the app needs; only its settings can help. */
export async function areRefusedForGood() {
  return (await Promise.all(needed.map(permissions.status))).includes('permanentlyDenied');
}

/** Fills `StorageManager` and opens the stores. */
async function initStorage() {
  StorageManager.deviceId = (await attempt('device id', DeviceIdPlugin.getDeviceID)) ?? '';
  StorageManager.appFlavor = (await attempt('flavour', gearApp.getAppFlavor)) ?? '';
  void attempt('overlay flavour', () => FloatingWindow.setProductFlavor(StorageManager.appFlavor));

  const documents = (await attempt('documents folder', files.documentsDirectory)) ?? '';
  StorageManager.applicationDocumentsDirectory = documents;
  const localStorage = new KeyValueStore(`${documents}/VkGearhold`);
  await attempt('key-value store', () => localStorage.open());
  DeviceUtil.keepIn(localStorage);
  // Tried again, as the user would else be asked for consent anew, and known accessories stay away.
  const openLater = () => pause(restAfter(1)).then(SpUtil.getInstance);
  await attempt('preferences', () => SpUtil.getInstance().catch(openLater));

  const app = await attempt('package information', deviceInfo.packageInfo);
  StorageManager.appVersion = app?.version ?? '';
  StorageManager.buildNumber = app?.buildNumber ?? '';
  const phone = await attempt('device information', deviceInfo.androidDeviceInfo);
  StorageManager.manufacturer = phone?.manufacturer ?? '';
  StorageManager.release = phone?.release ?? '';
  StorageManager.model = phone?.model ?? '';
  StorageManager.codename = phone?.codename ?? '';
  StorageManager.display = phone?.display ?? '';
  Log.i('startUp', `androidDeviceInfo.model : ${StorageManager.model}`);

  if (StorageManager.manufacturer !== 'varnelkite') {
    void attempt('overlay file', () => FloatingWindowGamePad.pushFile());
    void attempt('switch-app service', FloatingWindowGamePad.startSwitchAppService);
  }
}

/** Counts the starts that consent had preceded, up to two. */
function initFirstLaunchFlag() {
  const starts = SpUtil.getInt('flag_first_launch');
  if (starts === 0 || starts === 1) void SpUtil.putInt('flag_first_launch', starts + 1);
}

/** Gives the phone a second to settle its links; without a network there is nothing to wait for. */
async function startWaitTime() {
  const log = (event: string) => Log.d('startWaitTime', `${event}: ${Date.now()}`);
  log('start startWaitTime');
  if (await attempt('connectivity', DeviceUtil.isNetworkConnect)) {
    await pause(WAIT_MS);
    log(' time out showSplash false');
  } else {
    log(' network not connect');
  }
  log('end startWaitTime');
}

/** All that comes before the interface. Answers whether the app has the permissions it needs. */
export async function startUp() {
  const permitted = await requestBlePermissions();
  await initStorage();
  await attempt('languages', async () => loadLocale(await system.languages()));
  await attempt('status bar', () => system.setSystemBars('transparent'));

  const consented = SpUtil.getBool('agree_privacy_policy');
  if (consented) {
    DeviceUtil.setDeviceIdLocal(StorageManager.deviceId);
    initFirstLaunchFlag();
  }
  if (SpUtil.getString('user_info') || SpUtil.getString('app_token')) {
    void SpUtil.remove('user_info');
    void SpUtil.remove('app_token');
  }
  if (consented) await startWaitTime();
  return permitted;
}
