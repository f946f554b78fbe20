import { md5 } from '@noble/hashes/legacy.js';
import { bytesToHex } from '@noble/hashes/utils.js';
import { unzipSync } from 'fflate';
import { filter, firstValueFrom, tap, timeout } from 'rxjs';
import { files } from '../../../plugins/phone/files';
import { plumageAiroha } from '../../../plugins/plumage_airoha/plumage_airoha';
import { ChangeNotifier } from '../../kit/change_notifier';
import { showErrorToast } from '../../kit/dialogs/toast';
import { Log } from '../../kit/log';
import { StorageManager } from '../../kit/storage_manager';
import { type MessageKey, S } from '../../text/s';
import { HttpUtils } from '../../web/http_utils';
import type { SoundBean } from '../../web/tws_repository';
import type { TwsEarphoneModel } from '../ek38/tws_earphone_model';

/** How long earbuds may say nothing while they take a pack. */
const LONGEST_SILENCE = 120_000;

const failed = (error: unknown): undefined => {
  Log.i('VoicePackInstallation', error);
};

/** Brings a voice pack from its server into the earbuds. */
export class VoicePackInstallation extends ChangeNotifier {
  title: MessageKey = 'downloading';
  content?: MessageKey;
  /** Of the current step, in percent. */
  progress = 0;

  constructor(
    private readonly pack: SoundBean,
    private readonly model: TwsEarphoneModel,
  ) {
    super();
  }

  /** Answers whether the earbuds have taken the pack. Tells the user what went wrong. */
  async run() {
    const refuse = (reason: MessageKey) => {
      showErrorToast(S[reason]);
      return false;
    };
    const documents = StorageManager.applicationDocumentsDirectory;
    if (!documents) return refuse('firmware_create_failed');
    const folder = `${documents}/firmwares`;
    const archive = await this.download(folder).catch(failed);
    if (!archive) return refuse('firmware_download_failed');
    const images = await unpack(archive, folder).catch(failed);
    if (!images) return refuse('firmware_decode_failed');

    this.show({ title: 'firmware_transfer', progress: 0 });
    const { state, connectedDevice } = this.model;
    if (state !== 'CONNECTED' || !connectedDevice) return refuse('notConnected');
    return this.transfer(connectedDevice.address, images);
  }

  private show(change: Partial<Pick<VoicePackInstallation, 'title' | 'content' | 'progress'>>) {
    Object.assign(this, change);
    this.notifyListeners();
  }

  /** Answers the whole archive, if it is the one that the pack's digest speaks of. */
  private async download(folder: string) {
    const { FileUrl = '', FileMd5 = '' } = this.pack;
    const path = `${folder}/${FileUrl.slice(FileUrl.lastIndexOf('/') + 1)}`;
    const isComplete = await HttpUtils.downloadFirmware(FileUrl, path, (received, total) => {
      if (total > 0) this.show({ progress: Math.trunc((received * 100) / total) });
    });
    if (!isComplete) return undefined;
    const archive = await files.read(path);
    const hasDigest = /^[\da-f]{32}$/i.test(FileMd5);
    if (hasDigest && bytesToHex(md5(archive)) !== FileMd5.toLowerCase())
      throw new Error(`${path} is not what was announced`);
    return archive;
  }

  private async transfer(address: string, { voice, companion }: Images) {
    this.model.setOtaState('UPDATING');
    const events = plumageAiroha.rofs(address, voice, companion).pipe(
      timeout(LONGEST_SILENCE),
      tap(({ state, progress = 0 }) => {
        if (state === 'ROFS') this.show({ content: 'firmware_transfer_content', progress });
      }),
      filter(({ state }) => state === 'SUCCESS' || state === 'ERROR'),
    );
    const end = await firstValueFrom(events).catch(failed);
    const isInstalled = end?.state === 'SUCCESS';
    this.model.setOtaState(isInstalled ? 'SUCCESS' : 'ERROR');
    if (isInstalled) this.show({ content: 'updateSuccessed', progress: 100 });
    else this.show({ content: 'firmware_transfer_failed' });
    return isInstalled;
  }
}

/** Where the files lie that the earbuds take. */
interface Images {
  voice: string;
  companion: string;
}

const leavesFolder = (name: string) => name.startsWith('/') || name.split('/').includes('..');

/** Writes the archive's files into the folder; answers nothing when one of the images is missing. */
async function unpack(archive: Uint8Array, folder: string): Promise<Images | undefined> {
  let voice = '';
  let companion = '';
  for (const [name, bytes] of Object.entries(unzipSync(archive))) {
    if (name.endsWith('/') || leavesFolder(name)) continue;
    const path = `${folder}/${name}`;
    await files.write(path, bytes);
    if (/left|right/.test(name)) continue;
    if (/ek38_(default_)?voice\.bin/.test(name)) voice = path;
    else if (name.includes('ek38_voice.nvr')) companion = path;
  }
  return voice && companion ? { voice, companion } : undefined;
}
