import type { Locator } from '@playwright/test';
import { expect, test } from './kite';

async function switchOff(gesture: Locator) {
  await gesture.click();
  const menu = gesture.page().getByRole('dialog').last();
  await menu.getByRole('button', { name: 'Perform no actions' }).click();
}

test('new earbuds are picked, found and connected, and lead to their home page', async ({
  kite,
  page,
}) => {
  await kite.enter();
  const earbuds = await kite.bench('Varnel Kite Tonelet');
  await earbuds.getByRole('switch', { name: 'Paired' }).uncheck();
  await earbuds.getByRole('switch', { name: 'Stay silent' }).check();
  await kite.button('Add').click();

  const product = kite.button('Varnel Kite Tonelet');
  await product.click();
  await kite.button('Connect Now').click();
  await expect(kite.text('Connection error')).toBeVisible();
  await kite.button('Close').click();

  await earbuds.getByRole('switch', { name: 'Stay silent' }).uncheck();
  await product.click();
  await kite.button('Connect Now').click();
  await kite.button('Finish').click();
  await expect(kite.text('EK38211115V0')).toBeVisible();
  await kite.back();
  await expect(page.getByRole('navigation')).toBeVisible();
});

test('the earbuds take a mode and all gestures, and keep them', async ({ kite, page }) => {
  await kite.enter();
  const earbuds = await kite.bench('Varnel Kite Tonelet');
  await kite.button('Varnel Kite Tonelet').click();
  const home = page.getByRole('main').filter({ hasText: 'Firmware version' });
  const mode = (name: string) => home.getByRole('button', { name });
  await mode('Game mode').click();
  await expect(earbuds.getByRole('combobox', { name: 'Mode' })).toHaveValue('1');

  await earbuds.getByRole('switch', { name: 'Refuse the next change' }).check();
  await mode('Music mode').click();
  await expect(earbuds.getByRole('switch', { name: 'Refuse the next change' })).not.toBeChecked();
  await expect(mode('Game mode')).toHaveAttribute('aria-pressed', 'true');

  await kite.button(/^Touch Event/).click();
  const gestures = page.getByRole('region', { name: /Control$/ }).getByRole('button');
  await expect(gestures).toHaveCount(12);
  for (const gesture of await gestures.all()) {
    await switchOff(gesture);
    await expect(gesture).toHaveText('Perform no actions');
  }
  await expect(earbuds.getByText('nothing · nothing')).toHaveCount(6);
  await kite.button('Restore Default Settings').click();
  await kite.button('Confirm').click();
  await expect(earbuds.getByText('previous · next')).toBeVisible();
  await switchOff(gestures.first());
  await expect(earbuds.getByText('nothing · play')).toBeVisible();

  await kite.restart();
  await kite.button('Varnel Kite Tonelet').click();
  await expect(mode('Game mode')).toHaveAttribute('aria-pressed', 'true');
  await kite.button(/^Touch Event/).click();
  await expect(gestures.first()).toHaveText('Perform no actions');
  await expect(gestures.nth(1)).toHaveText('Play/Pause');
});

test('a card marks a tapped mode before the earbuds have answered', async ({ kite, page }) => {
  await kite.enter();
  const earbuds = await kite.bench('Varnel Kite Tonelet');
  const mode = page.getByRole('article').getByRole('button', { name: 'Game mode' });
  await earbuds.getByRole('switch', { name: 'Stay silent' }).check();
  await mode.click();
  await expect(mode).toHaveAttribute('aria-pressed', 'true');
});

test('a page says when its earbuds have gone, and follows them back', async ({ kite, page }) => {
  await kite.enter();
  const earbuds = await kite.bench('Varnel Kite Tonelet');
  await kite.button('Varnel Kite Tonelet').click();
  await kite.button(/^Touch Event/).click();
  const gesture = page
    .getByRole('region', { name: /Control$/ })
    .getByRole('button')
    .first();
  await gesture.click();
  await earbuds.getByRole('switch', { name: 'On and near' }).uncheck();
  await page.getByRole('dialog').getByRole('button', { name: 'Perform no actions' }).click();
  const notice = page.getByRole('status').getByText('The earphones are disconnected').last();
  await expect(notice).toBeVisible();
  await expect(gesture).toBeDisabled();
  await expect(gesture).toHaveText('');

  await earbuds.getByRole('switch', { name: 'On and near' }).check();
  await expect(notice).toBeHidden();
  await expect(gesture).toHaveText('Play/Pause');

  const phone = await kite.bench('Phone');
  await phone.getByRole('switch', { name: 'Bluetooth' }).uncheck();
  await expect(notice).toBeVisible();
});
