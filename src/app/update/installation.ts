import { md5 } from '@noble/hashes/legacy.js';
import { bytesToHex } from '@noble/hashes/utils.js';
import { files } from '../../plugins/phone/files';
import { ChangeNotifier } from '../kit/change_notifier';
import { showErrorToast } from '../kit/dialogs/toast';
import { Log } from '../kit/log';
import { pause } from '../kit/pause';
import { StorageManager } from '../kit/storage_manager';
import { type MessageKey, S } from '../text/s';
import { HttpUtils } from '../web/http_utils';

type Step =
  | 'wait'
  | 'prepare'
  | 'download'
  | 'start'
  | 'install'
  | 'succeed'
  | 'fail'
  /** The file hasn't come. Kinds without a text for it say so beside the sheet. */
  | 'miss'
  | 'unknown';

const ends: Step[] = ['succeed', 'fail', 'miss', 'unknown'];

/** What sets the installations of one kind apart from others. Times are in milliseconds. */
export interface InstallationKind {
  /** What the sheet says at each step. */
  texts: Partial<Record<Step, MessageKey>>;
  /** The heading during the download and then. */
  titles?: [MessageKey, MessageKey];
  /** In place of the text until the accessory tells its progress. */
  waiting?: MessageKey;
  /** Follows the text from then on. */
  warning?: MessageKey;
  percentOf?(progress: number, hasFile: boolean): string;
  /** The file's name on the phone, unless it keeps that of the server. */
  file?: string;
  /** The file stays on the phone in the end. */
  keepsFile?: boolean;
  /** Time to see the sheet before the work begins. */
  startsAfter?: number;
  /** Time to read how it has ended. */
  closesAfter: number;
  /** Time to read of a failure, where that takes longer. */
  closesAfterFailure?: number;
  /** Time to read that the file hasn't come; if it is infinite, the user closes the sheet. */
  closesAfterMiss?: number;
  /** The back key closes the sheet. */
  isClosable?: boolean;
}

export interface Task {
  kind: InstallationKind;
  /** As the services describe it. A size that is a number is exact. */
  file: { FileUrl?: string; FileSize?: unknown; FileMd5?: string };
  /** Where the file goes, unless with the firmwares. */
  folder?: string;
  /** Answers whether the accessory has taken the file, if that is known. */
  install(path: string, onProgress: (percent: number) => void): Promise<boolean | undefined>;
}

/** Why something isn't installed, in words for the user. */
export class Refusal extends Error {
  constructor(readonly reason: MessageKey) {
    super(reason);
  }
}

const log = (error: unknown) => Log.i('Installation', error);

/** Where a task's file lies on the phone. */
export function pathOf({ kind, file: { FileUrl = '' }, folder }: Task) {
  const firmwares = `${StorageManager.applicationDocumentsDirectory}/firmwares`;
  return `${folder ?? firmwares}/${kind.file ?? FileUrl.slice(FileUrl.lastIndexOf('/') + 1)}`;
}

/** Brings a file from its server into an accessory. */
export class Installation extends ChangeNotifier {
  step: Step = 'wait';
  /** The file has come. */
  hasFile = false;
  /** Of the download or, once the file has come, of the rest; in percent. */
  progress = 0;
  /** The user sees it. Before it reaches the accessory, to close its sheet is to call it off. */
  isWatched = true;
  /** Answers whether the accessory has taken the file, if that is known. Never rejects. */
  readonly end: Promise<boolean | undefined>;

  constructor(
    private readonly accessory: { readonly isConnected: boolean },
    readonly task: Task,
    /** The end of another that uses the same file. */
    private readonly earlier?: Promise<unknown>,
  ) {
    super();
    this.end = this.run();
  }

  /** It has succeeded or failed. */
  get isOver() {
    return ends.includes(this.step);
  }

  /** The accessory has told no progress yet, so that the sheet shows no text of ours. */
  get isWaiting() {
    return this.hasFile && !this.progress && !!this.task.kind.waiting;
  }

  private async run() {
    const { kind, file } = this.task;
    const path = pathOf(this.task);
    if (this.earlier) {
      this.show({ step: 'prepare' });
      await this.earlier;
    }
    const isTaken = await this.bring(file.FileUrl ?? '', path).catch((error) => {
      log(error);
      if (!(error instanceof Refusal) || !this.isWatched) return false;
      const isSaid = kind.texts.miss && error.reason === 'firmware_download_failed';
      if (!isSaid) showErrorToast(S[error.reason]);
      return false;
    });
    if (isTaken) this.show({ step: 'succeed', progress: 100 });
    else if (isTaken === undefined) this.show({ step: 'unknown' });
    else this.show({ step: !this.hasFile && kind.texts.miss ? 'miss' : 'fail' });
    if (!this.isWatched) return isTaken;
    if (isTaken === false && this.isWaiting) showErrorToast(S.updateFailed);
    if (!kind.keepsFile) await files.delete(path).catch(log);
    return isTaken;
  }

  private show(change: Partial<Pick<Installation, 'step' | 'hasFile' | 'progress'>>) {
    Object.assign(this, change);
    this.notifyListeners();
  }

  private async bring(url: string, path: string) {
    const { kind, install } = this.task;
    await pause(kind.startsAfter ?? 0);
    if (!StorageManager.applicationDocumentsDirectory) throw new Refusal('firmware_create_failed');
    if (!this.accessory.isConnected) throw new Refusal('notConnected');
    this.show({ step: 'prepare' });
    const isComplete = await HttpUtils.downloadFirmware(url, path, (received, total) => {
      const progress = total > 0 ? Math.trunc((received * 100) / total) : this.progress;
      this.show({ step: 'download', progress });
    });
    if (!isComplete || !(await this.isAsAnnounced(path)))
      throw new Refusal('firmware_download_failed');
    if (!this.isWatched) return false;
    this.show({ step: 'start', hasFile: true, progress: 0 });
    return install(path, (progress) => this.show({ step: 'install', progress }));
  }

  private async isAsAnnounced(path: string) {
    const { FileSize, FileMd5 = '' } = this.task.file;
    if (typeof FileSize === 'number') {
      const length = await files.length(path).catch(() => undefined);
      Log.i('tag', `file: ${path} , ${length !== undefined} , ${length} , ${FileSize}`);
      if (length !== FileSize) return false;
    }
    const hasDigest = /^[\da-f]{32}$/i.test(FileMd5);
    return !hasDigest || bytesToHex(md5(await files.read(path))) === FileMd5.toLowerCase();
  }
}
