import { expect, test } from './kite';

test('the VU40 earbuds reduce noise as their home page and their card say', async ({
  kite,
  page,
}) => {
  await kite.enter();
  await kite.connect('Varnel Kite Tonelet Pro');
  const earbuds = await kite.bench('Varnel Kite Tonelet Pro');
  const mode = earbuds.getByRole('combobox', { name: 'Mode' });
  await kite.button('Deep Noise Reduction').click();
  await kite.button('Mild Noise Reduction').last().click();
  await expect(mode).toHaveValue('20');
  await kite.button('Games').click();
  await expect(mode).toHaveValue('23');
  await kite.button('Transparent').click();
  await expect(mode).toHaveValue('33');

  await earbuds.getByRole('switch', { name: 'Refuse the next change' }).check();
  await kite.button('Noise Reduction').click();
  const tip = kite.text('Place both Tonelet pro in your ear to use noise cancellation');
  await expect(tip).toBeVisible();
  await expect(kite.button('Transparent')).toHaveAttribute('aria-pressed', 'true');
  await expect(tip).toBeHidden();
  await kite.back();

  const card = page.getByRole('article').filter({ hasText: 'Varnel Kite Tonelet Pro' });
  await card.getByRole('button', { name: 'Normal' }).click();
  await expect(mode).toHaveValue('1');
  await page.reload();
  await card.getByRole('button', { name: 'Varnel Kite Tonelet Pro' }).click();
  await expect(kite.button('Games')).toHaveAttribute('aria-pressed', 'true');
  await earbuds.getByRole('switch', { name: 'On and near' }).uncheck();
  await expect(kite.text('The earphones are disconnected')).toBeVisible();
  await expect(kite.button('Games')).toBeDisabled();
});

test('the EK41 earbuds take their light at once, and noise modes with a pause', async ({
  kite,
  page,
}) => {
  await kite.enter();
  await kite.connect('Varnel Kite Tonelet SE');
  const earbuds = await kite.bench('Varnel Kite Tonelet SE');
  const noise = earbuds.getByRole('combobox', { name: 'Noise' });
  const home = page.getByRole('main').filter({ hasText: 'Firmware version' });
  await home.getByRole('button', { name: 'Light Effect' }).click();
  await expect(earbuds).toContainText('Lightoff');
  await expect(home.getByRole('button', { name: 'Normal' })).toHaveAttribute(
    'aria-pressed',
    'true',
  );
  await page.waitForTimeout(1500);
  await kite.button('Transparent').click();
  await kite.button('Noise Reduction').click();
  await expect(noise).toHaveValue('Transparent');
  await page.waitForTimeout(1500);
  await kite.button('Noise Reduction').click();
  await expect(noise).toHaveValue('Noise reduction');
});
