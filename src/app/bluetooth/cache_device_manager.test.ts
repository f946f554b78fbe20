import { expect, test } from 'vitest';
import { createPhone } from '../../../simulator/phone/create_phone';
import { connectHost } from '../../plugins/channel';
import { preferences } from '../../plugins/phone/preferences';
import { SpUtil } from '../kit/sp_util';
import { CacheDeviceManager } from './cache_device_manager';

test('devices are known under the name they were connected with, whatever was stored', async () => {
  connectHost(createPhone());
  await preferences.invoke('set', { key: 'devices', value: '{"Pad":["1","1"],"Old":"damaged"}' });
  await SpUtil.getInstance();
  for (const name of ['Pad', '', '__proto__', 'Pad']) CacheDeviceManager.addDevice(name, '2');

  expect(CacheDeviceManager.isKnown('Pad', '1')).toBe(true);
  expect(CacheDeviceManager.isKnown('Pad', '2')).toBe(true);
  expect(CacheDeviceManager.isKnown('', '2')).toBe(true);
  expect(CacheDeviceManager.isKnown('__proto__', '2')).toBe(true);
  expect(CacheDeviceManager.isKnown('', '1')).toBe(false);
  const stored = async () => (await preferences.invoke('getAll')).devices;
  await expect.poll(stored).toBe('{"Pad":["1","2"],"":["2"],"__proto__":["2"]}');

  // Another tab has connected one, and disconnected another.
  await preferences.invoke('set', { key: 'devices', value: '{"Pad":["2"],"Fan":["3"]}' });
  CacheDeviceManager.addDevice('Ear', '4');
  CacheDeviceManager.removeDevice('Pad', '2');
  expect(CacheDeviceManager.isKnown('Pad', '2')).toBe(false);
  await expect.poll(stored).toBe('{"Pad":[],"Fan":["3"],"Ear":["4"]}');

  await SpUtil.putString('devices', '{"Pad":');
  expect(CacheDeviceManager.isKnown('Pad', '1')).toBe(false);
});
