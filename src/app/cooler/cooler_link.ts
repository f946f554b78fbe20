import {
  filter,
  firstValueFrom,
  interval,
  map,
  Subscription,
  takeWhile,
  timeout,
  timer,
} from 'rxjs';
import type { BleCharacteristic, BleDevice } from '../../plugins/bluetooth_le/bluetooth_le';
import { Log } from '../kit/log';
import { SpUtil } from '../kit/sp_util';
import { coolerFrame, Group } from './cooler_frames';
import { CoolerLog } from './cooler_log';
import type { CoolerModel } from './cooler_model';
import { CoolerReadings, PROTECTION_ON } from './cooler_readings';
import { CoolerTimeOff } from './cooler_time_off';
import { editionOf } from './cooler_types';
import { CoolerLight } from './light/cooler_light';
import { CoolerOta } from './ota/cooler_ota';
import { RequestManage } from './request_manage';

const Characteristic = {
  write: '0000a001-0000-1000-8000-00805f9b34fb',
  notify: '0000a002-0000-1000-8000-00805f9b34fb',
  log: '0000a003-0000-1000-8000-00805f9b34fb',
};

const START_UP_DELAY = 3000;
const LOW_VOLTAGE_DELAY = 4000;
const TEMPERATURE_PERIOD = 2000;
/** The temperature is told more often: a cooler that says nothing for so long has missed commands. */
const LONGEST_SILENCE = 3500;
const LONGEST_RESTART = 60_000;

/** What the third temperature sensor tells begins so; no command asks for it. */
const THIRD_SENSOR = [132, Group.temperature, 1];

/** The model's link, made when it is first asked for. */
export function linkOf(model: CoolerModel) {
  model.link ??= new CoolerLink(model);
  return model.link;
}

/** What the app and the cooler say to each other. */
export class CoolerLink {
  readonly requests = new RequestManage();
  readonly light: CoolerLight;
  readonly timeOff: CoolerTimeOff;
  readonly log = new CoolerLog((bytes) => this.write(bytes));
  readonly ota: CoolerOta;
  /** Another object for each connection; whatever belongs to one ends with it. */
  connection = new Subscription();
  private readonly readings: CoolerReadings;
  private polling?: Subscription;
  private characteristicWrite?: BleCharacteristic;
  private lastHeard = 0;

  constructor(private readonly model: CoolerModel) {
    this.light = new CoolerLight(model, this.requests);
    this.timeOff = new CoolerTimeOff(model, this.requests);
    this.ota = new CoolerOta(model, this.requests);
    this.readings = new CoolerReadings(model, this.requests);
  }

  /** Begins to talk with a cooler that has just been connected. */
  async open(device: BleDevice) {
    this.close();
    const { connection } = this;
    void SpUtil.putString('cooler_name_key', device.remoteId);
    void SpUtil.putString('cooler_address_key', device.lastAdvertisedName);

    const services = await device.discoverServices();
    if (connection.closed) return;
    this.model.services = services;
    const characteristics = services.flatMap((service) => service.characteristics);
    const find = (uuid: string) => characteristics.find((found) => found.uuid === uuid);
    this.characteristicWrite = find(Characteristic.write);
    const notify = find(Characteristic.notify);
    if (!notify) return;
    await this.listen(notify, (bytes) => this.receive(bytes));
    if (connection.closed) return;
    this.lastHeard = performance.now();
    this.requests.open((bytes) => void this.write(bytes));
    connection.add(timer(START_UP_DELAY).subscribe(() => this.startUp()));
    const log = find(Characteristic.log);
    if (log)
      this.listen(log, (bytes) => this.log.receive(bytes)).catch((error) =>
        Log.i('CoolerLink', error),
      );
  }

  /** Ends what belongs to the connection; commands given meanwhile never reach the next cooler. */
  close() {
    this.connection.unsubscribe();
    this.connection = new Subscription();
    this.characteristicWrite = undefined;
    this.light.isKnown = false;
    this.stopReadings();
    this.requests.close();
  }

