import { expect, test, vi } from 'vitest';
import { switchesOf } from '../../../../simulator/backends/switches';
import { createPhone } from '../../../../simulator/phone/create_phone';
import { connectHost } from '../../../plugins/channel';
import { files } from '../../../plugins/phone/files';
import { VkUpgrade } from '../../../plugins/vkupgrade/vk_upgrade';
import { assistantInstallation } from './assistant_installation';
import { installAssistant } from './install_assistant';

test('the assistant is installed once all of it has come from a known signer', async () => {
  const phone = createPhone();
  connectHost(phone);
  const services = switchesOf(phone.texts);
  const download = vi.spyOn(VkUpgrade, 'download');
  const has = () => phone.settings.value.wirelessAssistant;
  const progress: number[] = [];
  const install = () => installAssistant((percent) => progress.push(percent));

  for (const files of ['broken', 'refuses', 'away'] as const) {
    services.change({ files });
    await expect(install()).rejects.toThrow();
  }
  services.change({ files: 'works', signedConfiguration: 'astray' });
  await expect(install()).rejects.toThrow();
  services.change({ files: 'unannounced', signedConfiguration: 'works' });
  phone.change({ knownSigners: 'Somebody else' });
  await expect(install()).rejects.toThrow('signed by Varnel Kite');
  expect(has()).toBe(false);
  expect(progress.every((percent) => percent >= 0 && percent <= 100)).toBe(true);
  expect(progress.at(-1)).toBe(100);

  download.mockClear();
  phone.change({ knownSigners: 'Somebody else, Varnel Kite' });
  await install();
  expect(has()).toBe(true);
  expect(download).not.toHaveBeenCalled();
  const path = '/temporary/app_upgrade/wireless_assistant.apk';
  await files.write(path, (await files.read(path)).slice(0, -1));
  await install();
  expect(download).toHaveBeenCalledOnce();
});

test('an installation that runs is joined, and another one can follow it', async () => {
  const phone = createPhone();
  connectHost(phone);
  const download = vi.spyOn(VkUpgrade, 'download').mockClear();
  const install = vi.spyOn(VkUpgrade, 'installApk').mockClear();
  const installation = assistantInstallation();
  const first = installation.start();
  await installation.start();
  expect(installation.progress).toBe(0);
  await first;
  expect([download.mock.calls.length, install.mock.calls.length]).toEqual([1, 1]);
  expect(installation.progress).toBeUndefined();
  await installation.start();
  expect(install).toHaveBeenCalledTimes(2);
});
