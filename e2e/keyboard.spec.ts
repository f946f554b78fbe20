import { expect, test } from './kite';

const NAME = 'One-handed mechanical gaming keyboard';

test('a keyboard is found, connected and read, and comes back by itself', async ({ kite }) => {
  await kite.enter();
  const keyboard = await kite.bench('VarnelKite_k20');
  const near = keyboard.getByRole('switch', { name: 'On and near' });
  await kite.connect(NAME);
  await kite.readGuide();
  await kite.button(/Version:K103/).click();
  await expect(kite.text('K103A')).toBeVisible();
  await kite.button('Lighting effect settings').click();
  await expect(kite.text('A total of 10 lighting effect modes')).toBeVisible();
  await kite.back();

  await near.uncheck();
  await expect(kite.text('The keyboard is disconnected')).toBeVisible();
  await expect(kite.text('K103A')).toBeHidden();
  await kite.button('Lighting effect settings').click();
  await expect(kite.text('A total of 10 lighting effect modes')).toBeVisible();
  await kite.back();
  await near.check();
  await expect(kite.text('K103A')).toBeVisible();
});

test('the keys over a game go and come back with their keyboard', async ({ kite, page }) => {
  await kite.startFirstGame(NAME);
  const keyboard = await kite.bench('VarnelKite_k20');
  const near = keyboard.getByRole('switch', { name: 'On and near' });
  const bar = page.getByRole('region', { name: 'Keyboard' });
  await near.uncheck();
  await expect(bar).toBeHidden();
  await near.check();
  await expect(bar).toBeVisible();
  await near.uncheck();
  await expect(bar).toBeHidden();
  await kite.button('Back to the app').click();
  await expect(page.getByRole('main').filter({ hasText: 'Lantern Race' })).toContainText(
    'Disconnect',
  );
});

test('an update is refused, is broken off, and then moves the keyboard to its other bank', async ({
  kite,
  page,
}) => {
  await kite.enter();
  const keyboard = await kite.bench('VarnelKite_k20');
  const near = keyboard.getByRole('switch', { name: 'On and near' });
  const refusal = keyboard.getByRole('switch', { name: 'Refuse the update' });
  const sheet = page.getByRole('dialog');
  const version = kite.button(/^Version/);
  await refusal.check();
  await kite.connect(NAME);
  await kite.readGuide();
  await kite.button(/Version:K103/).click();
  await expect(version).toContainText('K103A');
  await keyboard.getByRole('combobox', { name: 'Update to K105' }).selectOption('On offer');
  const update = async () => {
    await version.click();
    await kite.button('Update').click();
  };

  await update();
  await kite.comes(sheet.getByText('Installation failed'));
  await expect(sheet).toHaveCount(0);

  await refusal.uncheck();
  await update();
  await expect(sheet.getByText(/^Installation in progress/)).toBeVisible();
  await near.uncheck();
  await kite.comes(sheet.getByText('Installation failed'));
  await expect(sheet).toHaveCount(0);
  await expect(kite.text('The keyboard is disconnected')).toBeVisible();

  await near.check();
  // Whatever returns with an offer brings a reminder.
  await kite.button('Update').click();
  await kite.comes(sheet.getByText('Updated'));
  await expect(sheet).toHaveCount(0);
  await expect(version).toContainText('K105B');
});
