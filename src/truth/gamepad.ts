import { Gamepad } from '../../simulator/accessories/gamepad/gamepad';
import { serveBluetoothLe } from '../../simulator/phone/bluetooth_le';
import type { SimulatedPhone } from '../../simulator/phone/simulated_phone';
import { CacheDeviceManager } from '../app/bluetooth/cache_device_manager';
import { linkOf } from '../app/gamepad/gamepad_link';
import { GamepadModel } from '../app/gamepad/gamepad_model';
import type { Pair } from './walk';

/** The app keeps what it knows of an accessory by its id, so each one has its own. */
let made = 0;

/** A gamepad that the app has connected before. */
export function gamepad(phone: SimulatedPhone): Pair {
  const accessory = new Gamepad(undefined, `19:${made++}`);
  serveBluetoothLe(phone, [accessory]);
  CacheDeviceManager.addDevice(accessory.name, accessory.address);
  const model = new GamepadModel();
  const held = () => accessory.memory.value;
  return {
    accessory,
    commands: [[1]],
    acts: {
      'another mode at the gamepad': (random) => accessory.turnTo(random(4)),
      'another firmware'(random) {
        accessory.memory.change({ version: `HQ1920${random(1000)}V0` });
        accessory.restart();
      },
      calibration: () => linkOf(model).readCalibration().subscribe(),
    },
    shown: () => ({
      isConnected: model.isConnected,
      version: model.rawFirmwareVersion,
      battery: model.battery,
      mode: model.padMode,
    }),
    held: () => ({
      isConnected: true,
      version: held().version,
      battery: held().battery,
      mode: 2,
    }),
  };
}
