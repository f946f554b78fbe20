import { expect, test, vi } from 'vitest';
import { connectHost } from '../../src/plugins/channel';
import { files } from '../../src/plugins/phone/files';
import { permissions } from '../../src/plugins/phone/permissions';
import { preferences } from '../../src/plugins/phone/preferences';
import { system } from '../../src/plugins/phone/system';
import { createPhone } from './create_phone';
import { memoryDisk } from './disk';
import { defaultSettings } from './phone_settings';
import type { SimulatedPhone } from './simulated_phone';
import { memoryTexts } from './storage';

function start(...args: Parameters<typeof createPhone>) {
  const phone = createPhone(...args);
  connectHost(phone);
  return phone;
}

/** Lets a user answer the phone's questions in turn; answers the list of what was asked. */
function answerWith(phone: SimulatedPhone, ...answers: boolean[]) {
  const asked: string[] = [];
  phone.front = {
    ...phone.front,
    async ask(permission) {
      asked.push(permission);
      return answers.shift() ?? false;
    },
  };
  return asked;
}

test('preferences and files outlive a restart, whatever a crash has left of them', async () => {
  const texts = memoryTexts();
  const disk = memoryDisk();
  start({}, texts, disk);
  await preferences.invoke('set', { key: 'agreed', value: true });
  await preferences.invoke('set', { key: 'gone', value: 1 });
  await preferences.invoke('remove', 'gone');
  await files.writeText('/documents/log.txt', 'one');

  start({}, texts, disk);
  expect(await preferences.invoke('getAll')).toEqual({ agreed: true });
  await files.append('/documents/log.txt', new TextEncoder().encode(' two'));
  expect(await files.readText('/documents/log.txt')).toBe('one two');
  expect(await files.length('/documents/log.txt')).toBe(7);

  await files.delete('/documents');
  expect(await files.exists('/documents/log.txt')).toBe(false);
  await expect(files.read('/documents/log.txt')).rejects.toThrow();

  texts.setItem('app/preferences', '{"agreed":tr');
  expect(await preferences.invoke('getAll')).toEqual({});
});

test('settings that an older version has stored, or damaged, are made whole', () => {
  const texts = memoryTexts();
  const stored = {
    model: 'Mine',
    language: 7,
    permissions: { storage: 'denied', bluetooth: null },
  };
  texts.setItem('phone/settings', JSON.stringify(stored));
  expect(start({}, texts).settings.value).toEqual({
    ...defaultSettings,
    model: 'Mine',
    permissions: { ...defaultSettings.permissions, storage: 'denied' },
  });
});

test('one answer counts for all nearby-device permissions, and a second refusal for good', async () => {
  const phone = start();
  const asked = answerWith(phone, false, false);
  const requestAll = async () => [
    await permissions.request('bluetoothScan'),
    await permissions.request('bluetoothConnect'),
    await permissions.request('bluetoothAdvertise'),
  ];

  expect(await requestAll()).toEqual(['denied', 'denied', 'denied']);
  expect(asked).toEqual(['bluetoothScan']);
  expect(await permissions.shouldShowRationale('bluetoothConnect')).toBe(true);
  expect(await requestAll()).toEqual(Array(3).fill('permanentlyDenied'));
  expect(asked).toHaveLength(2);
});

test('an answer that the bench has set is given without a question', async () => {
  const phone = start();
  const asked = answerWith(phone);
  phone.change({
    permissions: { ...phone.settings.value.permissions, locationWhenInUse: 'restricted' },
  });
  expect(await permissions.request('locationWhenInUse')).toBe('restricted');
  expect(asked).toEqual([]);
});

test('only harmless addresses leave the app', async () => {
  start();
  const addresses = {
    'https://example.com/a?b=c': true,
    'mailto:help@example.com': true,
    'varnelkite://wireless': false,
    'javascript:alert(1)': false,
    ' JavaScript:alert(1)': false,
    'data:text/html,<script>': false,
    'file:///etc/passwd': false,
    'intent://scan#Intent;end': false,
    'not an address': false,
  };
  for (const [address, opens] of Object.entries(addresses)) {
    expect(await system.canOpen(address), address).toBe(opens);
    if (!opens) expect(await system.open(address), address).toBe(false);
  }
});

test('a new language reaches the app at once', async () => {
  const phone = start({ language: 'zh-CN' });
  expect(await system.languages()).toEqual(['zh-CN']);
  const told: string[][] = [];
  system.languageChanges.subscribe((languages) => told.push(languages));
  phone.change({ bluetooth: false });
  phone.change({ language: 'de' });
  expect(told).toEqual([['de']]);
});

test('the back key takes what the phone has opened, then asks the app, then ends it', async () => {
  const phone = start();
  const closeApp = vi.fn();
  phone.front = { ...phone.front, closeApp };
  const dialog = () => void phone.closers.delete(dialog);
  phone.closers.add(dialog);
  const pages = ['home', 'settings'];
  system.onBack(() => pages.length > 1 && !!pages.pop());

  await phone.back();
  expect(phone.closers.size).toBe(0);
  await phone.back();
  expect(pages).toEqual(['home']);
  expect(closeApp).not.toHaveBeenCalled();
  await phone.back();
  await phone.back();
  expect(closeApp).toHaveBeenCalledOnce();
});
