import { beforeEach, expect, test, vi } from 'vitest';
import { Gamepad } from '../../../simulator/accessories/gamepad/gamepad';
import { serveBluetoothLe } from '../../../simulator/phone/bluetooth_le';
import { createPhone } from '../../../simulator/phone/create_phone';
import { BleDevice } from '../../plugins/bluetooth_le/bluetooth_le';
import { connectHost } from '../../plugins/channel';
import { SpUtil } from '../kit/sp_util';
import { GamepadModel } from './gamepad_model';

let pad: Gamepad;
let model: GamepadModel;

const pass = (time: number) => vi.advanceTimersByTimeAsync(time);
const shown = () =>
  Object.fromEntries(pad.rows().map((row) => [row.label, 'value' in row ? row.value : undefined]));

beforeEach(async () => {
  vi.useFakeTimers();
  const phone = createPhone();
  connectHost(phone);
  await SpUtil.getInstance();
  pad = new Gamepad();
  serveBluetoothLe(phone, [pad]);
  model = new GamepadModel();
  const device = new BleDevice(pad.remoteId);
  device.lastAdvertisedName = pad.name;
  void model.connect(device);
  await vi.dynamicImportSettled();
  await pass(2000);
});

test('the gamepad tells what it is, and keeps what it is sent', async () => {
  expect(model).toMatchObject({
    connected: true,
    battery: 80,
    firmwareVersion: 'HQ19210101V1',
    padName: 'Varnel Kite HQ19',
    padMode: 2,
  });
  void model.writeJoystick(-1, 300, 40);
  void model.writeGamepadKey([{ keySequence: 1, keyType: 0, keyX: 12, keyY: 700 }]);
  void model.writeMacroKey(2, 2, 6, [
    [1, 2],
    [3, 4],
  ]);
  void model.writeGamePadDirection(1);
  void model.writeScreenPixels(1080, 2400, 360, 800);
  void model.save();
  await pass(100);
  expect(shown()).toMatchObject({ LT: 'tap 12,700', Saved: 'yes' });
});
