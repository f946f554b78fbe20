import type { Subscription } from 'rxjs';
import {
  BluetoothConnection,
  type BluetoothDevice,
  bluetoothSerial,
  STATE_OFF,
} from '../../../plugins/bluetooth_serial/bluetooth_serial';
import type { BluetoothDeviceBean } from '../../bluetooth/bluetooth_device_bean';
import { Log } from '../../kit/log';
import { BasePeripheral } from '../base_peripheral';
import type { PeripheralOtaState } from '../peripheral_state';
import { TwsEarphoneDevice } from './tws_earphone_device';
import { Command, changeFrame, copy, kindOf, queryFrame, store } from './tws_earphone_frames';

const NAME = 'Varnel Kite Tonelet';
const OPENING_DELAY = 2000;
const log = (message: unknown) => Log.i('TwsEarphoneSerialPeripheral', message);

const startUpQueries = [
  Command.Version,
  Command.Appearance,
  Command.Battery,
  Command.ClickEvents,
  Command.VoiceMode,
  Command.InsertEarCheck,
  Command.VoiceIndex,
  Command.ProcessMode,
];

/** Earbuds with older firmware don't answer the query for the volume of their prompts. */
const hasVoiceVolumeFeature = (version: string) => version >= 'EK38211115V0';

const found = (device: BluetoothDevice): BluetoothDeviceBean => ({
  name: NAME,
  address: device.address,
  serialDevice: device,
});

/** The serial link to the EK38 earbuds. */
export class TwsEarphoneSerialPeripheral extends BasePeripheral<TwsEarphoneDevice> {
  /** The record that the model and the pages share. Pages write their wishes into it. */
  private deviceBean = new TwsEarphoneDevice();
  /** What the earbuds hold as far as they told it. */
  private held = new TwsEarphoneDevice();
  /** The newest change of each kind that the earbuds haven't answered yet. */
  private readonly changes = new Map<Command, Uint8Array>();

  private connection?: BluetoothConnection;
  private opening?: ReturnType<typeof setTimeout>;
  private discovery?: Subscription;

  constructor() {
    super();
    void this.followBondedDevices();
    bluetoothSerial.deviceState.subscribe((device) => {
      if (this.state !== 'CONNECTING') this.follow(device);
    });
    bluetoothSerial.adapterState.subscribe((state) => {
      if (state !== STATE_OFF) return;
      this.initConnection();
      this.connectedDeviceSubject.next(undefined);
    });
  }

  scan(onFound: (device: BluetoothDeviceBean) => void) {
    this.cancelDiscovery();
    this.stateSubject.next('SCANING');
    this.discovery = bluetoothSerial.discovery.subscribe({
      next: (device) => {
        if (device.name !== NAME) return;
        onFound(found(device));
        this.stopScan();
      },
      error: (error) => {
        log(error);
        this.stateSubject.next('DISCONNECTED');
      },
    });
  }

  stopScan() {
    this.cancelDiscovery();
    this.stateSubject.next('SCANEND');
  }

  async connect(device: BluetoothDeviceBean) {
    this.stateSubject.next('CONNECTING');
    const bonded = await bluetoothSerial.bondDeviceAtAddress(device.address).catch((error) => {
      log(error);
      return false;
    });
    this.initConnection(bonded ? device.address : undefined);
    this.connectedDeviceSubject.next(bonded ? device : undefined);
  }

  /** 1 game mode, 0 music mode. */
  changeProcessMode(mode: number) {
    this.change(Command.ProcessMode, [mode]);
  }

  /** 0 Chinese, any other English. */
  changeVoiceMode(mode: number) {
    this.change(Command.VoiceMode, [mode]);
  }

  /** In-ear detection: 1 on, 0 off. */
  changeCheckInsert(flag: number) {
    this.change(Command.InsertEarCheck, [flag]);
  }

  changeVoiceIndex(index: number) {
    this.change(Command.VoiceIndex, [index, 0, 0]);
  }

  changeClickEvent(codes: number[]) {
    this.change(Command.ClickEvents, codes);
  }

  changeVoiceVolume(volume: number, onAnswer: (accepted: boolean) => void) {
    this.change(Command.VoiceVolume, [volume], onAnswer);
  }

