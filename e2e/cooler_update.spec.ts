import { expect, test } from './kite';

test('a cooler that has refused an update takes it at the next try', async ({ kite, page }) => {
  test.slow();
  await kite.enter();
  const cooler = await kite.bench('Varnel Kite Chillvane 4pro');
  await cooler.getByRole('combobox', { name: /^Update/ }).selectOption('On offer');
  await cooler.getByRole('switch', { name: 'Refuse the update' }).check();
  await kite.button('Add').click();
  await kite.button('Chill Vane 4Pro').click();
  await kite.button('Connect Now').click();
  await page.waitForTimeout(5000); // The offer has come, and waits until the connect sheet is closed.
  await kite.button('Finish').click();

  await kite.button('Update').click();
  await expect(kite.text('Upgrade failed')).toBeVisible();
  await cooler.getByRole('switch', { name: 'Refuse the update' }).uncheck();

  const firmware = page.getByRole('button', { name: /^Firmware version/ });
  await expect(firmware).toContainText('CL60231105V0');
  await firmware.click();
  await kite.button('Update').click();
  await expect(kite.text('Updated')).toBeVisible({ timeout: 30_000 });
  await expect(firmware).toContainText('CL60240312V0', { timeout: 15_000 });
});
