import { type CoolerType, coolerTypes } from '../simulator/accessories/coolers/cooler_types';
import { PhoneCooler } from '../simulator/accessories/coolers/phone_cooler';
import { memoryTexts } from '../simulator/phone/storage';
import { findChromium } from '../tools/chromium.mjs';
import { EmulatedRadio } from './emulated_radio';
import { expect, test } from './kite';

const args = ['--disable-gpu', '--enable-experimental-web-platform-features'];
test.use({ launchOptions: { executablePath: findChromium(), args } });

test('a real cooler is chosen, takes a fan mode, and comes back after a drop and a restart', async ({
  kite,
  page,
  browser,
}) => {
  const [type] = coolerTypes as [CoolerType];
  const cooler = new PhoneCooler(type, 'C0:00:00:00:00:01', memoryTexts());
  const emulated = await EmulatedRadio.open(browser, page, cooler);
  await kite.enter();
  await emulated.switchOn();
  const radio = (await kite.bench('Phone')).getByRole('combobox', { name: 'Radio' });
  await radio.selectOption('Of this device');

  await kite.button('Add').click();
  await Promise.all([emulated.answer('close'), kite.button('Chill Vane 4Pro').click()]);
  await expect(kite.text('Connection error')).toBeVisible();
  await Promise.all([emulated.answer('choose'), kite.button('Retry').click()]);
  await kite.button('Connect Now').click();
  await kite.button('Finish').click();
  const home = page.getByRole('main').filter({ hasText: 'Firmware version' });
  const temperature = home.getByText(/\d℃/);
  await expect(temperature).toBeVisible();
  await home.getByRole('button', { name: 'Mute' }).click();
  await expect.poll(() => cooler.memory.value.fanMode).toBe(45);

  /** The cooler is heard only while the phone listens. */
  const comesBack = (sign: typeof home) =>
    expect(async () => {
      await emulated.advertise();
      await expect(sign).toBeVisible({ timeout: 1000 });
    }).toPass();
  await emulated.drop();
  await expect(temperature).toBeHidden();
  await comesBack(temperature);

  await radio.selectOption('Simulated');
  await expect(temperature).toBeHidden();
  await kite.restart();
  await emulated.switchOn();
  await radio.selectOption('Of this device');
  await comesBack(kite.button(/^Chill Vane 4Pro/));
  await emulated.close();
});