  /** The link is left alone during an update. Then it begins anew, unless nothing has changed. */
  setOtaState(state: PeripheralOtaState) {
    this.otaState = state;
    if (state === 'SUCCESS' || !this.connection?.isConnected)
      this.initConnection(this.connectedDevice?.address);
  }

  /** Takes one frame of the earbuds. */
  receive(frame: Uint8Array) {
    const kind = kindOf(frame);
    if (!kind) return;
    if (kind === 'modeReport') this.hold(Command.ProcessMode, frame.subarray(5));
    else this.requests.onResponse(frame);
    this.deviceBeanSubject.next(this.deviceBean);
  }

  private cancelDiscovery() {
    void bluetoothSerial.cancelDiscovery().catch(log);
    this.discovery?.unsubscribe();
  }

  private async followBondedDevices() {
    try {
      for (const device of await bluetoothSerial.getBondedDevices()) this.follow(device);
    } catch (error) {
      log(error);
    }
  }

  private follow(device: BluetoothDevice) {
    if (device.name !== NAME) return;
    const { address = device.address } = this.connectedDevice ?? {};
    if (!device.isConnected && address !== device.address) return; // another pair in a drawer
    this.initConnection(device.isConnected ? device.address : undefined);
    this.connectedDeviceSubject.next(device.isConnected ? found(device) : undefined);
  }

  /** Opens the connection to earbuds that have just come, or forgets the ones that have gone. */
  private initConnection(address?: string) {
    if (this.otaState === 'UPDATING') return;
    clearTimeout(this.opening);
    this.discovery?.unsubscribe();
    this.stateSubject.next(address ? 'CONNECTED' : 'DISCONNECTED');
    if (address) this.opening = setTimeout(() => void this.open().catch(log), OPENING_DELAY);
    else this.deviceDisconnected();
  }

  private deviceDisconnected() {
    this.forgetValues();
    this.connection?.close();
    this.connection = undefined;
  }

  private forgetValues() {
    this.requests.clear();
    this.changes.clear();
    this.held = new TwsEarphoneDevice();
    this.deviceBean = new TwsEarphoneDevice();
    this.deviceBeanSubject.next(this.deviceBean);
  }

  private async open() {
    await this.reopen();
    this.forgetValues();
    for (const command of startUpQueries) this.query(command);
    this.requests.startRequest();
  }

  /** Replaces the connection and keeps the values. Fails when the earbuds have gone. */
  private async reopen() {
    const { address } = this.connectedDevice ?? {};
    if (!address) throw new Error('no earbuds to connect to');
    const connection = await BluetoothConnection.toAddress(address);
    if (this.connectedDevice?.address !== address) {
      connection.close();
      throw new Error('the earbuds have gone');
    }
    this.connection?.close();
    this.connection = connection;
    connection.input.subscribe((frame) => this.receive(frame));
  }

  private query(command: Command) {
    this.requests.addRequest({
      send: () =>
        this.connection?.isConnected ? this.connection.add(queryFrame(command)) : this.open(),
      isReply: (frame) => kindOf(frame) === 'queryReply' && frame[4] === command,
      onResponse: (reply) => {
        this.hold(command, reply.subarray(5));
        if (command === Command.ProcessMode && hasVoiceVolumeFeature(this.held.version))
          this.query(Command.VoiceVolume);
      },
    });
  }

  /** Sends a change. After a refusal the record shows again what the earbuds hold. */
  private change(command: Command, codes: number[], onAnswer?: (accepted: boolean) => void) {
    if (!this.connection) {
      onAnswer?.(false);
      return;
    }
    const payload = Uint8Array.from(codes);
    this.changes.set(command, payload);
    this.requests.request({
      send: async () => {
        if (!this.connection?.isConnected) await this.reopen();
        await this.connection?.add(changeFrame(command, payload));
      },
      isReply: (frame) => kindOf(frame) === 'changeReply' && frame[4] === command,
      onResponse: (reply) => {
        const accepted = reply[5] === 0;
        if (accepted) store(this.held, command, payload);
        if (this.changes.get(command) === payload) this.changes.delete(command);
        this.show(command);
        onAnswer?.(accepted);
      },
    });
  }

  private hold(command: Command, data: Uint8Array) {
    store(this.held, command, data);
    this.show(command);
  }

  /** Brings the record up to date, unless the user has chosen something newer. */
  private show(command: Command) {
    if (!this.changes.has(command)) copy(command, this.held, this.deviceBean);
  }
}
