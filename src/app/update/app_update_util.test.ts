import { h } from 'preact';
import { expect, test, vi } from 'vitest';
import { createPhone } from '../../../simulator/phone/create_phone';
import { connectHost } from '../../plugins/channel';
import { back, openPage, showSheet } from '../kit/navigation/navigation';
import { AppUpdateUtil } from './app_update_util';
import type { UpdatableModel } from './device_texts';

openPage(h('main', {}));

const none = { hasNewFirmware: false };
const another = { updateData: { FileUrl: 'https://example.com/another' } };

test.each<[string, Partial<UpdatableModel>, boolean]>([
  ['is made when these are closed', {}, true],
  ['is dropped when its accessory has gone', { isConnected: false }, false],
  ['is dropped when an accessory without one has come in its place', none, false],
  ['is dropped when an accessory with another one has come in its place', another, false],
])('an offer that waits for other sheets %s', async (_, change, isMade) => {
  vi.useFakeTimers();
  connectHost(createPhone());
  const model: UpdatableModel = {
    updateKind: 'cooler',
    isConnected: true,
    hasNewFirmware: true,
    updateData: { FileUrl: 'https://example.com/one' },
    startOta: async () => true,
  };
  const sheet = showSheet(h('p', {}));
  const ended = vi.fn();
  void AppUpdateUtil.checkPeripheralUpdate(model).then(ended);
  await vi.advanceTimersByTimeAsync(1000);
  Object.assign(model, change);
  sheet.close();
  await vi.advanceTimersByTimeAsync(1000);
  expect(ended.mock.calls).toEqual(isMade ? [] : [[false]]);
  back();
  await vi.advanceTimersByTimeAsync(1000);
});
