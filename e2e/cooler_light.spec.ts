import type { Page } from '@playwright/test';
import { expect, type Kite, test } from './kite';

async function openLight(kite: Kite, product: string) {
  await kite.enter();
  await kite.button('Add').click();
  await kite.button(product).click();
  await kite.button('Connect Now').click();
  await kite.button('Finish').click();
  await kite.button('Lighting settings').click();
}

async function choose(page: Page, row: RegExp, item: string) {
  await page.getByRole('button', { name: row }).first().click();
  await page.getByRole('dialog').getByRole('button', { name: item, exact: true }).click();
}

test('a light takes typed colours and speeds, and its page leaves with the cooler', async ({
  kite,
  page,
}) => {
  test.slow();
  await openLight(kite, 'Chill Vane 4Pro');
  const cooler = await kite.bench('Phone cooler');
  const digits = page.getByRole('textbox', { name: 'HEX color value' }).first();

  await choose(page, /^Lighting mode/, 'Long bright');
  await choose(page, /^Coloring scheme/, 'bicolor');
  await kite.button('#0000FF').click();
  await digits.selectText();
  await digits.pressSequentially('#a1-xyz');
  // The temperature, which is read every two seconds, draws the page again.
  await page.waitForTimeout(2500);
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

  await digits.press('Backspace');
  await cooler.getByRole('button', { name: 'Drop' }).click();
  await expect(page.getByRole('heading', { name: 'Lighting settings' })).toBeHidden();
  await expect(kite.text('Firmware version')).toBeVisible();
});
