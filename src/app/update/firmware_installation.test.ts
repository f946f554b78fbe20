import { beforeEach, expect, test, vi } from 'vitest';
import { createPhone } from '../../../simulator/phone/create_phone';
import { connectHost } from '../../plugins/channel';
import { files } from '../../plugins/phone/files';
import { StorageManager } from '../kit/storage_manager';
import { HttpUtils } from '../web/http_utils';
import { FirmwareInstallation } from './firmware_installation';

const URL = 'https://files.example/gadget.bin';
const PATH = '/documents/firmwares/gadget.bin';

beforeEach(() => {
  StorageManager.applicationDocumentsDirectory = '/documents';
  connectHost(createPhone());
});

/** What the user sees while a firmware of these bytes is installed that announces 300. */
async function install(
  received: number,
  { isTaken = true as boolean | null, total = 300, next = URL } = {},
) {
  vi.spyOn(HttpUtils, 'downloadFirmware').mockImplementation(async (_, path, onProgress) => {
    onProgress?.(150, total);
    accessory.firmwareUrl = next;
    if (received) await files.write(path, new Uint8Array(received));
    return received > 0;
  });
  const startOta = vi.fn(async (_: string, onProgress: (percent: number) => void) => {
    onProgress(34);
    return isTaken ?? undefined;
  });
  const accessory = {
    isConnected: true,
    firmwareUrl: URL,
    firmwareSize: 300,
    firmwareFile: 'gadget.bin',
    startOta,
  };
  const installation = new FirmwareInstallation(accessory);
  const seen: string[] = [];
  installation.addListener(() => seen.push(`${installation.status} ${installation.progress}`));
  await installation.run();
  expect(await files.exists(PATH)).toBe(false);
  return seen;
}

test('a firmware is installed only when it has come whole', async () => {
  const taken = ['downloading 50', 'otaInstall3 0', 'otaInstall4 34'];
  expect(await install(300)).toEqual([...taken, 'updateSuccessed 100']);
  expect(await install(300, { isTaken: false })).toEqual([...taken, 'updateFailed 34']);
  expect(await install(300, { isTaken: null })).toEqual([...taken, 'updateUnknown 34']);
  expect(await install(300, { total: -1 })).toContain('downloading 0');
  expect(await install(299)).toEqual(['downloading 50', 'updateFailed 50']);
  expect(await install(300, { next: `${URL}2` })).toEqual(['downloading 50', 'updateFailed 50']);
  await files.write(PATH, new Uint8Array(300)); // left by an earlier try
  expect(await install(0)).toEqual(['downloading 50', 'updateFailed 50']);
});
