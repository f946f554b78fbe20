import { expect, test } from './kite';

test('a newcomer meets the gate, consents, sees an accessory connect and leaves', async ({
  kite,
  page,
}) => {
  await page.goto('/');
  await kite.button('Don’t allow').click();
  await kite.button('Allow').click();
  // The gate stands, and the app asks once more by itself.
  await expect(kite.text('Grant access')).toBeAttached();
  await kite.button('Don’t allow').click();
  // The phone asks no more, so the gate leads to its settings.
  await kite.button('Grant access').click();
  const location = page.locator('.phone').getByRole('combobox', { name: 'Location' });
  await location.selectOption('Granted');
  await kite.button('Back to the app').click();
  await kite.button('Grant access').click();

  await expect(page.getByRole('heading', { name: 'Welcome to the Kite Hangar' })).toBeVisible();
  await kite.button('Agree').click();
  await expect(page.getByRole('checkbox', { name: /^Please read and agree/ })).toBeFocused();
  await page.getByRole('link', { name: '<Privacy Policy>' }).click();
  await expect(page.locator('iframe')).toHaveAttribute('srcdoc', /<h1>Privacy Policy/);
  await kite.back();
  await kite.text(/Please read and agree/).click({ position: { x: 8, y: 8 } });
  await kite.button('Agree').click();

  const earbuds = await kite.bench('Varnel Kite Tonelet');
  await earbuds.getByRole('switch', { name: 'On and near' }).uncheck();
  await expect(kite.button('Add')).toBeVisible();
  await expect(page.getByRole('navigation')).toBeHidden();
  await earbuds.getByRole('switch', { name: 'On and near' }).check();
  await expect(kite.button('Game mode')).toBeVisible();
  await expect(page.getByRole('navigation')).toHaveText('EquipmentMine');

  const phone = await kite.bench('Phone');
  await kite.button('Varnel Kite Tonelet').click();
  await kite.button('More').click();
  await expect(kite.button('Advance')).toBeVisible();
  await phone.getByLabel('Language').selectOption('Chinese, simplified');
  await expect(kite.button('高级功能')).toBeVisible();
  await kite.back();
  await kite.back();
  await expect(page.getByRole('navigation')).toHaveText('装备我的');
  await phone.getByLabel('Language').selectOption('English');

  await page.reload();
  await expect(kite.button('Game mode')).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await kite.atOnce(async () => {
    await kite.back();
    const hint = kite.text('Press again to exit the app');
    await expect(hint).toBeVisible();
    await kite.pass(4000);
    await expect(hint).toBeHidden();
    await page.clock.setSystemTime(0); // as players do for a game's rewards
    await kite.back();
    await expect(hint).toBeVisible();
    await kite.back();
  });
  await expect(kite.text('Kite Hangar is closed')).toBeVisible();
});

test('the launch picture waits for neither scripts nor style sheets', async ({ page }) => {
  await page.route(/\.(js|css)$/, () => {}); // they never come
  await page.goto('/', { waitUntil: 'commit' });
  const paints = () => performance.getEntriesByName('first-contentful-paint').length;
  await expect.poll(() => page.evaluate(paints)).toBe(1);
});

test('whoever picks a product finds it, from the first start on', async ({ kite }) => {
  await kite.enter();
  await kite.button('Add').click();
  for (const product of [
    'Gripfrost 4Pro',
    'Chill Vane 4Pro',
    'Gripfrost 3Pro',
    'Chill Vane 3Pro',
    /^Chill Vane\s2Pro$/,
    'Chillvane',
  ]) {
    await kite.button(product).click();
    await expect(kite.button('Connect Now')).toBeVisible();
    await kite.back();
    await expect(kite.button('Connect Now')).toBeHidden();
  }
});

test('refusing the consent ends the app, with its button as with the back key', async ({
  kite,
  page,
}) => {
  await page.goto('/');
  await kite.button('Allow').click();
  await kite.button('Allow').click();
  await kite.button('Refuse').click();
  await kite.button('Start again').click();
  await expect(kite.button('Refuse')).toBeVisible();
  await kite.back();
  await expect(kite.text('Kite Hangar is closed')).toBeVisible();
});

test('the mine tab gives way when the last accessory goes', async ({ kite, page }) => {
  await kite.enter();
  await page.getByRole('navigation').getByRole('button', { name: 'Mine' }).click();
  await expect(page.getByRole('heading', { name: 'Kite Hangar' })).toBeVisible();
  const earbuds = await kite.bench('Varnel Kite Tonelet');
  await earbuds.getByRole('switch', { name: 'On and near' }).uncheck();
  await expect(kite.button('Add')).toBeVisible();

  const overlays = await kite.bench('Overlays');
  await overlays.getByRole('button', { name: 'Go to tab' }).click();
  await expect(page.getByRole('heading', { name: 'Kite Hangar' })).toBeVisible();
  await kite.back();
  await expect(kite.button('Add')).toBeVisible();
});

test('an app whose stores are damaged starts and asks for consent anew', async ({ kite, page }) => {
  await kite.enter();
  await page.evaluate(() => {
    for (const key of Object.keys(localStorage)) localStorage.setItem(key, '{"half');
  });
  await page.reload();
  await kite.button('Allow').click();
  await kite.button('Allow').click();
  await expect(kite.button('Agree')).toBeVisible();
});
