import { GattConnection } from '../../app/bluetooth/gatt_connection';
import { Log } from '../../app/kit/log';
import { restAfter } from '../../app/kit/patience';
import { pause } from '../../app/kit/pause';
import type { BleDevice } from '../../plugins/bluetooth_le/bluetooth_le';

const services = ['00000000-0000-1000-8000-00805f9b34fb', '0000180a-0000-1000-8000-00805f9b34fb'];
const uuids = {
  frames: '0000ffe1-0000-1000-8000-00805f9b34fb',
  replies: '0000ffe2-0000-1000-8000-00805f9b34fb',
  firmwareVersion: '00002a26-0000-1000-8000-00805f9b34fb',
};

export const say = (message: unknown) => Log.i('GamepadBleModel', message);

export const hexOf = (bytes: ArrayLike<number>) =>
  Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0'));

/** Frames that come too early wait until the pad can take them; when it never can, they fail. */
export class PadConnection extends GattConnection<'firmwareVersion'> {
  private isReady = false;
  private ready = Promise.resolve();
  /** For each command, or part of what it sets, the newest work that is to send it. */
  private readonly newest = new Map<number | string, unknown>();

  constructor() {
    super(services, uuids);
  }

  open(device: BleDevice, take: (bytes: Uint8Array) => void) {
    this.ready = this.setUp(device, take);
    return this.ready;
  }

  override async write(to: keyof typeof uuids, frame: number[]) {
    if (!this.isReady) say('等待初始化完成');
    await this.ready;
    say('写入');
    say(`[${hexOf(frame).join(', ').toUpperCase()}]`);
    const isQuick = this.find(to)?.properties.writeWithoutResponse === true;
    await super.write(to, frame, { withoutResponse: isQuick });
  }

  /** Holds off all other transfers. Of works that wait with the same command, only the last is done. */
  latest(command: number | string, work: () => Promise<unknown>) {
    this.newest.set(command, work);
    return this.alone(async () => {
      await this.ready;
      if (this.newest.get(command) === work) await work();
    });
  }

  /**
   * What `latest` does; a transfer that fails is done again after a rest, until the pad takes it or
   * newer work has come.
   */
  async untilTaken(command: number | string, work: () => Promise<unknown>, failures = 1) {
    try {
      await this.latest(command, work);
    } catch (error) {
      void pause(restAfter(failures)).then(() => {
        if (this.closed || this.newest.get(command) !== work) return;
        this.untilTaken(command, work, failures + 1).catch(say);
      });
      throw error;
    }
  }

  private async setUp(device: BleDevice, take: (bytes: Uint8Array) => void) {
    await this.discover(device);
    await this.listen('replies', take);
    this.isReady = true;
    say('完成 initGattServices');
  }
}
