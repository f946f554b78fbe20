import { h } from 'preact';
import { expect, test, vi } from 'vitest';
import { createPhone } from '../../../simulator/phone/create_phone';
import { connectHost } from '../../plugins/channel';
import { ChangeNotifier } from '../kit/change_notifier';
import { back, openPage, showSheet } from '../kit/navigation/navigation';
import type { Opened } from '../kit/navigation/navigation_stack';
import { StorageManager } from '../kit/storage_manager';
import { AppUpdateUtil } from './app_update_util';
import type { UpdatableModel } from './device_texts';
import { installApp } from './install_app';

/** The sheets so far, the newest last. */
const sheets = vi.hoisted((): Opened[] => []);
vi.mock('../kit/navigation/navigation', async (load) => {
  const navigation = await load<typeof import('../kit/navigation/navigation')>();
  const showSheet = (...sheet: Parameters<typeof navigation.showSheet>) => {
    sheets.push(navigation.showSheet(...sheet));
    return sheets.at(-1);
  };
  return { ...navigation, showSheet };
});

openPage(h('main', {}));

/** An accessory whose newest firmware is on offer. */
const offering = (): UpdatableModel =>
  Object.assign(new ChangeNotifier(), {
    updateKind: 'cooler' as const,
    isConnected: true,
    address: 'one',
    hasNewFirmware: true,
    updateData: { FileUrl: 'https://example.com/one' },
    startOta: async () => true,
  });

const none = { hasNewFirmware: false };
const again = { updateData: { FileUrl: 'https://example.com/one?signed=anew' } };
const another = { updateData: { FileUrl: 'https://example.com/another' } };

test.each<[string, Partial<UpdatableModel>, boolean]>([
  ['is made when these are closed', {}, true],
  ['is made though the services have repeated it', again, true],
  ['is dropped when its accessory has gone', { isConnected: false }, false],
  ['is dropped when an accessory without one has come in its place', none, false],
  ['is dropped when an accessory with another one has come in its place', another, false],
])('an offer that waits for other sheets %s', async (_, change, isMade) => {
  vi.useFakeTimers();
  connectHost(createPhone());
  const model = offering();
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

test.each([
  ['begins when both questions are answered', 'one', 3],
  ['is dropped when another accessory has come before the last answer', 'two', 2],
])('an update %s', async (_, address, count) => {
  vi.useFakeTimers();
  connectHost(createPhone({ network: 'mobile' }));
  sheets.length = 0;
  const model = offering();
  void AppUpdateUtil.checkPeripheralUpdate(model);
  await vi.advanceTimersByTimeAsync(1000);
  sheets.at(-1)?.close(true);
  await vi.advanceTimersByTimeAsync(1000);
  Object.assign(model, { address });
  sheets.at(-1)?.close(true);
  await vi.advanceTimersByTimeAsync(1000);
  expect(sheets).toHaveLength(count);
  await vi.advanceTimersByTimeAsync(60_000);
});

test.each([
  ['an offer', 0],
  ['the question about mobile data', 1],
])('%s goes when another accessory has come', async (_, answers) => {
  vi.useFakeTimers();
  connectHost(createPhone({ network: 'mobile' }));
  const model = offering();
  const ended = vi.fn();
  void AppUpdateUtil.checkPeripheralUpdate(model).then(ended);
  await vi.advanceTimersByTimeAsync(1000);
  if (answers) sheets.at(-1)?.close(true);
  await vi.advanceTimersByTimeAsync(1000);
  expect(ended).not.toHaveBeenCalled();
  Object.assign(model, { address: 'two' });
  model.notifyListeners();
  await vi.advanceTimersByTimeAsync(1000);
  expect(ended).toHaveBeenCalledOnce();
});

test('a phone that can’t tell its connectivity still brings the firmware', async () => {
  vi.useFakeTimers();
  const phone = createPhone();
  phone.serve('phone/device_info', {});
  connectHost(phone);
  sheets.length = 0;
  void AppUpdateUtil.checkPeripheralUpdate(offering());
  await vi.advanceTimersByTimeAsync(1000);
  sheets.at(-1)?.close(true);
  await vi.advanceTimersByTimeAsync(1000);
  expect(sheets).toHaveLength(2);
  await vi.advanceTimersByTimeAsync(60_000);
});

test('the app’s own update ends also on a phone that doesn’t say that its installer has come', async () => {
  vi.useFakeTimers();
  const phone = createPhone();
  phone.serve('phone/http', { download: () => ({ status: 200 }) });
  phone.serve('vk_upgrade_plugin/vkupgrade', { installApk: () => new Promise(() => {}) });
  connectHost(phone);
  StorageManager.applicationDocumentsDirectory = '/documents';
  void installApp({ FileUrl: 'https://example.com/app.apk' });
  await vi.advanceTimersByTimeAsync(1000);
  const closed = vi.fn();
  void sheets.at(-1)?.closed.then(closed);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(closed).toHaveBeenCalledOnce();
});
