import { defer, EMPTY, filter, ignoreElements, merge, Subscription, take, timer } from 'rxjs';
import type { BleCharacteristic, BleDevice } from '../../plugins/bluetooth_le/bluetooth_le';
import { FloatingWindowGamePad } from '../../plugins/floating_window/floating_window_game_pad';
import { Log } from '../kit/log';
import { pause } from '../kit/pause';
import { SpUtil } from '../kit/sp_util';
import { lookForFirmware } from '../web/look_for_firmware';
import { NewUpgradeRepository } from '../web/new_upgrade_repository';
import { activationModel } from './activation/activation_model';
import { askForReset } from './ask_for_reset';
import { gamepadFrames, modeIn } from './gamepad_frames';
import type { GamepadModel } from './gamepad_model';
import { switchMode } from './mode_switch';

const Characteristic = {
  battery: '00002a19-0000-1000-8000-00805f9b34fb',
  frames: '0000a001-0000-1000-8000-00805f9b34fb',
  replies: '0000a002-0000-1000-8000-00805f9b34fb',
  version: '0000ffd4-0000-1000-8000-00805f9b34fb',
  name: '0000ffe4-0000-1000-8000-00805f9b34fb',
  calibration: '0000ffe9-0000-1000-8000-00805f9b34fb',
  gattMode: '0000ffea-0000-1000-8000-00805f9b34fb',
  functionKey: '0000ffeb-0000-1000-8000-00805f9b34fb',
  defaultFunctionKey: '0000ffec-0000-1000-8000-00805f9b34fb',
};

/** Milliseconds from one of the first questions to the next. */
const PAUSE = 200;
/** Milliseconds after which the mode is asked for again. */
const PATIENCE = 10_000;

const CALIBRATE = 0x1e;
const CALIBRATED = 1;

const log = (error: unknown) => Log.i('GamepadLink', error);
const say = (message: string) => Log.i('BluetoothModel', message);

/** The model's link, made when it is first asked for. */
export function linkOf(model: GamepadModel) {
  model.link ??= new GamepadLink(model);
  return model.link;
}

/** What the app and the gamepad say to each other. */
export class GamepadLink {
  /** Another object for each connection; whatever belongs to one ends with it. */
  private connection = new Subscription();
  private characteristics = new Map<string, BleCharacteristic>();
  /** Asks for the mode until it is known and fits the phone. */
  private asking?: Subscription;

  constructor(private readonly model: GamepadModel) {}

  /** Begins to talk with a gamepad that has just been connected. */
  async open(device: BleDevice) {
    const connection = new Subscription();
    this.connection = connection;
    const { model } = this;
    // That each is kept under the other's name is how earlier versions left them.
    void SpUtil.putString('gamepad_name', device.remoteId);
    void SpUtil.putString('gamepad_address', device.lastAdvertisedName);

    const services = await device.discoverServices();
    if (connection.closed) return;
    model.services = services;
    const characteristics = services.flatMap((service) => service.characteristics);
    this.characteristics = new Map(characteristics.map((found) => [found.uuid, found]));
    model.batteryCharacteristic = this.characteristics.get(Characteristic.battery);
    const replies = this.characteristics.get(Characteristic.replies);
    if (!replies) return;
    connection.add(notified(replies).subscribe(({ bytes }) => void this.receive(bytes)));
    await replies.setNotifyValue(true);

    await model.readBattery();
    await pause(PAUSE);
    await this.readVersion();
    await pause(PAUSE);
    model.padName = await this.readText(Characteristic.name);
    if (connection.closed) return;
    FloatingWindowGamePad.gamePadStateChange(model.padName, true, model.battery).catch(log);
    const askMode = () => void this.write(Characteristic.frames, gamepadFrames.askMode());
    this.asking = timer(0, PATIENCE).subscribe(askMode);
    connection.add(this.asking);
    if (!model.firmwareVersion.startsWith('TQ31L')) void this.checkUpdate(connection);
  }

