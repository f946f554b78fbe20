import { showToast } from '../kit/dialogs/toast';
import { bus } from '../kit/event_bus';
import { Log } from '../kit/log';
import { S } from '../text/s';
import { checkCoolerUpdate } from './check_cooler_update';
import { coolerFrame, Group, wordOf } from './cooler_frames';
import type { CoolerModel } from './cooler_model';
import { notifyReading } from './notify_reading';
import type { RequestManage } from './request_manage';

export const PROTECTION_ON = 255;
const READ_PROTECTION = 250;
const HIGHEST_TEMPERATURE = 50;
/** Of the thermistor, in millivolts. */
const SUPPLY_VOLTAGE = 3000;

/** Of a cold plate; 128 is its hottest value, not its coldest. */
const signed = (byte: number) => (byte > 128 ? byte - 256 : byte);

/** Degrees Celsius from the millivolts at a thermistor (B = 4250 against 25 °C). */
function thermistorTemperature(millivolts: number) {
  const resistance = (millivolts * 7.5) / (SUPPLY_VOLTAGE - millivolts);
  return Math.trunc(1 / (Math.log(resistance) / 4250 + 0.0033540164346805303) - 273.15);
}

/** Lets a cold plate's temperature fall by 2 and rise by 1 where it seems to jump further. */
function smooth(temperature: number, last: number) {
  if (temperature > 5 || last > 5) return temperature;
  if (last - temperature > 2) return last - 2;
  return last - temperature < -2 ? last + 1 : temperature;
}

/** What the cooler tells of itself: the questions, and the way of the answers into the record. */
export class CoolerReadings {
  private lastTemperature = 0;

  constructor(
    private readonly model: CoolerModel,
    private readonly requests: RequestManage,
  ) {}

  queueFanMode() {
    this.requests.addCommand(coolerFrame(Group.fanMode, 16, 0), ([, , , , mode = 0]) => {
      this.bean.fanMode = mode;
      this.model.notifyListeners();
    });
  }

  queueTemperature() {
    this.requests.addCommand(coolerFrame(Group.temperature, 0, 0), (reply) =>
      this.responseNtc(reply),
    );
  }

  queueLowTECControl() {
    const frame = coolerFrame(Group.temperature, 40, READ_PROTECTION);
    this.requests.addCommand(frame, ([, , , , state]) => {
      this.bean.lowTempProtection = state === PROTECTION_ON;
      this.model.notifyListeners();
    });
  }

  queueFirmwareVersion() {
    this.requests.addCommand(coolerFrame(Group.firmware, 48, 0), (reply) => {
      if (reply.length < 4) return;
      const version = new TextDecoder('utf-8', { fatal: true }).decode(reply.subarray(4));
      Log.i('CoolerModel', `固件版本: ${version}`);
      this.bean.firmwareVersion = version;
      void checkCoolerUpdate(this.model, version, true);
      this.model.notifyListeners();
    });
  }

  /** Warns of a charger that is too weak. */
  queueLowVoltage() {
    this.requests.addCommand(coolerFrame(Group.power, 16, 0), (reply) => {
      if (reply.length <= 8) return;
      const voltages = [wordOf(reply[5], reply[6]), wordOf(reply[7], reply[8])];
      if (!voltages.some((voltage) => voltage > 240 && voltage < 640))
        showToast(S.toast_low_voltage);
    });
  }

  /** Takes what the cooler's third sensor tells unasked. */
  responseThirdNtc([, , , temperature]: Uint8Array) {
    if (temperature === undefined) return;
    this.setTemperature(temperature > 127 ? temperature - 256 : temperature);
  }

  private get bean() {
    return this.model.coolerDeviceBean;
  }

  private responseNtc(reply: Uint8Array) {
    const { lowestTemperature, isJumpy, coldAlert } = this.model.coolerType;
    const told = wordOf(reply[5], reply[6]);
    if (lowestTemperature === undefined) {
      const isVoltage = reply.length > 6 && told > 0 && told < SUPPLY_VOLTAGE;
      if (isVoltage) this.setTemperature(thermistorTemperature(told));
      return;
    }
    if (reply.length <= 8) return;
    let temperature = Math.min(HIGHEST_TEMPERATURE, Math.max(lowestTemperature, signed(told)));
    if (isJumpy) {
      temperature = smooth(temperature, this.lastTemperature);
      this.lastTemperature = temperature;
    }
    this.setTemperature(temperature);
    if (coldAlert) bus.emit('showTECDialog', [this.model]);
  }

  private setTemperature(temperature: number) {
    this.bean.temperature = temperature;
    notifyReading(this.model);
  }
}
