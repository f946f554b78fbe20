import type { BleDevice } from '../../plugins/bluetooth_le/bluetooth_le';
import { FloatingWindowKeyboard } from '../../plugins/floating_window/floating_window_keyboard';
import { GattConnection } from '../bluetooth/gatt_connection';
import { withoutPadding } from '../bluetooth/without_padding';
import { Log } from '../kit/log';
import { pause } from '../kit/pause';
import { lookForFirmware } from '../web/look_for_firmware';
import { UpgradeRepository } from '../web/upgrade_repository';
import { combinedKeyIn, pressedKeysIn } from './key_reports';
import { Command, isReplyTo, keyboardFrames } from './keyboard_frames';
import { KeyboardLayouts } from './keyboard_layouts';
import type { KeyboardModel } from './keyboard_model';
import { KeyboardOta } from './keyboard_ota';

const services = [
  '00000000-0000-1000-8000-00805f9b34fb',
  '0000180a-0000-1000-8000-00805f9b34fb',
  'f000ffc0-0451-4000-b000-000000000000',
];
const uuids = {
  frames: '0000ffe1-0000-1000-8000-00805f9b34fb',
  replies: '0000ffe2-0000-1000-8000-00805f9b34fb',
  image: 'f000ffc1-0451-4000-b000-000000000000',
  imageBlocks: 'f000ffc2-0451-4000-b000-000000000000',
  firmwareVersion: '00002a26-0000-1000-8000-00805f9b34fb',
};
export type KeyboardConnection = GattConnection<keyof typeof uuids>;

/** Milliseconds from one request to the next. */
const PACE = 20;
const BEFORE_FIRST_QUESTION = 450;
const PATIENCE_TO_END_REPORTS = 500;
/** A combined key counts once in this time. */
const COMBINED_KEY_PERIOD = 1500;

const banks: Record<number, string> = { 65: 'A', 66: 'B' };

/** What the app and the keyboard say to each other. */
export class KeyboardLink {
  readonly layouts = new KeyboardLayouts(this);
  readonly ota = new KeyboardOta(this);
  connection?: KeyboardConnection;
  private lastCombinedKey = Number.NEGATIVE_INFINITY;

  constructor(readonly model: KeyboardModel) {}

  /** Begins to talk with a keyboard that has just been connected. */
  async open(device: BleDevice) {
    const connection = new GattConnection(services, uuids, PACE);
    await connection.discover(device);
    if (this.model.device !== device) return;
    this.close();
    this.connection = connection;
    await connection.listen('replies', (bytes) => this.receive(bytes));
    // Browsers keep the way to its images from the app.
    const takesImages = connection.find('image') !== undefined;
    if (takesImages) {
      await connection.listen('image');
      await connection.listen('imageBlocks');
    }
    await pause(BEFORE_FIRST_QUESTION);

    const versionAB = takesImages ? await readBank(connection) : '';
    const version = String.fromCharCode(...(await connection.read('firmwareVersion')));
    await this.readBatteryLevel(connection);
    if (connection.closed) return;
    Object.assign(this.model, { versionAB, firmwareVer: withoutPadding(version) });
    this.model.notifyListeners();
    if ((await this.ota.startNewImage(connection)) || connection.closed) return;
    void this.layouts.send();
    if (takesImages) void this.checkUpdate({ quiet: true });
  }

  close() {
    this.connection?.unsubscribe();
    this.connection = undefined;
  }

  async readBatteryLevel(connection = this.connected) {
    const reply = await connection.ask({
      frames: keyboardFrames(Command.battery),
      isReply: (bytes) => isReplyTo(Command.battery, bytes),
    });
    const { model } = this;
    model.battery = reply[3] ?? model.battery;
    model.notifyListeners();
    return model.battery;
  }

  /** Lets the keyboard tell which keys are pressed, or ends that. */
  async reportKeys(isOn: boolean) {
    say(`setReceiverKeyboardData ${this.model.connected} ${isOn}`);
    await this.connected.ask({
      frames: keyboardFrames(Command.reportKeys, [Number(isOn)]),
      isReply: (bytes) => isReplyTo(Command.reportKeys, bytes) && bytes[3] === Number(isOn),
      patience: isOn ? undefined : PATIENCE_TO_END_REPORTS,
    });
    return true;
  }

  /** Answers whether the keyboard knows such an orientation. */
  async changeKeyboardOrientation(degrees: number) {
    say(`changeKeyboardOrientation orientation is ${degrees}`);
    const orientation = [90, 270].indexOf(degrees);
    if (orientation < 0) return false;
    const { connected } = this;
    const [frame = []] = keyboardFrames(Command.orientation, [orientation, 0]);
    await connected.alone(() => connected.write('frames', frame));
    return true;
  }

  checkUpdate({ quiet }: { quiet: boolean }) {
    const { model, connection } = this;
    const { firmwareVer, versionAB } = model;
    return lookForFirmware(model, {
      ask: () => UpgradeRepository.checkKeyboardVersion(firmwareVer, versionAB),
      // Until a new connection has told its bank, the one before is shown.
      isCurrent: () => connection?.closed === false && model.versionAB === versionAB,
      quiet,
    });
  }

  private get connected() {
    if (!this.connection) throw new Error('No keyboard is connected');
    return this.connection;
  }

  private receive(bytes: Uint8Array) {
    for (const code of pressedKeysIn(bytes)) {
      this.model.pressedKeys.next(code);
      FloatingWindowKeyboard.onKeyDown(code).catch(logged);
    }
    const combined = combinedKeyIn(bytes);
    if (!combined) return;
    const now = performance.now();
    say(`fixCombinedButtonDuplication ${this.lastCombinedKey} ${now}`);
    if (now - this.lastCombinedKey < COMBINED_KEY_PERIOD) return;
    this.lastCombinedKey = now;
    FloatingWindowKeyboard.onCombinedKey(combined.code, combined.data).catch(logged);
  }
}

const logged = (error: unknown) => Log.i('KeyboardLink', error);
const say = (message: string) => Log.i('KeyboardModel', message);

/** Which of its two images the keyboard runs. */
async function readBank(connection: KeyboardConnection) {
  const reply = await connection.ask({
    frames: [[0]],
    to: 'image',
    from: 'image',
    isReply: ({ length }) => length >= 6,
  });
  const bank = banks[reply[5] ?? 0] ?? '';
  say(`getABVersion async: ${bank}`);
  return bank;
}
