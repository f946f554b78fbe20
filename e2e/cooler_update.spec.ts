import { expect, test } from './kite';

test('a cooler that has refused an update takes it at the next try', async ({ kite, page }) => {
  await kite.enter();
  const cooler = await kite.bench('Varnel Kite Chillvane 4pro');
  await cooler.getByRole('combobox', { name: /^Update/ }).selectOption('On offer');
  await cooler.getByRole('switch', { name: 'Refuse the update' }).check();
  await kite.button('Add').click();
  await kite.button('Chill Vane 4Pro').click();
  await kite.button('Connect Now').click();
  await kite.pass(5000); // The offer has come, and waits until the connect sheet is closed.
  await kite.button('Finish').click();

  await kite.button('Update').click();
  await kite.comes(kite.text('Upgrade failed'));
  await cooler.getByRole('switch', { name: 'Refuse the update' }).uncheck();

  const firmware = page.getByRole('button', { name: /^Firmware version/ });
  await expect(firmware).toContainText('CL60231105V0');
  await firmware.click();
  await kite.button('Update').click();
  await kite.comes(kite.text('Updated'));
  await expect(firmware).toContainText('CL60240312V0');
});

test('a cooler takes its update as fast while the page is hidden, whose own timers then rest', async ({
  kite,
  page,
}) => {
  await kite.enter();
  const cooler = await kite.bench('Varnel Kite Chillvane 4pro');
  await cooler.getByRole('combobox', { name: /^Update/ }).selectOption('On offer');
  await kite.connect('Chill Vane 4Pro');
  await kite.comes(kite.button('Update'));
  await kite.atOnce(async () => {
    await kite.button('Update').click();
    const bar = page.getByRole('progressbar');
    const progress = () => bar.evaluate(({ value }: HTMLProgressElement) => value);
    await expect(async () => {
      await kite.pass(100);
      await expect(kite.text(/^Installation in progress/)).toBeVisible({ timeout: 1 });
    }).toPass();
    await page.evaluate(() => Object.defineProperty(document, 'hidden', { value: true }));
    await kite.pass(10);
    const before = await progress();
    await expect.poll(progress).toBeGreaterThan(before + 10);
  });
});

test('a cooler that goes before its update could be offered is reminded of when it returns', async ({
  kite,
  page,
}) => {
  await kite.enter();
  const cooler = await kite.bench('Varnel Kite Chillvane 4pro');
  const near = cooler.getByRole('switch', { name: 'On and near' });
  await cooler.getByRole('combobox', { name: /^Update/ }).selectOption('On offer');
  await kite.button('Add').click();
  await kite.button('Chill Vane 4Pro').click();
  await kite.button('Connect Now').click();
  await expect(kite.button('Finish')).toBeVisible();
  await kite.pass(5000); // The offer has come, and waits until the connect sheet is closed.
  await near.uncheck();
  await expect(kite.button('Finish')).toBeHidden();
  await kite.button('Close').click();
  await kite.pass(2000);
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await near.check();
  await expect(page.getByRole('dialog')).toContainText('Find Cooler updates');
});
