import { files } from '../../plugins/phone/files';
import { ChangeNotifier } from '../kit/change_notifier';
import { Log } from '../kit/log';
import { StorageManager } from '../kit/storage_manager';
import type { MessageKey } from '../text/s';
import { HttpUtils } from '../web/http_utils';
import type { OfferedModel } from './device_texts';

/** An accessory that takes its firmware from the app. */
export interface UpdatableAccessory extends OfferedModel {
  isConnected: boolean;
  /** Where the firmware on offer lies. */
  firmwareUrl: string;
  /** In bytes. */
  firmwareSize: number;
  /** The name that the file has on the phone. */
  firmwareFile: string;
  /**
   * Answers whether the accessory has taken the file; nothing when it has got the file and hasn't
   * come back. Always ends.
   */
  startOta(path: string, onProgress: (percent: number) => void): Promise<boolean | undefined>;
}

export const isUpdatable = (model: unknown): model is UpdatableAccessory =>
  typeof (model as UpdatableAccessory).startOta === 'function';

const failed = (error: unknown) => {
  Log.i('FirmwareInstallation', error);
  return false;
};

/** Brings the firmware on offer from its server into the accessory. */
export class FirmwareInstallation extends ChangeNotifier {
  status: MessageKey = 'preparing';
  /** Of the current step, in percent. */
  progress = 0;

  constructor(private readonly accessory: UpdatableAccessory) {
    super();
  }

  async run() {
    const folder = `${StorageManager.applicationDocumentsDirectory}/firmwares`;
    const path = `${folder}/${this.accessory.firmwareFile}`;
    const isTaken = await this.bring(path).catch(failed);
    if (isTaken) this.show({ status: 'updateSuccessed', progress: 100 });
    else this.show({ status: isTaken === undefined ? 'updateUnknown' : 'updateFailed' });
    await files.delete(path).catch(failed);
  }

  private show(change: Partial<Pick<FirmwareInstallation, 'status' | 'progress'>>) {
    Object.assign(this, change);
    this.notifyListeners();
  }

  /** Answers whether the accessory has it. */
  private async bring(path: string) {
    const { firmwareUrl, firmwareSize } = this.accessory;
    const isComplete = await HttpUtils.downloadFirmware(firmwareUrl, path, (received, total) => {
      const progress = total > 0 ? Math.trunc((received * 100) / total) : this.progress;
      this.show({ status: 'downloading', progress });
    });
    const length = isComplete ? await files.length(path) : -1;
    Log.i('tag', `file: ${path} , ${isComplete} , ${length} , ${firmwareSize}`);
    // Another accessory of its kind may have come meanwhile, with an offer of its own.
    if (length !== firmwareSize || this.accessory.firmwareUrl !== firmwareUrl) return false;
    this.show({ status: 'otaInstall3', progress: 0 });
    return this.accessory.startOta(path, (progress) =>
      this.show({ status: 'otaInstall4', progress }),
    );
  }
}
