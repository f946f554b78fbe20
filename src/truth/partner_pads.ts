import { firstRecord } from '../../simulator/accessories/partner_pads/pad_record';
import type { PadType } from '../../simulator/accessories/partner_pads/pad_types';
import { PartnerPad } from '../../simulator/accessories/partner_pads/partner_pad';
import { serveBluetoothLe } from '../../simulator/phone/bluetooth_le';
import type { SimulatedPhone } from '../../simulator/phone/simulated_phone';
import { CacheDeviceManager } from '../app/bluetooth/cache_device_manager';
import { GamepadBleModel } from '../partner/gamepad_ble_model';
import '../partner/pad/pad';
import { defaultSet } from '../partner/record/default_records';
import type { Pair } from './walk';

/** The app keeps what it knows of an accessory by its id, so each one has its own. */
let made = 0;

/** A pad of this type, which the app has connected before. */
export const partnerPad =
  (type: PadType) =>
  (phone: SimulatedPhone): Pair => {
    const accessory = new PartnerPad(type, `71:${(made++).toString(16)}`);
    serveBluetoothLe(phone, [accessory]);
    CacheDeviceManager.addDevice(accessory.name, accessory.address);
    const model = new GamepadBleModel();
    const { memory } = accessory;
    return {
      accessory,
      idle: { 1: 0xff },
      commands: [[0x04], [0x0b], [0x0e], [0xd4], [0xd6], [0xd7], [0xef], [0xfc]],
      acts: {
        'the home is opened': () => void model.pad?.readAll(),
        'report rate': (random) => void model.pad?.writeDpiConfig(random(3)).catch(() => {}),
        'a configuration': (random) => {
          const set = defaultSet(model.pad?.configLength ?? 0);
          set.pa.stickTurn = random(256);
          void model.pad?.apply(set).catch(() => {});
        },
        'another battery': (random) => accessory.become({ battery: random(100) }),
        'another protocol': (random) => accessory.become({ protocol: `${48 + random(8)}` }),
        'another record': (random) =>
          accessory.become({
            kept: { ...memory.value.kept, record: firstRecord(random(2) ? 144 : 240) },
          }),
      },
      shown() {
        const { pad } = model;
        return {
          isConnected: model.connectionState === 'connected' && !pad?.closed,
          id: pad?.devUuid,
          version: pad?.firmwareVersion,
          battery: pad?.battery,
          protocol: pad?.zkmVersion,
          isXinput: pad?.isXinput,
          rate: pad?.dpiLevel,
          record: `${pad?.record}`,
        };
      },
      held() {
        const { version, battery, protocol } = memory.value;
        return {
          isConnected: true,
          id: Buffer.from(accessory.id).toString('hex'),
          version,
          battery: `${battery}%`,
          protocol: Number(protocol),
          isXinput: true,
          rate: accessory.held.rate,
          record: `${accessory.held.record}`,
        };
      },
    };
  };
