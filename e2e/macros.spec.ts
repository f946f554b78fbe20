import { expect, shareOf, test } from './kite';

const accessories = [
  {
    product: 'RavoViv 3 L',
    accessory: 'HQ19',
    overlay: 'Gamepad',
    key: 'LT',
    neighbour: 'L3',
    interval: 'Long(200ms)',
    plays: 'macro of 5, delay 13: 742,226 260,300 390,300 520,300 650,300',
  },
  {
    product: 'One-handed mechanical gaming keyboard',
    accessory: 'VarnelKite_k20',
    overlay: 'Keyboard',
    key: 'G1',
    neighbour: 'Shift',
    interval: 'Normal(400ms)',
    plays: 'tap 520, 300, pause 12; tap 650, 300, pause 12',
  },
];

for (const { product, accessory, overlay, key, neighbour, interval, plays } of accessories)
  test(`a macro of five taps is made, and played by the ${accessory} in the game`, async ({
    kite,
    page,
  }) => {
    await kite.startFirstGame(product);
    await expect(page.getByRole('region', { name: overlay, exact: true })).toBeVisible();
    await kite.button('Back to the app').click();
    const bench = await kite.bench(accessory);
    const press = () => bench.getByRole('button', { name: key, exact: true }).click();
    const sheet = page.getByRole('dialog');

    await page.getByRole('button', { name: /^Lantern Race/ }).click();
    await kite.button('Configure').click();
    await kite.button(/^Marco/).click();
    await sheet.getByRole('button', { name: 'New macro' }).last().click();
    const first = page.getByRole('main').filter({ hasText: '1.Select the trigger key' });
    if (accessory === 'HQ19') await first.getByRole('button', { name: key, exact: true }).click();
    else {
      await expect(async () => {
        await press();
        await expect(first.getByRole('img', { name: key })).toBeVisible({ timeout: 500 });
      }).toPass();
      await first.getByRole('button', { name: 'Save' }).click();
    }
    const canvas = page.getByRole('main').filter({ hasText: '2.Generate more rows with action' });
    const save = canvas.getByRole('button', { name: 'Save' });
    await save.click();
    await expect(kite.text('The number of macros needs to be greater than 1')).toBeVisible();
    for (const tap of [2, 3, 4, 5]) {
      await canvas.getByRole('button', { name: '+' }).click();
      const button = canvas.getByRole('button', { name: key }).filter({ hasText: `${tap}` });
      await button.dragTo(canvas, { targetPosition: { x: 130 * tap, y: 300 } });
    }
    await canvas.getByRole('button', { name: /^Interval/ }).click();
    await kite.button(interval).click();
    await save.click();
    const name = sheet.getByRole('textbox');
    await name.fill('select_macro');
    await sheet.getByRole('button', { name: 'Save' }).click();
    await expect(kite.text('Duplicated macro name')).toBeVisible();
    await name.fill('Combo');
    await sheet.getByRole('button', { name: 'Save' }).click();

    await expect(bench).toContainText(plays);
    await kite.restart();
    await kite.button(product).click();
    await kite.button('Start Lantern Race').click();
    const overGame = page.getByRole('region', { name: overlay, exact: true });
    await overGame.getByRole('button', { name: 'Move keys' }).click();
    const other = overGame.getByRole('button', { name: neighbour, exact: true });
    await kite.move(other, { x: 40, y: -30 });
    await overGame.getByRole('button', { name: 'Save' }).click();

    const touched = page.getByRole('list', { name: 'Touches' }).locator('span', { hasText: key });
    await kite.bench(accessory);
    await expect(async () => {
      await press();
      await expect(touched).toBeVisible({ timeout: 500 });
    }).toPass();
    const game = page.getByRole('list', { name: 'Touches' }).locator('..');
    await expect.poll(() => shareOf(touched, game)).toBeCloseTo(650 / 844, 1);
  });
