import { expect, test } from './kite';

test('a cooler is found and connected, and comes back until the phone lets it go', async ({
  kite,
}) => {
  await kite.enter();
  const cooler = await kite.bench('Varnel Kite Chillvane 4pro');
  const phone = await kite.bench('Phone');
  const product = kite.button('Chill Vane 4Pro');
  await kite.button('Add').click();
  await phone.getByRole('switch', { name: 'Bluetooth' }).uncheck();
  await product.click();
  await kite.button('Cancel').click();
  await phone.getByRole('switch', { name: 'Bluetooth' }).check();

  await product.click();
  await kite.button('Connect Now').click();
  await expect(kite.button('Finish')).toBeVisible();
  await kite.atOnce(async () => {
    await cooler.getByRole('button', { name: 'Drop' }).click();
    await kite.comes(kite.text('Connection error'), 100);
  });
  await kite.button('Finish').click();
  await expect(kite.text('Firmware version')).toBeVisible();

  await kite.restart();
  await kite.button(/^Chill Vane 4Pro/).click();
  await kite.button('Disconnect').click();
  await kite.button('Setting').click();
  await kite.button('Unpair Varnel Kite Chillvane 4pro').click();
  await kite.button('Back to the app').click();
  await expect(kite.button('Connect')).toBeVisible();
});

test('whoever asks for real accessories is shown no simulated ones, also without Bluetooth', async ({
  kite,
  page,
}) => {
  await kite.enter();
  await page.goto('/?radio=real');
  await kite.button('Add').click();
  await kite.button('Chill Vane 4Pro').click();
  await expect(kite.button('Retry')).toBeVisible();
});
