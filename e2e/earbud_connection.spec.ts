import { expect, test } from './kite';

test('the EK44 earbuds tell their batteries and link before they are connected', async ({
  kite,
  page,
}) => {
  await kite.enter();
  await kite.button('Add').click();
  const earbuds = await kite.bench('Varnel Kite Tonelet Plus');
  await earbuds.getByRole('combobox', { name: 'Link' }).selectOption('2.4 GHz dongle');
  await kite.button('Varnel Kite Tonelet Plus').dblclick();
  const sheet = page.getByRole('dialog');
  await expect(sheet).toContainText('80%');
  await expect(sheet).toContainText('90%');
  await expect(sheet.locator('img[src*="ek44_24g"]')).toBeVisible();
  await kite.button('Connect Now').click();
  await kite.button('Finish').click();
  await expect(kite.text('1.0.12')).toBeVisible();

  const phone = await kite.bench('Phone');
  await phone.getByRole('switch', { name: 'Bluetooth' }).uncheck();
  await kite.button('Connect').click();
  await expect(page.getByRole('dialog')).toBeVisible();
  await kite.back();
  await expect(kite.button('Connect')).toBeEnabled();

  await earbuds.getByRole('switch', { name: 'On and near' }).uncheck();
  await phone.getByRole('switch', { name: 'Bluetooth' }).check();
  await kite.button('Connect').click();
  await expect(kite.button('Connect')).toBeDisabled();
  await phone.getByRole('switch', { name: 'Bluetooth' }).uncheck();
  await expect(kite.button('Connect')).toBeEnabled({ timeout: 5000 });
});

test('a product whose code doesn’t come keeps no other from being connected', async ({
  kite,
  page,
}) => {
  await kite.enter();
  await page.route(/connect_earbuds.*\.(js|tsx)/, () => {});
  await kite.button('Add').click();
  await kite.button('Varnel Kite Tonelet Pro').click();
  await kite.button('Chill Vane 4Pro').click();
  await expect(kite.button('Connect Now')).toBeVisible();
});
