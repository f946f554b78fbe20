import type { Page } from '@playwright/test';
import { expect, type Kite, test } from './kite';

async function openLight(kite: Kite, product: string | RegExp, type: string) {
  await kite.enter();
  const cooler = await kite.bench(type);
  await kite.connect(product);
  await kite.button('Lighting settings').click();
  return cooler;
}

async function choose(page: Page, row: RegExp, item: string) {
  await page.getByRole('button', { name: row }).first().click();
  await page.getByRole('dialog').getByRole('button', { name: item, exact: true }).click();
}

test('a light takes typed colours and speeds, and its page leaves with the cooler', async ({
  kite,
  page,
}) => {
  const cooler = await openLight(kite, 'Chill Vane 4Pro', 'Varnel Kite Chillvane 4pro');
  const digits = page.getByRole('textbox', { name: 'HEX color value' }).first();

  await choose(page, /^Lighting mode/, 'Long bright');
  await choose(page, /^Coloring scheme/, 'bicolor');
  await kite.button('#0000FF').click();
  await digits.fill('ff0000');
  await digits.press('Enter');
  await kite.button('#FF0000').nth(1).click(); // of two equal colours the tapped one
  await digits.selectText();
  await digits.pressSequentially('#a1-xyz');
  // The temperature, which is read every two seconds, draws the page again.
  await kite.pass(2500);
  await expect(digits).toHaveValue('a1');
  await digits.press('Enter');
  await expect(kite.text('Please enter any 6-digit color value')).toBeVisible();
  await digits.pressSequentially('b2c3d4');
  await digits.press('Enter');
  await expect(cooler).toContainText('effect 6, FF0000, A1B2C3, speed 255');

  await choose(page, /^Lighting mode/, 'chase');
  const speed = page.getByRole('slider', { name: 'Light effect speed' }).first();
  await speed.hover({ position: { x: 5, y: 20 } });
  await page.mouse.down();
  await expect(speed).toHaveValue('0');
  await expect(cooler).toContainText('effect 7, FF00FF, 469DFC, speed 600');
  await page.mouse.up();
  await expect(cooler).toContainText('effect 7, FF00FF, 469DFC, speed 1000');

  await page
    .getByRole('button', { name: /^Lighting mode/ })
    .first()
    .click();
  await cooler.getByRole('button', { name: 'Drop' }).click();
  await expect(page.getByRole('heading', { name: 'Lighting settings' })).toBeHidden();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(kite.text('Firmware version')).toBeVisible();
});

test('a light takes colours from the strip, and shows what its cooler holds', async ({
  kite,
  page,
}) => {
  const cooler = await openLight(kite, /^Chill Vane\s2Pro$/, 'Varnel Kite Chillvane 2Pro');

  await choose(page, /^Lighting mode/, 'Spin');
  await kite.pass(200); // changes that follow at once are not sent
  await choose(page, /^Coloring scheme/, 'Two-color');
  await expect(cooler).toContainText('effect 6, FF0000, 00FF00, speed 2000');
  await kite.pass(200);
  await page.getByRole('slider').first().press('ArrowRight');
  await expect(cooler).toContainText('effect 6, FF0F00, 00FF00, speed 2000');
  await choose(page, /^Coloring scheme/, 'Two-color');
  await expect(page.getByRole('slider').first()).toHaveAttribute('aria-valuetext', '#FF0000');

  await page.getByRole('button', { name: /^Lighting mode/ }).click();
  await cooler.getByRole('switch', { name: 'On and near' }).uncheck();
  await expect(kite.text('The cooler is disconnected').last()).toBeVisible();
  await page.getByRole('dialog').getByRole('button', { name: 'Flow' }).click();
  await expect(page.getByText('Lighting modeSpin')).toBeVisible();
});
