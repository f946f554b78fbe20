import { entriesOf } from '../../simulator/accessories/keyboard/key_table';
import { Keyboard } from '../../simulator/accessories/keyboard/keyboard';
import publications from '../../simulator/accessories/keyboard/keyboard_publications';
import { serveBluetoothLe } from '../../simulator/phone/bluetooth_le';
import type { SimulatedPhone } from '../../simulator/phone/simulated_phone';
import { memoryTexts } from '../../simulator/phone/storage';
import { CacheDeviceManager } from '../app/bluetooth/cache_device_manager';
import { KeyInfo } from '../app/stored_games/key_info';
import '../app/keyboard/keyboard_link';
import { newKeyboardMappingData } from '../app/keyboard/keyboard_mapping_data';
import { KeyboardModel } from '../app/keyboard/keyboard_model';
import type { Pair } from './walk';

/** The app keeps what it knows of an accessory by its id, so each one has its own. */
let made = 0;

export function gamingKeyboard(phone: SimulatedPhone): Pair {
  const accessory = new Keyboard(memoryTexts(), `20:${made++}`);
  serveBluetoothLe(phone, [accessory]);
  CacheDeviceManager.addDevice(accessory.name, accessory.address);
  const model = new KeyboardModel();

  /** The place of the one key that the newest layout has. */
  let place: unknown;
  return {
    accessory,
    commands: [[0x04], [0xb2], [0xb4], [0xc0], [0xc1]],
    acts: {
      layout(random) {
        // Such places survive the way through the keyboard's coarser ones.
        const [x, y] = [75 * random(32), 135 * random(8)];
        place = { x, y };
        const key = { keyCode: KeyInfo.fromName('W').keyCode, x, y, keyType: 'normal' };
        void model.sync({ ...newKeyboardMappingData(), keyList: [key] }, []);
      },
      async update() {
        const [file, KeyWords] =
          accessory.memory.value.bank === 'A' ? ['keyboard_b', 'K105'] : ['keyboard_a', 'K107'];
        model.updateData = { KeyWords };
        await phone.disk.change(file, publications.files[`/updates/${file}.bin`]);
        await model.startOta(file, () => {});
      },
      'reports of keys': (random) =>
        random(2) ? model.openReceiverKeyboardData() : model.closeReceiverKeyboardData(),
    },
    shown: () => ({
      isConnected: model.isConnected,
      version: model.firmwareVer,
      bank: model.versionAB,
      battery: model.battery,
      place,
    }),
    held() {
      const { version, bank, battery, table } = accessory.memory.value;
      const [key] = entriesOf(table);
      return {
        isConnected: true,
        version,
        bank,
        battery,
        place: key && { x: key.x, y: key.y },
      };
    },
  };
}
