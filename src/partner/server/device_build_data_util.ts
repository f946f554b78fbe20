import { StorageManager } from '../../app/kit/storage_manager';

/** The phone as the partner's services know it. */
export const DeviceBuildDataUtil = {
  get phoneModel() {
    return StorageManager.model;
  },
  get phoneVersion() {
    return StorageManager.display;
  },
  get appVersion() {
    return StorageManager.appVersion;
  },
  /** Empty when the phone keeps its id to itself. */
  get phoneUuid() {
    return StorageManager.deviceId;
  },
};
