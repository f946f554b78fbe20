import type { HeldRecord } from '../bluetooth/held_record';
import { lowFirstAt } from '../bluetooth/two_bytes';
import { withoutPadding } from '../bluetooth/without_padding';
import { between } from '../kit/between';
import { showToast } from '../kit/dialogs/toast';
import { bus } from '../kit/event_bus';
import { Log } from '../kit/log';
import { S } from '../text/s';
import { checkCoolerUpdate } from './check_cooler_update';
import { coolerFrame, Group } from './cooler_frames';
import type { CoolerDeviceBean, CoolerModel } from './cooler_model';
import { notifyReading } from './notify_reading';
import type { Reading } from './request_manage';

export const PROTECTION_ON = 255;
const READ_PROTECTION = 250;
const HIGHEST_TEMPERATURE = 50;
const TIME_TO_READ = 7000;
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

/** What the cooler tells of itself. */
export class CoolerReadings {
  private lastTemperature = 0;

  constructor(
    private readonly model: CoolerModel,
    private readonly record: HeldRecord<CoolerDeviceBean>,
  ) {}

  readonly fanMode: Reading = {
    command: coolerFrame(Group.fanMode, 16, 0),
    take: (reply) => {
      Log.i('CoolerModel', `档位参数获取: ${reply}`);
      this.hold({ fanMode: reply[4] ?? 0 });
    },
  };
  readonly temperature: Reading = {
    command: coolerFrame(Group.temperature, 0, 0),
    take: (reply) => this.responseNtc(reply),
  };
  readonly lowTECControl: Reading = {
    command: coolerFrame(Group.temperature, 40, READ_PROTECTION),
    // A long one of another operation tells the temperature, late or once more.
    isReply: ({ 2: operation, length }) => operation === 40 || length < 9,
    take: ([, , , , state]) => this.hold({ lowTempProtection: state === PROTECTION_ON }),
  };
  /** Looks for an update as well, so once in a connection is enough. */
  readonly firmwareVersion: Reading = {
    command: coolerFrame(Group.firmware, 48, 0),
    isFixed: true,
    take: (reply) => {
      const text = new TextDecoder('utf-8', { fatal: true }).decode(reply.subarray(4));
      const firmwareVersion = withoutPadding(text);
      Log.i('CoolerModel', `固件版本: ${reply} ${reply.length} ${firmwareVersion}`);
      this.hold({ firmwareVersion });
      void checkCoolerUpdate(this.model, firmwareVersion, true);
    },
  };
  /** Warns of a charger that is too weak. */
  readonly lowVoltage: Reading = {
    command: coolerFrame(Group.power, 16, 0),
    isFixed: true,
    take: (reply) => {
      if (reply.length <= 8) return;
      const voltages = [lowFirstAt(reply, 5), lowFirstAt(reply, 7)];
      if (!voltages.some((voltage) => voltage > 240 && voltage < 640))
        showToast(S.toast_low_voltage, { lasts: TIME_TO_READ });
    },
  };

  /** Takes what the cooler's third sensor tells unasked. */
  responseThirdNtc([, , , temperature]: Uint8Array) {
    if (temperature === undefined) return;
    this.setTemperature(temperature > 127 ? temperature - 256 : temperature);
  }

  private hold(told: Partial<CoolerDeviceBean>) {
    this.record.hold(told);
    this.model.notifyListeners();
  }

  private responseNtc(reply: Uint8Array) {
    const { lowestTemperature, isJumpy, coldAlert } = this.model.coolerType;
    const told = lowFirstAt(reply, 5);
    if (lowestTemperature === undefined) {
      const isVoltage = reply.length > 6 && told > 0 && told < SUPPLY_VOLTAGE;
      if (isVoltage) this.setTemperature(thermistorTemperature(told));
      return;
    }
    if (reply.length <= 8) return;
    let temperature = between(lowestTemperature, signed(told), HIGHEST_TEMPERATURE);
    if (isJumpy) {
      temperature = smooth(temperature, this.lastTemperature);
      this.lastTemperature = temperature;
    }
    this.setTemperature(temperature);
    if (coldAlert) bus.emit('showTECDialog', [this.model]);
  }

  private setTemperature(temperature: number) {
    this.record.hold({ temperature });
    notifyReading(this.model);
  }
}
