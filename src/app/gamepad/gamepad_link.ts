import { defer, EMPTY, filter, ignoreElements, merge, type Subscription, take, timer } from 'rxjs';
import type { BleDevice } from '../../plugins/bluetooth_le/bluetooth_le';
import { FloatingWindowGamePad } from '../../plugins/floating_window/floating_window_game_pad';
import { GattConnection } from '../bluetooth/gatt_connection';
import { Log } from '../kit/log';
import { restAfter } from '../kit/patience';
import { pause } from '../kit/pause';
import { SpUtil } from '../kit/sp_util';
import { lookForFirmware } from '../web/look_for_firmware';
import { NewUpgradeRepository } from '../web/new_upgrade_repository';
import { activationModel } from './activation/activation_model';
import { askForReset } from './ask_for_reset';
import { gamepadFrames, modeIn } from './gamepad_frames';
import type { GamepadModel } from './gamepad_model';
import { explainSwitch, wantedMode } from './mode_switch';

const services = [
  '0000180f-0000-1000-8000-00805f9b34fb',
  '0000a0a0-3c17-d293-8e48-14fe2e4da212',
  '0000d0ff-3c17-d293-8e48-14fe2e4da212',
  '0000e0ff-3c17-d293-8e48-14fe2e4da212',
];
const uuids = {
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
type Name = keyof typeof uuids;
const newConnection = () => new GattConnection(services, uuids);

/** Milliseconds from one of the first questions to the next. */
const PAUSE = 200;

/** Stands in a text for bytes that are none. */
const UNREADABLE = '\ufffd';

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
  private connection = newConnection();
  /** Asks for the mode until the gamepad tells the one that fits the phone. */
  private asking?: Subscription;
  /** The user has been told that this connection ends. */
  private isExplained = false;

  constructor(private readonly model: GamepadModel) {}

  /** Begins to talk with a gamepad that has just been connected. */
  async open(device: BleDevice) {
    const connection = newConnection();
    this.connection = connection;
    const { model } = this;
    // That each is kept under the other's name is how earlier versions left them.
    void SpUtil.putString('gamepad_name', device.remoteId);
    void SpUtil.putString('gamepad_address', device.lastAdvertisedName);

    await connection.discover(device);
    if (connection.closed) return;
    model.batteryCharacteristic = connection.find('battery');
    // One that can't tell its mode stays in it, and one without a version is offered none.
    const tellsMode = connection.find('replies') !== undefined;
    const tellsVersion = connection.find('version') !== undefined;
    if (tellsMode) await connection.listen('replies', (bytes) => void this.receive(bytes));

    await model.readBattery();
    await pause(PAUSE);
    if (tellsVersion) await this.readVersion();
    else model.rawFirmwareVersion = '';
    await pause(PAUSE);
    model.padName = await this.readName(device);
    if (connection.closed) return;
    FloatingWindowGamePad.gamePadStateChange(model.padName, true, model.battery).catch(log);
    activationModel().resume();
    this.isExplained = false;
    if (tellsMode) this.askMode(connection);
    if (tellsVersion) void this.checkUpdate({ quiet: true });
  }

  /** The gamepad has gone. */
  close() {
    const { padName, battery } = this.model;
    this.connection.unsubscribe();
    FloatingWindowGamePad.gamePadStateChange(padName, false, battery).catch(log);
    activationModel().rest();
  }

  /** Never rejects: a frame that lacks a number isn't sent. */
  async send(frameFrom: (frames: typeof gamepadFrames) => number[]) {
    try {
      return await this.write('frames', frameFrom(gamepadFrames));
    } catch (error) {
      log(error);
      return false;
    }
  }

  /** Lets the gamepad calibrate its stick, and tells when that is done. */
  readCalibration() {
    const { connection } = this;
    if (!connection.find('calibration')) return EMPTY;
    const start = async () => {
      await connection.listen('calibration').catch(log);
      await this.write('calibration', [CALIBRATE]);
    };
    return merge(
      connection.told('calibration').pipe(filter(([result]) => result === CALIBRATED)),
      defer(start).pipe(ignoreElements()),
    ).pipe(take(1));
  }

  readFunctionKey() {
    return this.readBytes('readFunctionKey', 'functionKey');
  }

  readDefaultFunctionKey() {
    return this.readBytes('getDefaultFunctionKeyFromGamePad', 'defaultFunctionKey');
  }

  writeFunctionKey(bytes: number[]) {
    say(`writeFunctionKey bytes: ${bytes}`);
    return this.set('writeFunctionKey', 'functionKey', bytes);
  }

  async writeGattMode(on: boolean) {
    say(`writeGattMode enable: ${on}`);
    const isSet = await this.set('writeGattMode', 'gattMode', [Number(on)]);
    await FloatingWindowGamePad.gattModeChange(this.model.padName, isSet).catch(log);
  }

  checkUpdate({ quiet }: { quiet: boolean }) {
    const { model, connection } = this;
    const { firmwareVersion } = model;
    const hasUpdates = !firmwareVersion.startsWith('TQ31L');
    return lookForFirmware(model, {
      ask: async () =>
        hasUpdates ? NewUpgradeRepository.checkVersion(firmwareVersion, 'VK_HQ19') : undefined,
      isCurrent: () => !connection.closed,
      quiet,
    });
  }

  /** Answers whether the gamepad has taken it. */
  private async set(step: string, name: Name, bytes: number[]) {
    const isSet = await this.write(name, bytes, { withoutResponse: false });
    say(`${step} ${isSet ? 'success' : 'error'}`);
    return isSet;
  }

  /** Answers whether the phone has sent it. */
  private write(to: Name, bytes: number[], options?: { withoutResponse: boolean }) {
    return this.model.writeCharacteristic(this.connection.find(to), bytes, options);
  }

  private async readText(name: Name) {
    const bytes = await this.model.readCharacteristic(this.connection.find(name));
    return new TextDecoder().decode(bytes);
  }

  /** As text; empty from a gamepad that has none. */
  private async readBytes(step: string, name: Name) {
    const characteristic = this.connection.find(name);
    if (this.model.connected && !characteristic) return '';
    const bytes = await this.model.readCharacteristic(characteristic);
    const text = `[${[...bytes].join(', ')}]`;
    say(`${step} value length ${bytes.length} _functionKey is ${text}`);
    return text;
  }

  /** The name that the gamepad itself tells, or else the advertised one. */
  private async readName({ lastAdvertisedName }: BleDevice) {
    const name = await this.readText('name').catch(log);
    return name && !name.includes(UNREADABLE) ? name : lastAdvertisedName;
  }

  /** After an update, a gamepad tells an unreadable version until it is reset. */
  private async readVersion() {
    const version = await this.readText('version');
    const isReadable = !version.includes(UNREADABLE);
    this.model.rawFirmwareVersion = isReadable ? version : '';
    say(`_firmwareVersion ${this.model.rawFirmwareVersion}`);
    this.model.notifyListeners();
    if (!isReadable) void askForReset();
  }

  private askMode(connection: Subscription, tries = 1) {
    void this.write('frames', gamepadFrames.askMode());
    this.asking = timer(restAfter(tries)).subscribe(() => this.askMode(connection, tries + 1));
    connection.add(this.asking);
  }

  private async receive(bytes: Uint8Array) {
    say(`characteristicNotify success ${bytes}`);
    const mode = modeIn(bytes);
    if (mode === undefined) return;
    const { model } = this;
    model.padMode = mode;
    say(`model : ${mode}`);
    model.notifyListeners();
    const wanted = wantedMode(model);
    if (mode === wanted) return this.asking?.unsubscribe();
    const isSent = await this.write('frames', gamepadFrames.mode(wanted));
    if (isSent && !this.isExplained) explainSwitch(model);
    this.isExplained ||= isSent;
  }
}
