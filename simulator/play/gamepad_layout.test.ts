import { expect, test, vi } from 'vitest';
import { GamepadModel } from '../../src/app/gamepad/gamepad_model';
import { BleDevice } from '../../src/plugins/bluetooth_le/bluetooth_le';
import { connectHost } from '../../src/plugins/channel';
import { Gamepad } from '../accessories/gamepad/gamepad';
import { serveBluetoothLe } from '../phone/bluetooth_le';
import { createPhone } from '../phone/create_phone';
import { firstLayout, sendLayout } from './gamepad_layout';

test('the gamepad touches the screen where the overlay draws its keys', async () => {
  vi.useFakeTimers();
  const phone = createPhone();
  connectHost(phone);
  const gamepad = new Gamepad();
  serveBluetoothLe(phone, [gamepad]);
  void new GamepadModel().connect(new BleDevice(gamepad.address));
  await vi.dynamicImportSettled();
  await vi.advanceTimersByTimeAsync(2000);

  const places: Record<string, string> = {};
  gamepad.touches.subscribe(({ key, ways }) => {
    places[key] = ways.map(({ points }) => points.map(inPercent).join(' to ')).join('; ');
  });
  const { points, kinds } = firstLayout;
  void sendLayout(phone, {
    stick: [0.2, 0.5],
    points: { ...points, LT: [0.25, 0.5] },
    kinds: { ...kinds, LB: '1', Up: '4' },
  });
  await vi.dynamicImportSettled();
  await vi.advanceTimersByTimeAsync(2000);
  for (const row of gamepad.rows()) if ('press' in row) row.press();
  expect(places).toMatchObject({
    LT: '25,50',
    LB: '96,44; 96,44; 96,44; 96,44; 96,44',
    Up: '50,50 to 65,50',
    Down: '96,86',
    'Stick up': '20,50 to 20,27',
  });
});

const inPercent = (point: readonly number[]) => `${point.map((share) => Math.round(share * 100))}`;
