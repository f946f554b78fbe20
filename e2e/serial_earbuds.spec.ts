import { expect, test } from './kite';

test('the EK41 earbuds keep what their card sets, refuse it, and go away', async ({
  kite,
  page,
}) => {
  await kite.enter();
  await kite.connect('Varnel Kite Tonelet SE');
  await kite.back();
  const earbuds = await kite.bench('Varnel Kite Tonelet SE');
  const card = page.getByRole('article').filter({ hasText: 'Varnel Kite Tonelet SE' });
  const mode = (label: string) => card.getByRole('button', { name: label });
  const isShown = (label: string) => expect(mode(label)).toHaveAttribute('aria-pressed', 'true');
  await isShown('Normal');
  await mode('Transparent').click();
  await expect(earbuds.getByRole('combobox', { name: 'Noise' })).toHaveValue('Transparent');

  const refusal = earbuds.getByRole('switch', { name: 'Refuse the next change' });
  await refusal.check();
  await mode('Normal').click();
  await expect(refusal).not.toBeChecked();
  await isShown('Transparent');

  await kite.restart();
  await isShown('Transparent');
  await earbuds.getByRole('switch', { name: 'On and near' }).uncheck();
  await expect(card).toBeHidden();
});

test('the VU40 earbuds praise a practised gesture, and judge each ear tip', async ({
  kite,
  page,
}) => {
  await kite.enter();
  await kite.connect('Varnel Kite Tonelet Pro');
  const earbuds = await kite.bench('Varnel Kite Tonelet Pro');
  await kite.button('Operation Tutorial').click();
  const praise = page.getByRole('img', { name: '✓' });
  await page.getByRole('button', { name: /^Touch Gestures/ }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Triple Tap' }).click();
  await earbuds.getByRole('button', { name: 'Make: double tap' }).click();
  await expect(praise).toBeHidden();
  await earbuds.getByRole('button', { name: 'Make: triple tap' }).click();
  await expect(praise).toBeVisible();
  await kite.back();

  await kite.button('More').click();
  await kite.button('Earplug Fitness Detection').click();
  await kite.button('Start Detection').click();
  await expect(kite.button('Detecting')).toBeDisabled();
  await expect(kite.text('Well Fitted')).toBeVisible();
  await expect(kite.text('Adjust or Replace Earplugs')).toBeVisible();
  await kite.button('Re-detect').click();
  await earbuds.getByRole('switch', { name: 'On and near' }).uncheck();
  await expect(kite.text('The earphones are disconnected').last()).toBeVisible();
  await expect(kite.button('Start Detection')).toBeDisabled();
});
