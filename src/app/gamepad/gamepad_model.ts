import type { BleDevice } from '../../plugins/bluetooth_le/bluetooth_le';
import { FloatingWindowGamePad } from '../../plugins/floating_window/floating_window_game_pad';
import { BluetoothModel, type DeviceCardConfig } from '../bluetooth/bluetooth_model';
import { withoutPadding } from '../bluetooth/without_padding';
import { Log } from '../kit/log';
import { once } from '../kit/once';
import { SpUtil } from '../kit/sp_util';
import { S } from '../text/s';
import type { CheckFirmwareUpdateData } from '../web/check_firmware_update_data';
import type { gamepadFrames } from './gamepad_frames';
import type { GamepadKeyEntity } from './gamepad_key_entity';
import type { GamepadLink } from './gamepad_link';

const GAME = 'gamepad_game';

const say = (message: string) => Log.i('BluetoothModel', message);

/** The brand's gamepad as the screens see it. What it says to the gamepad lies in its link. */
export class GamepadModel extends BluetoothModel {
  /** The name that the gamepad itself tells, which need not be the advertised one. */
  padName = '';
  /** The whole text; screens show `firmwareVersion`. */
  rawFirmwareVersion = '';
  /** It has come, and hasn't told yet what it is. */
  isIntroducing = false;
  /** -1 until the gamepad has told it. */
  padMode = -1;
  /** As `game`, but unknown once the app's page has started anew: that game may have ended long ago. */
  started?: string;

  readonly updateKind = 'gamepad';
  /** The last update check offered an image, and what that brings. */
  hasNewFirmware = false;
  updateData?: CheckFirmwareUpdateData;

  /** Comes with the first connection. */
  link?: GamepadLink;

  constructor() {
    super();
    say('GamepadModel');
    this.setFilters(['Varnel KiteRavelin手柄L', 'HQ19', 'Varnel Kite Ravoviv 3-L']);
    FloatingWindowGamePad.init(async () => {
      const { overlayHandlers } = await import('./overlay_handlers');
      return overlayHandlers(this);
    });
  }

  /**
   * The game that was started last, as long as the overlay draws its layout, which it may change then.
   * The phone keeps it: memory may run short behind a game, and the app's page start anew.
   */
  get game() {
    return SpUtil.getString(GAME) || undefined;
  }

  set game(game: string | undefined) {
    this.started = game;
    void SpUtil.putString(GAME, game ?? '');
  }

  get firmwareVersion() {
    return withoutPadding(this.rawFirmwareVersion.slice(0, 12));
  }

  get updateName() {
    return S.vkGamepadName;
  }

  get cardConfig(): DeviceCardConfig {
    return {
      title: S.vkGamepadName,
      image: 'device_manager_left_gamepad_v3',
      openPage: (open) => void open('deviceHome', 'GAME_PAD'),
    };
  }

  /** Sets all that one key does. */
  writeGamepadKey(actions: GamepadKeyEntity[]) {
    return this.send((frames) => frames.key(actions));
  }

  /** Sets where the stick lies on the screen, and how far it reaches. */
  writeJoystick(x: number, y: number, r: number) {
    return this.send((frames) => {
      const frame = frames.joystick(x, y, r);
      say(`writeJoystick  ${frame}`);
      return frame;
    });
  }

  /** Lets a key tap these points in a row; the delay counts in steps of 15 ms. */
  writeMacroKey(button: number, count: number, delay: number, positions: number[][]) {
    return this.send((frames) => {
      const frame = frames.macro(button, count, delay, positions);
      say(`coordinates.length: ${positions.length}`);
      say(`coordinates: ${frame}`);
      return frame;
    });
  }

  /** 1 for a game that is played in landscape, else 0. */
  writeGamePadDirection(direction: number) {
    return this.send((frames) => frames.direction(direction));
  }

  writeScreenPixels(width: number, height: number, logicalWidth: number, logicalHeight: number) {
    return this.send((frames) => {
      const frame = frames.screen(width, height, logicalWidth, logicalHeight);
      say(`writeScreenPixels : ${frame} ${[width, height, logicalWidth, logicalHeight]}`);
      return frame;
    });
  }

  /** Lets the gamepad keep the keys that it was sent. */
  save() {
    say('++++++save++++++');
    return this.send((frames) => frames.save());
  }

  /** Gives all keys their first meaning back. */
  reset() {
    say('++++++reset++++++');
    return this.send((frames) => frames.reset());
  }

  /** No way is known yet to give the gamepad an image, so it never takes one. */
  async startOta() {
    return false;
  }

  protected override async onServicesDiscovered(device: BleDevice) {
    // The overlay calls from a game, where a newer build can't be brought.
    const [{ linkOf }] = await Promise.all([
      import('./gamepad_link'),
      import('./overlay_handlers'),
    ]);
    if (this.device === device) await linkOf(this).open(device);
    if (this.device !== device) return;
    this.isIntroducing = false;
    this.notifyListeners();
  }

  protected override connectStatChange(connected: boolean) {
    if (connected) this.isIntroducing = true;
    else this.link?.close();
  }

  /** Never rejects: answers whether the phone has sent the frame. */
  private async send(frameFrom: (frames: typeof gamepadFrames) => number[]) {
    return (await this.link?.send(frameFrom)) ?? false;
  }
}

export const gamepadModel = once(() => new GamepadModel());
