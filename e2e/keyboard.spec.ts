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
