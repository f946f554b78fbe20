import { expect, test } from './kite';

const NAME = 'One-handed mechanical gaming keyboard';

test('a keyboard is found, connected and read, and comes back by itself', async ({
  kite,
  page,
}) => {
  await kite.enter();
  const keyboard = await kite.bench('VarnelKite_k20');
  const near = keyboard.getByRole('switch', { name: 'On and near' });
  await kite.connect(NAME);
  await expect(page.getByRole('article').filter({ hasText: NAME })).toBeAttached();
  await kite.button('keyboardDetail').click();
  await expect(kite.text('K103A')).toBeVisible();
  await expect(page.getByRole('img', { name: '70%' })).toBeVisible();

  await near.uncheck();
  await expect(kite.text('The keyboard is disconnected')).toBeVisible();
  await expect(kite.text('K103A')).toBeHidden();
  await kite.button('Lighting effect settings').click();
  await expect(kite.text('A total of 10 lighting effect modes')).toBeVisible();
  await kite.back();
  await near.check();
  await expect(kite.text('K103A')).toBeVisible({ timeout: 15_000 });
});

test('an update is refused, is broken off, and then moves the keyboard to its other bank', async ({
  kite,
  page,
}) => {
  test.setTimeout(120_000);
  await kite.enter();
  const keyboard = await kite.bench('VarnelKite_k20');
  const near = keyboard.getByRole('switch', { name: 'On and near' });
  const refusal = keyboard.getByRole('switch', { name: 'Refuse the update' });
  const sheet = page.getByRole('dialog');
  const version = kite.button(/^Version/);
  await refusal.check();
  await kite.connect(NAME);
  await kite.button('keyboardDetail').click();
  await expect(version).toContainText('K103A');
  await keyboard.getByRole('combobox', { name: 'Update to K105' }).selectOption('On offer');
  const update = async () => {
    await version.click();
    await kite.button('Update').click();
  };

  await update();
  await expect(sheet.getByText('Installation failed')).toBeVisible({ timeout: 15_000 });
  await expect(sheet).toBeHidden();

  await refusal.uncheck();
  await update();
  await expect(sheet.getByText(/^Installation in progress/)).toBeVisible({ timeout: 15_000 });
  await near.uncheck();
  await expect(sheet.getByText('Installation failed')).toBeVisible();
  await expect(sheet).toBeHidden();
  await expect(kite.text('The keyboard is disconnected')).toBeVisible();

  await near.check();
  // Whatever returns with an offer brings a reminder.
  await kite.button('Update').click({ timeout: 20_000 });
  await expect(sheet.getByText('Updated')).toBeVisible({ timeout: 40_000 });
  await expect(sheet).toBeHidden();
  await expect(version).toContainText('K105B', { timeout: 20_000 });
});
