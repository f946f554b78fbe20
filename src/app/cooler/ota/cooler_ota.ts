import { concatMap, filter, firstValueFrom, of, take, takeUntil, timeout, timer } from 'rxjs';
import { files } from '../../../plugins/phone/files';
import { Log } from '../../kit/log';
import { pause } from '../../kit/pause';
import { coolerFrame, Group } from '../cooler_frames';
import type { CoolerConnection } from '../cooler_link';
import type { CoolerModel } from '../cooler_model';
import type { RequestManage } from '../request_manage';
import { OtaPacketParser } from './ota_packet_parser';

/** The answers to earlier commands arrive meanwhile. */
const BEFORE_START = 1000;
/** A cooler needs it to store a packet. */
const BETWEEN_PACKETS = 6;
/** How long a cooler may think about an update, and then about the image. */
const LONGEST_THOUGHT = 120_000;
/** A cooler's agreement may be lost on the way. */
const ASK_AGAIN = 10_000;

/** Brings a firmware into the cooler. */
export class CoolerOta {
  running = false;

  constructor(
    private readonly model: CoolerModel,
    private readonly requests: RequestManage,
  ) {}

  /**
   * Answers whether the cooler has got the whole file and restarts. Always ends, and never rejects.
   * One transfer at a time, over one connection: another cooler may come meanwhile.
   */
  async startOta(
    connection: CoolerConnection,
    path: string,
    onProgress: (percent: number) => void,
  ) {
    this.running = true;
    const start = performance.now();
    try {
      await this.transfer(connection, path, onProgress);
      Log.i('CoolerOta', `++++++=onOtaSuccess: ${performance.now() - start}`);
      return true;
    } catch (error) {
      Log.i('CoolerOta', `++++++=_otaError: ${error}`);
      return false;
    } finally {
      this.running = false;
    }
  }

  private async transfer(
    connection: CoolerConnection,
    path: string,
    onProgress: (percent: number) => void,
  ) {
    // Ends when the phone has sent the bytes, which paces the transfer.
    const write = (bytes: number[]) => connection.write('image', bytes, { withoutResponse: true });
    await pause(BEFORE_START);
    const image = await files.read(path);
    if (connection.closed) throw new Error('The cooler has gone');
    const last = OtaPacketParser.countPackets(image) - 1;
    if (last < 0) throw new Error(`${path} is empty`);
    if (this.needsPreparation && !(await this.prepare())) throw new Error('The cooler refuses');

    Log.i('CoolerOta', `Start OTA : ${image.length}`);
    await write(OtaPacketParser.startCommand);
    let progress = 0;
    for (let index = 0; index < last; index++) {
      await write(OtaPacketParser.getPacket(image, index));
      const percent = Math.ceil(((index + 1) / (last + 1)) * 100);
      if (percent > progress) onProgress(percent);
      progress = percent;
      await pause(BETWEEN_PACKETS);
    }
    await write(OtaPacketParser.getPacket(image, last));
    Log.i('CoolerOta', '+++++sendOtaEndCommand++++');
    await write(OtaPacketParser.endCommand(last));
    // It restarts when it has taken the image.
    await firstValueFrom(this.lost.pipe(timeout(LONGEST_THOUGHT)));
  }

  private get needsPreparation() {
    const { lastUnprepared } = this.model.coolerType;
    const { firmwareVersion } = this.model.coolerDeviceBean;
    return lastUnprepared !== undefined && (!firmwareVersion || firmwareVersion > lastUnprepared);
  }

  /** Answers whether the cooler agrees. */
  private async prepare() {
    const question = coolerFrame(Group.power, 0, 0);
    // A longer one of another operation tells the supply voltage.
    const isReply = ({ 2: operation, length }: Uint8Array) => operation === 0 || length <= 5;
    const replies = timer(0, ASK_AGAIN).pipe(
      take(LONGEST_THOUGHT / ASK_AGAIN),
      concatMap(() => this.requests.ask(question, { patience: ASK_AGAIN, isReply })),
      filter((reply) => reply !== undefined),
      takeUntil(this.lost),
    );
    const reply = await firstValueFrom(replies, { defaultValue: undefined });
    return reply?.length === 5 && reply[4] === 1;
  }

  /** Tells when the connection ends. */
  private get lost() {
    return (this.model.device?.connectionState ?? of('disconnected')).pipe(
      filter((state) => state === 'disconnected'),
    );
  }
}
