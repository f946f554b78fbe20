import { expect, test, vi } from 'vitest';
import { createPhone } from '../phone/create_phone';
import { surround } from './surround';

test('paired accessories come with the phone, the others when it first looks for somebody', async () => {
  const phone = createPhone();
  const connections: unknown[] = [];
  phone.events('bluetooth_serial/deviceState').subscribe((device) => connections.push(device));
  surround(phone);
  const name = 'Varnel Kite Tonelet';
  await vi.waitFor(() => expect(connections).toMatchObject([{ name, isConnected: true }]));
  expect(phone.accessories).toMatchObject([{ name }]);
  await phone.invoke('bluetooth_le/methods', 'startScan');
  await vi.waitFor(() => expect(phone.accessories.length).toBeGreaterThan(1));
  await phone.lookAround(); // until the last has come
});
