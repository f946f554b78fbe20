import { expect, test } from './kite';

test('a manual opens in the language of the app, and again after a failure', async ({
  kite,
  page,
}) => {
  await kite.enter();
  const services = await kite.bench('Services');
  const documents = services.getByRole('combobox', { name: 'Documents' });
  await documents.selectOption('Damages data');
  const pages = page.getByRole('region', { name: 'Pages' });
  await pages.getByRole('button', { name: 'twsEK50EarphoneInstruction' }).click();
  await expect(kite.button('Retry')).toBeVisible();
  await documents.selectOption('Works');
  await kite.button('Retry').click();
  await expect(kite.text('Put the earbuds in and turn them until they sit firmly.')).toBeVisible();
  await kite.back();

  await pages.getByRole('button', { name: 'twsEK44EarphoneInstruction' }).click();
  await expect(kite.text('佩戴')).toBeVisible();
});
