import { files } from '../../plugins/phone/files';
import { system } from '../../plugins/phone/system';
import { Log } from '../kit/log';
import { S } from '../text/s';
import { coolerFrame, Group } from './cooler_frames';

const END_MARK = [5, Group.log, 8];

/** Such as "2024-05-01 13:45:30.123", in the phone's time zone. */
function localTime() {
  const now = new Date();
  return new Date(now.getTime() - now.getTimezoneOffset() * 60_000)
    .toISOString()
    .replace('T', ' ')
    .replace('Z', '');
}

/** The log that the cooler keeps of itself: asked for, written to a file, and shared. */
export class CoolerLog {
  private logFilePath = '';
  /** Each step waits for the one before, so that the lines keep their order. */
  private steps = Promise.resolve();

  constructor(private readonly write: (bytes: number[]) => Promise<unknown>) {}

  startGetLog() {
    void this.inTurn(async () => files.delete(await this.getFilePath()));
    return this.inTurn(async () => {
      await this.write(coolerFrame(Group.log, 8, 0));
    });
  }

  /** Takes one value of the cooler: a piece of its log, or the mark behind the last one. */
  receive(bytes: Uint8Array) {
    if (bytes.length === 0) return;
    if (END_MARK.every((byte, index) => bytes[index] === byte)) {
      void this.inTurn(() => this.shareLogFiles());
      return;
    }
    const line = `${localTime()} >>>> ${String.fromCharCode(...bytes)}\n`;
    void this.inTurn(async () =>
      files.append(await this.getFilePath(), new TextEncoder().encode(line)),
    );
  }

  private inTurn(step: () => Promise<void>) {
    this.steps = this.steps.then(step).catch((error) => Log.i('CoolerLog', error));
    return this.steps;
  }

  private async getFilePath() {
    this.logFilePath ||= `${await files.documentsDirectory()}/cooler_log.txt`;
    return this.logFilePath;
  }

  private async shareLogFiles() {
    if (this.logFilePath) await system.shareFile(this.logFilePath, S.logFile);
  }
}
