import { firstValueFrom } from 'rxjs';
import {
  type OtaState,
  plumageBluetoothSerial,
  type StaticBluetoothDevice,
} from '../../plugins/plumage_bluetooth_serial/plumage_bluetooth_serial';
import { HeldRecord } from '../bluetooth/held_record';
import { showLoadingDialog } from '../kit/dialogs/loading_dialog';
import { Log } from '../kit/log';
import { endsOf } from '../update/ends_of';
import { checkHeadsetUpdate } from './check_headset_update';
import { headsetLight } from './headset_light';
import { headsetMode } from './headset_mode';
import type { HeadsetModel } from './headset_model';
import { RequestManage } from './request_manage';

/** Milliseconds after a change in which the headset may still tell the mode that it had before. */
const SETTLING = 1000;

const RUNNING = 0;
const SUCCEEDED = 1;
const FAILED = 2;

const QUERY = [0x01, 0x0b];
const GAME = [0x00, 0x0b, 0x01, 0x00, 0x00];
const MUSIC = 0x11;
const music = (hasLhdc: boolean) => [MUSIC, 0x0b, 0x00, hasLhdc ? 0x0b : 0x03, 0x00];

const shownMode = () => `${[headsetMode.isGame, headsetMode.hasLhdc]}`;

/** What the app and the headset say to each other. */
export class HeadsetLink {
  private readonly record = new HeldRecord(headsetMode);
  private readonly requests = new RequestManage(() => this.start());
  /** To play music the headset leaves, and waits for the phone to bring it back. */
  private linkPending = false;
  private address = '';
  /** The last one sent. */
  private light: number[] = [];
  /** The mode that was chosen last, until the headset has told another. */
  private chosen?: string;
  /** What the last frame with a mode told. */
  private mode = '';

  constructor(private readonly model: HeadsetModel) {
    plumageBluetoothSerial.read.subscribe(({ state, data }) => {
      if (state && data) this.receive(data);
    });
  }

  /** Called again whenever the phone tells more of the same headset. */
  open({ address, version, battery, check }: StaticBluetoothDevice) {
    if (this.address !== address) this.requests.close();
    this.address = address;
    this.requests.open((payload) => {
      if (payload[0] === MUSIC) this.linkPending = true;
      return plumageBluetoothSerial.writeData(address, payload);
    });
    if (!version || battery == null || !check) return;
    this.start();
    void checkHeadsetUpdate(this.model, version, true);
  }

  close(address: string) {
    this.requests.close();
    this.bringBack(address).catch((error) => Log.i('HeadsetModel', error));
  }

  /** Asks for the mode, and gives the headset its light. */
  private start() {
    this.sendRequestLowState();
    this.sendLedColorParam();
  }

  private sendRequestLowState() {
    this.requests.addCommand({ payload: QUERY, isReply: isMode });
    this.requests.request();
  }

  sendLedColorParam() {
    this.addLight();
    this.requests.request();
  }

  /** The light goes first; the headset's reply to it lets the mode follow. */
  changeMode(isGame: boolean, hasLhdc = headsetMode.hasLhdc) {
    const end = this.record.wish({ isGame, hasLhdc });
    this.chosen = shownMode();
    this.model.notifyListeners();
    const loading = showLoadingDialog();
    this.addLight();
    this.requests.addCommand({
      payload: isGame ? GAME : music(hasLhdc),
      isReply: isMode,
      onEnd: () => {
        end(false); // which shows what the headset has told
        loading.close();
        this.model.notifyListeners();
      },
    });
    this.requests.request();
  }

  /** Answers whether the headset has taken the image in a file. */
  startOta(address: string, path: string, onProgress: (percent: number) => void) {
    Log.i('HeadsetModel', `startOta: ${path}`);
    const read = ({ otaState, otaProgress }: OtaState) => {
      const event = `OtaState{otaState: ${otaState}, otaProgress: ${otaProgress}}`;
      Log.i('HeadsetModel', `device ota: ${event}`);
      Log.i('KeyboardModel', `otaState: ${event}`);
      if (otaState === RUNNING) return otaProgress ?? 0;
      return otaState === SUCCEEDED || (otaState === FAILED ? false : undefined);
    };
    return firstValueFrom(endsOf(plumageBluetoothSerial.ota(address, path), read, onProgress));
  }

  private async bringBack(address: string) {
    if (!this.linkPending) return;
    this.linkPending = false;
    Log.i('HeadsetModel', `before _connectLink : ${address}`);
    const isBack = await plumageBluetoothSerial.connectLink(address);
    Log.i('HeadsetModel', `after _connectLink : ${isBack}`);
  }

  private receive(frame: Uint8Array) {
    const told = readMode(frame);
    if (told) this.record.hold(told);
    this.requests.response(frame);
    if (!told) return;
    this.mode = modeOf(frame);
    this.model.notifyListeners();
    if (this.chosen && this.chosen !== shownMode()) {
      this.chosen = undefined;
      setTimeout(() => this.model.isConnected && this.sendRequestLowState(), SETTLING);
    }
    // Each mode has a colour of its own.
    if (`${headsetLight.command(headsetMode.isGame)}` !== `${this.light}`) this.sendLedColorParam();
  }

  private addLight() {
    this.light = headsetLight.command(headsetMode.isGame);
    // A headset may answer it with the mode that it has told before.
    const isReply = (frame: Uint8Array) => !isMode(frame) || modeOf(frame) === this.mode;
    this.requests.addCommand({ payload: this.light, isReply });
  }
}

function readMode([kind, code, end, ...rest]: Uint8Array): Partial<typeof headsetMode> | undefined {
  if ((end !== 0 && end !== 1) || rest.length) return undefined;
  if (kind === 1 && code === 1) return { isGame: true };
  if (kind === 0 && code === 0x03) return { isGame: false, hasLhdc: false };
  if (kind === 0 && code === 0x0b) return { isGame: false, hasLhdc: true };
  return undefined;
}

const isMode = (frame: Uint8Array) => readMode(frame) !== undefined;
/** The last byte of a mode may change from frame to frame. */
const modeOf = (frame: Uint8Array) => `${frame.subarray(0, 2)}`;
