import { Subject } from 'rxjs';
import type { BleDevice } from '../../plugins/bluetooth_le/bluetooth_le';
import { FloatingWindowKeyboard } from '../../plugins/floating_window/floating_window_keyboard';
import { BluetoothModel, type DeviceCardConfig } from '../bluetooth/bluetooth_model';
import { bus } from '../kit/event_bus';
import { Log } from '../kit/log';
import { once } from '../kit/once';
import { SpUtil } from '../kit/sp_util';
import { ToolHomeUtil } from '../kit/tool_home_util';
import { spKey } from '../stored_games/sp_key';
import { S } from '../text/s';
import type { CheckFirmwareUpdateData } from '../web/check_firmware_update_data';
import type { Screen } from './keyboard_layouts';
import type { KeyboardLink } from './keyboard_link';
import type { KeyboardConfigures, KeyboardMappingData, Macro } from './keyboard_mapping_data';

const logged = (error: unknown) => void Log.i('KeyboardModel', error);

/** The one-handed keyboard as the screens see it. What it says to the keyboard lies in its link. */
export class KeyboardModel extends BluetoothModel {
  /** Both are empty until a keyboard has told them. */
  firmwareVer = '';
  /** Which of its two images the keyboard runs: "A" or "B". */
  versionAB = '';
  /** What the game that was loaded last has for the keyboard. */
  configures?: KeyboardConfigures;
  /** The game that was started last, until the keyboard gets the keys of another one. */
  game?: string;
  /** The codes of the keys that are pressed, while the keyboard reports them. */
  readonly pressedKeys = new Subject<number>();

  readonly updateKind = 'keyboard';
  /** The last update check offered an image, and what that brings. */
  hasNewFirmware = false;
  updateData?: CheckFirmwareUpdateData;

  protected override readonly tag = 'KeyboardModel';
  /** Comes with the first connection, or with the first game. */
  private link?: KeyboardLink;

  constructor() {
    super();
    this.setFilters(['VarnelKite_', 'VarnelKite-', 'VarnelKite_i', 'VarnelKite-i']);
    FloatingWindowKeyboard.init({
      updateKeyboardMapping: (text) => {
        logged(`onUpdateKeyboardMapping: ${text}`);
        this.getLink()
          .then(({ layouts }) => layouts.update(text))
          .catch(logged);
      },
      openReceiverKeyboardData: () => void this.openReceiverKeyboardData(),
      closeReceiverKeyboardData: () => void this.closeReceiverKeyboardData(),
      gotoKeyboardGuidePage: () => bus.emit('gotoKeyboardGuidePage'),
      gotoTabPage(message) {
        ToolHomeUtil.tabPageMessage = message;
        bus.emit('gotoTabPage');
      },
      readBatteryLevel: () => this.ask((link) => link.readBatteryLevel(), 0),
      changeKeyboardOrientation: (degrees) =>
        this.ask((link) => link.changeKeyboardOrientation(degrees), false),
    });
  }

  get updateName() {
    return S.keyboardTitle;
  }

  get cardConfig(): DeviceCardConfig {
    return {
      title: S.homeKeyboardTitle,
      image: 'device_manager_keyboard',
      openPage: (open) => void open('deviceHome', 'KEYBOARD'),
    };
  }

  /** Loads what a game has for the keyboard, and gives the keyboard the layout in force. */
  async loadAppConfigureData(appId: string, gameName: string, screen: Screen) {
    const { layouts } = await this.getLink();
    await layouts.load(appId, gameName, screen);
  }

  /** Gives the keyboard a layout. One that can't be reached gets it when it is connected. */
  async sync(layout: KeyboardMappingData, macros: Macro[]) {
    const { layouts } = await this.getLink();
    await layouts.sync(layout, macros);
  }

  /** Lets the overlay draw the keys of the game that runs as they are stored by now. */
  async showAgain() {
    const { layouts } = await this.getLink();
    await layouts.showAgain();
  }

  /** Takes over what an earlier version kept of a game in a preference. */
  async takeOver(gameId: string) {
    if (!SpUtil.getString(spKey(gameId))) return;
    const { layouts } = await this.getLink();
    await layouts.takeOver(gameId);
  }

  /** Lets the keyboard report its keys. Answers whether it does. */
  openReceiverKeyboardData() {
    return this.ask((link) => link.reportKeys(true), false);
  }

  closeReceiverKeyboardData() {
    return this.ask((link) => link.reportKeys(false), false);
  }

  /** Gives the keyboard the image in a file. Answers whether it has got it. */
  async startOta(path: string, onProgress: (percent: number) => void) {
    const { ota } = await this.getLink();
    return ota.startOta(path, onProgress);
  }

  async checkUpdate() {
    await (await this.getLink()).checkUpdate({ quiet: false });
  }

  protected override async onServicesDiscovered(device: BleDevice) {
    await (await this.getLink()).open(device);
  }

  protected override connectStatChange(connected: boolean) {
    if (connected) return;
    this.hasNewFirmware = false;
    this.link?.close();
    FloatingWindowKeyboard.clearKeyboard().catch(logged);
  }

  private async getLink() {
    const { KeyboardLink } = await import('./keyboard_link');
    this.link ??= new KeyboardLink(this);
    return this.link;
  }

  /** What the keyboard answers, or `otherwise` while it can't be reached. */
  private async ask<T>(question: (link: KeyboardLink) => Promise<T>, otherwise: T) {
    try {
      return await question(await this.getLink());
    } catch (error) {
      logged(error);
      return otherwise;
    }
  }
}

export const keyboardModel = once(() => new KeyboardModel());