  sendFanMode(mode: number) {
    const { fanModes, fanLevels, otherLevel } = this.traits;
    this.requests.addCommand(coolerFrame(Group.fanMode, 0, fanModes?.[mode] ?? mode));
    this.requests.addCommand(coolerFrame(Group.fanLevel, 0, fanLevels[mode] ?? otherLevel));
    this.readings.queueFanMode();
    this.requests.request();
  }

  sendLowTECControl(on: boolean) {
    this.requests.addCommand(coolerFrame(Group.temperature, 40, on ? PROTECTION_ON : 0));
    this.requests.request();
  }

  /** The readings rest during an update, and go on when it has failed. */
  async startOta(path: string, onProgress: (percent: number) => void) {
    // The offer ends with the connection: the next cooler may be of another kind.
    if (this.ota.running || !this.model.hasNewFirmware) return false;
    const { connection } = this;
    const { firmwareVersion } = this.model.coolerDeviceBean;
    this.stopReadings();
    if (await this.ota.startOta(path, onProgress)) return this.returnsRenewed(firmwareVersion);
    if (!connection.closed) {
      if (this.traits.hasTimeOff) this.timeOff.queueRead();
      this.pollTemperature();
    }
    return false;
  }

  /** Answers after the restart: a cooler that refuses the image says nothing, and comes back as it was. */
  private returnsRenewed(oldVersion: string) {
    const isNew = interval(500).pipe(
      map(() => this.model.coolerDeviceBean.firmwareVersion),
      filter((version) => version !== ''),
      map((version) => version !== oldVersion),
      timeout(LONGEST_RESTART),
    );
    return firstValueFrom(isNew).catch(() => false);
  }

  private get traits() {
    const { coolerType, coolerDeviceBean } = this.model;
    return editionOf(coolerType, coolerDeviceBean.firmwareVersion);
  }

  private write(bytes: number[]) {
    return this.model.writeCharacteristic(this.characteristicWrite, bytes, {
      withoutResponse: true,
    });
  }

  /** Hands on what the characteristic tells until the connection ends. */
  private async listen(characteristic: BleCharacteristic, take: (bytes: Uint8Array) => void) {
    const told = characteristic.values.pipe(filter(({ source }) => source === 'notified'));
    this.connection.add(told.subscribe(({ bytes }) => take(bytes)));
    await characteristic.setNotifyValue(true);
  }

  private receive(bytes: Uint8Array) {
    const silence = performance.now() - this.lastHeard;
    this.lastHeard = performance.now();
    if (silence > LONGEST_SILENCE && !this.ota.running) this.readDeviceInfo();
    if (THIRD_SENSOR.every((byte, index) => bytes[index] === byte))
      this.readings.responseThirdNtc(bytes);
    else this.requests.response(bytes);
  }

  private startUp() {
    this.readDeviceInfo();
    this.pollTemperature();
    if (this.traits.needsStrongCharger)
      this.connection.add(
        timer(LOW_VOLTAGE_DELAY).subscribe(() => {
          this.readings.queueLowVoltage();
          this.requests.request();
        }),
      );
  }

  private readDeviceInfo() {
    const { hasLowTempProtection, hasTimeOff } = this.traits;
    const { readings, light, requests } = this;
    readings.queueFanMode();
    readings.queueTemperature();
    requests.addCommand(coolerFrame(Group.light, 24, 0), (reply) =>
      light.responseLightEffectModel(reply),
    );
    if (hasLowTempProtection) readings.queueLowTECControl();
    else
      requests.addCommand(coolerFrame(Group.light, 16), (reply) =>
        light.responseLightEffectState(reply),
      );
    // Which looks for an update as well, so once in a connection is enough.
    if (!this.model.coolerDeviceBean.firmwareVersion) readings.queueFirmwareVersion();
    if (hasTimeOff) this.timeOff.queueRead();
    requests.request();
  }

  private pollTemperature() {
    this.polling?.unsubscribe();
    this.polling = interval(TEMPERATURE_PERIOD)
      .pipe(takeWhile(() => this.model.isConnected))
      .subscribe(() => {
        this.readings.queueTemperature();
        this.requests.request();
      });
  }

  private stopReadings() {
    this.polling?.unsubscribe();
    this.timeOff.stopTimeTask();
  }
}
