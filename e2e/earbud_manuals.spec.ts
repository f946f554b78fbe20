import { expect, test } from './kite';

test('players without Chinese read an English manual, also after a failure', async ({ kite }) => {
  await kite.enter({ settings: { language: 'ru' } });
  const services = await kite.bench('Services');
  const documents = services.getByRole('combobox', { name: 'Documents' });
  await documents.selectOption('Damages data');
  await kite.open('twsEK50EarphoneInstruction');
  await expect(kite.button('Retry')).toBeVisible();
  await documents.selectOption('Works');
  await kite.button('Retry').click();
  await expect(kite.text('Put the earbuds in and turn them until they sit firmly.')).toBeVisible();
  await kite.back();

  await kite.open('twsEK44EarphoneInstruction');
  await expect(kite.text('佩戴')).toBeVisible();
});
