import { expect, test } from './kite';

test('a player reads about macros, in another language too, and looks through a guide', async ({
  kite,
  page,
}) => {
  await kite.enter();
  const language = (await kite.bench('Phone')).getByLabel('Language');
  await page.getByRole('navigation').getByRole('button', { name: 'Mine' }).click();
  await kite.button('More').click();
  await kite.button('Keyboard and Mouse guide').click();
  await kite.button(/^Marco/).click();
  await expect(page.getByRole('heading', { name: 'Trigger key' })).toBeVisible();
  await language.selectOption('Chinese, simplified');
  await expect(page.getByRole('heading', { name: '触发键' })).toBeVisible();
  await language.selectOption('English');
  await kite.back();
  await kite.back();

  await kite.button('Accessories Guide').click();
  await kite.button('GamePad Raiders').click();
  await expect(kite.text(/^In the button configuration page/)).toBeVisible();
  await kite.button(/^Gyroscope sensing/).click();
  await expect(kite.text(/^After setting a key as a gyroscope/)).toBeInViewport();
  await kite.back();
  await kite.button('Keyboard and Mouse guide').click();
  const name = 'Keyboard and mouse function keys';
  await kite.button(name).click();
  const keys = page.getByRole('region', { name });
  await expect(keys).toBeFocused();
  await page.keyboard.press('End');
  await expect(keys.getByRole('heading')).not.toBeInViewport();
  await kite.back();
  await kite.button('Keyboard and Mouse guide').click();
  await expect(page.getByRole('region', { name: 'Mapping' })).toBeFocused();
});