  /** The gamepad has gone. */
  close() {
    const { padName, battery } = this.model;
    this.connection.unsubscribe();
    FloatingWindowGamePad.gamePadStateChange(padName, false, battery).catch(log);
    void FloatingWindowGamePad.stopSwitchAppService().catch(log).then(activationModel().read);
  }

  /** Never rejects: a frame that lacks a number isn't sent. */
  async send(frameFrom: (frames: typeof gamepadFrames) => number[]) {
    try {
      return await this.write(Characteristic.frames, frameFrom(gamepadFrames));
    } catch (error) {
      log(error);
      return false;
    }
  }

  /** Lets the gamepad calibrate its stick, and tells when that is done. */
  readCalibration() {
    const characteristic = this.characteristics.get(Characteristic.calibration);
    if (!characteristic) return EMPTY;
    const start = async () => {
      await characteristic.setNotifyValue(true).catch(log);
      await this.write(Characteristic.calibration, [CALIBRATE]);
    };
    return merge(
      notified(characteristic).pipe(filter(({ bytes }) => bytes[0] === CALIBRATED)),
      defer(start).pipe(ignoreElements()),
    ).pipe(take(1));
  }

  readFunctionKey() {
    return this.readBytes(Characteristic.functionKey);
  }

  readDefaultFunctionKey() {
    return this.readBytes(Characteristic.defaultFunctionKey);
  }

  writeFunctionKey(bytes: number[]) {
    say(`writeFunctionKey bytes: ${bytes}`);
    return this.set('writeFunctionKey', Characteristic.functionKey, bytes);
  }

  async writeGattMode(on: boolean) {
    say(`writeGattMode enable: ${on}`);
    const isSet = await this.set('writeGattMode', Characteristic.gattMode, [Number(on)]);
    await FloatingWindowGamePad.gattModeChange(this.model.padName, isSet).catch(log);
  }

  /** Answers whether the gamepad has taken it. */
  private async set(step: string, uuid: string, bytes: number[]) {
    const isSet = await this.write(uuid, bytes, { withoutResponse: false });
    say(`${step} ${isSet ? 'success' : 'error'}`);
    return isSet;
  }

  /** Answers whether the phone has sent it. */
  private write(uuid: string, bytes: number[], options?: { withoutResponse: boolean }) {
    return this.model.writeCharacteristic(this.characteristics.get(uuid), bytes, options);
  }

  private async readText(uuid: string) {
    const bytes = await this.model.readCharacteristic(this.characteristics.get(uuid));
    return new TextDecoder().decode(bytes);
  }

  /** As text; empty from a gamepad that has none. */
  private async readBytes(uuid: string) {
    const characteristic = this.characteristics.get(uuid);
    if (this.model.connected && !characteristic) return '';
    const bytes = await this.model.readCharacteristic(characteristic);
    return `[${[...bytes].join(', ')}]`;
  }

  /** After an update, a gamepad tells an unreadable version until it is reset. */
  private async readVersion() {
    const version = await this.readText(Characteristic.version);
    const isReadable = !version.includes('\ufffd');
    this.model.rawFirmwareVersion = isReadable ? version : '';
    say(`_firmwareVersion ${this.model.rawFirmwareVersion}`);
    this.model.notifyListeners();
    if (!isReadable) void askForReset();
  }

  private checkUpdate(connection: Subscription) {
    const { firmwareVersion } = this.model;
    return lookForFirmware(this.model, {
      ask: () => NewUpgradeRepository.checkVersion(firmwareVersion, 'VK_HQ19'),
      isCurrent: () => !connection.closed,
      quiet: true,
    });
  }

  private async receive(bytes: Uint8Array) {
    const mode = modeIn(bytes);
    if (mode === undefined) return;
    const { asking, model } = this;
    model.padMode = mode;
    say(`model : ${mode}`);
    model.notifyListeners();
    const fits = await switchMode(model, (frame) => this.write(Characteristic.frames, frame));
    if (fits) asking?.unsubscribe();
  }
}

const notified = ({ values }: BleCharacteristic) =>
  values.pipe(filter(({ source }) => source === 'notified'));
