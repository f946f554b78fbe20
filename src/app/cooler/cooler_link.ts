import { filter, firstValueFrom, interval, map, type Subscription, timeout, timer } from 'rxjs';
import type { BleDevice } from '../../plugins/bluetooth_le/bluetooth_le';
import { GattConnection } from '../bluetooth/gatt_connection';
import { HeldRecord } from '../bluetooth/held_record';
import { Log } from '../kit/log';
import { SpUtil } from '../kit/sp_util';
import { coolerFrame, Group } from './cooler_frames';
import { CoolerLog } from './cooler_log';
import type { CoolerDeviceBean, CoolerModel } from './cooler_model';
import { CoolerReadings, PROTECTION_ON } from './cooler_readings';
import { CoolerTimeOff } from './cooler_time_off';
import { editionOf } from './cooler_types';
import { CoolerLight } from './light/cooler_light';
import { CoolerOta } from './ota/cooler_ota';
import { RequestManage, ROUND } from './request_manage';

const services = ['0000a0a0-3c17-d293-8e48-14fe2e4da212', '00010203-0405-0607-0809-0a0b0c0d1912'];
const uuids = {
  frames: '0000a001-0000-1000-8000-00805f9b34fb',
  replies: '0000a002-0000-1000-8000-00805f9b34fb',
  log: '0000a003-0000-1000-8000-00805f9b34fb',
  image: '00010203-0405-0607-0809-0a0b0c0d2b12',
};
const newConnection = () => new GattConnection(services, uuids);
export type CoolerConnection = ReturnType<typeof newConnection>;

const START_UP_DELAY = 3000;
const LOW_VOLTAGE_DELAY = 4000;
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
  connection = newConnection();
  private readonly record: HeldRecord<CoolerDeviceBean>;
  private readonly readings: CoolerReadings;
  private polling?: Subscription;
  /** The cooler that the record tells of. */
  private remoteId?: string;

  constructor(private readonly model: CoolerModel) {
    this.light = new CoolerLight(model, this.requests);
    this.timeOff = new CoolerTimeOff(model, this.requests);
    this.ota = new CoolerOta(model, this.requests);
    this.record = new HeldRecord(model.coolerDeviceBean);
    this.readings = new CoolerReadings(model, this.record);
  }

  /** Begins to talk with a cooler that has just been connected. */
  async open(device: BleDevice) {
    this.close();
    const { connection } = this;
    if (device.remoteId !== this.remoteId)
      this.record.hold({ fanMode: -1, lowTempProtection: undefined });
    this.remoteId = device.remoteId;
    // What is stored of the timer may be another cooler's.
    if (SpUtil.getString('cooler_name_key') !== device.remoteId)
      void SpUtil.remove('cooler_time_off');
    void SpUtil.putString('cooler_name_key', device.remoteId);
    void SpUtil.putString('cooler_address_key', device.lastAdvertisedName);

    await connection.discover(device);
    if (!connection.find('replies')) return;
    await connection.listen('replies', (bytes) => this.receive(bytes));
    if (connection.closed) return;
    this.requests.open((bytes) => this.write(bytes));
    this.startUp();
    connection
      .listen('log', (bytes) => this.log.receive(bytes))
      .catch((error) => Log.i('CoolerLink', error));
  }

  /** Ends what belongs to the connection; commands given meanwhile never reach the next cooler. */
  close() {
    this.connection.unsubscribe();
    this.connection = newConnection();
    this.light.forget();
    this.stopReadings();
    this.requests.close();
    this.record.hold({ firmwareVersion: '', temperature: undefined });
  }

  async sendFanMode(mode: number) {
    const { fan, fanModes, fanLevels, otherLevel } = this.traits;
    const sent = fanModes?.[mode] ?? mode;
    const choice = fan.choices.find(({ mode }) => mode === sent);
    const modeFrame = coolerFrame(Group.fanMode, 0, sent);
    const levelFrame = coolerFrame(
      Group.fanLevel,
      0,
      choice?.level ?? fanLevels[sent] ?? otherLevel,
    );
    Log.i('DeviceManagerPage', `setFanMode: ${modeFrame}`);
    Log.i('DeviceManagerPage', `setCoolerValue: ${levelFrame}`);
    const end = this.record.wish({ fanMode: mode });
    void this.requests.ask(modeFrame);
    void this.requests.ask(levelFrame);
    await this.requests.read(this.readings.fanMode);
    end(false); // which shows what the cooler has told
    this.model.notifyListeners();
  }

  async sendLowTECControl(on: boolean) {
    const end = this.record.wish({ lowTempProtection: on });
    const frame = coolerFrame(Group.temperature, 40, on ? PROTECTION_ON : 0);
    end((await this.requests.ask(frame)) !== undefined);
    this.model.notifyListeners();
  }

  /** The readings rest during an update, and go on when it has failed. */
  async startOta(path: string, onProgress: (percent: number) => void) {
    // The offer ends with the connection: the next cooler may be of another kind.
    if (this.ota.running || !this.model.hasNewFirmware) return false;
    const { connection, remoteId } = this;
    const { firmwareVersion } = this.model.coolerDeviceBean;
    this.stopReadings();
    if (await this.ota.startOta(connection, path, onProgress))
      return this.returnsRenewed(firmwareVersion, remoteId);
    if (!connection.closed) {
      if (this.traits.hasTimeOff) this.requests.want(this.timeOff.reading);
      this.poll(0);
    }
    return false;
  }

  /**
   * Answers after the restart: a cooler that refuses the image says nothing, and comes back as it
   * was. Of one that stays away, or leaves its place to another, nothing is known.
   */
  private returnsRenewed(oldVersion: string, remoteId?: string) {
    const isNew = interval(500).pipe(
      map(() => this.model.coolerDeviceBean.firmwareVersion),
      filter((version) => version !== ''),
      map((version) => (this.remoteId === remoteId ? version !== oldVersion : undefined)),
      timeout(LONGEST_RESTART),
    );
    return firstValueFrom(isNew).catch(() => undefined);
  }

  private get traits() {
    const { coolerType, coolerDeviceBean } = this.model;
    return editionOf(coolerType, coolerDeviceBean.firmwareVersion);
  }

  private write(bytes: number[]) {
    return this.connection.write('frames', bytes, { withoutResponse: true });
  }

  private receive(bytes: Uint8Array) {
    if (THIRD_SENSOR.every((byte, index) => bytes[index] === byte))
      this.readings.responseThirdNtc(bytes);
    else this.requests.response(bytes);
  }

  private startUp() {
    const { readings, light, timeOff, requests } = this;
    const { hasLowTempProtection, hasTimeOff, needsStrongCharger } = this.traits;
    requests.want(readings.fanMode);
    requests.want(readings.temperature);
    requests.want(light.reading);
    requests.want(hasLowTempProtection ? readings.lowTECControl : light.stateReading);
    requests.want(readings.firmwareVersion);
    if (hasTimeOff) requests.want(timeOff.reading);
    this.poll(START_UP_DELAY);
    if (needsStrongCharger)
      this.connection.add(
        timer(START_UP_DELAY + LOW_VOLTAGE_DELAY).subscribe(
          () => void requests.read(readings.lowVoltage),
        ),
      );
  }

  /** Reads the temperature again and again, and whatever else the cooler still has to tell. */
  private poll(delay: number) {
    this.polling = timer(delay, ROUND).subscribe(() => {
      this.requests.readUnread(this.readings.temperature);
    });
  }

  private stopReadings() {
    this.polling?.unsubscribe();
    this.timeOff.stopTimeTask();
  }
}
