import { filter, Subscription, timer } from 'rxjs';
import type { BleCharacteristic, BleDevice } from '../../plugins/bluetooth_le/bluetooth_le';
import { Log } from '../kit/log';
import { SpUtil } from '../kit/sp_util';
import { gamepadFrames, modeIn } from './gamepad_frames';
import type { GamepadModel } from './gamepad_model';

const Characteristic = {
  battery: '00002a19-0000-1000-8000-00805f9b34fb',
  frames: '0000a001-0000-1000-8000-00805f9b34fb',
  replies: '0000a002-0000-1000-8000-00805f9b34fb',
  version: '0000ffd4-0000-1000-8000-00805f9b34fb',
  name: '0000ffe4-0000-1000-8000-00805f9b34fb',
};

/** Milliseconds from one of the first questions to the next. */
const PAUSE = 200;
/** Milliseconds after which an unanswered question is asked again. */
const PATIENCE = 10_000;

/** What the app and the gamepad say to each other. */
export class GamepadLink {
  /** Another object for each connection; whatever belongs to one ends with it. */
  private connection = new Subscription();
  private characteristics = new Map<string, BleCharacteristic>();
  private asking?: Subscription;

  constructor(private readonly model: GamepadModel) {}

  /** Begins to talk with a gamepad that has just been connected. */
  async open(device: BleDevice) {
    this.close();
    const { connection, model } = this;
    // Their names are crossed; so they are stored.
    void SpUtil.putString('gamepad_name', device.remoteId);
    void SpUtil.putString('gamepad_address', device.lastAdvertisedName);

    const services = await device.discoverServices();
    if (connection.closed) return;
    model.services = services;
    const found = services.flatMap((service) => service.characteristics);
    this.characteristics = new Map(found.map((one) => [one.uuid, one]));
    model.batteryCharacteristic = this.characteristics.get(Characteristic.battery);
    const replies = this.characteristics.get(Characteristic.replies);
    if (!replies) return;
    const told = replies.values.pipe(filter(({ source }) => source === 'notified'));
    connection.add(told.subscribe(({ bytes }) => this.receive(bytes)));
    await replies.setNotifyValue(true);

    await model.readBattery();
    model.rawFirmwareVersion = await this.readText(Characteristic.version);
    model.notifyListeners();
    model.padName = await this.readText(Characteristic.name);
    if (connection.closed) return;
    this.askMode();
  }

  close() {
    this.connection.unsubscribe();
    this.connection = new Subscription();
  }

  async send(frameFrom: (frames: typeof gamepadFrames) => number[]) {
    try {
      return await this.write(frameFrom(gamepadFrames));
    } catch (error) {
      Log.i('GamepadLink', error);
      return false;
    }
  }

  private write(frame: number[]) {
    return this.model.writeCharacteristic(this.characteristics.get(Characteristic.frames), frame);
  }

  private async readText(uuid: string) {
    await new Promise((resolve) => setTimeout(resolve, PAUSE));
    const bytes = await this.model.readCharacteristic(this.characteristics.get(uuid));
    return new TextDecoder().decode(bytes);
  }

  private askMode() {
    this.asking = timer(0, PATIENCE).subscribe(() => void this.write(gamepadFrames.askMode()));
    this.connection.add(this.asking);
  }

  private receive(bytes: Uint8Array) {
    const mode = modeIn(bytes);
    if (mode === undefined) return;
    this.asking?.unsubscribe();
    this.model.padMode = mode;
    this.model.notifyListeners();
  }
}
