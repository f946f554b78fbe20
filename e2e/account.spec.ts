import { expect, test } from './kite';

test('every row of the app’s own pages leads somewhere and back', async ({ kite, page }) => {
  await kite.enter();
  const pages = page.getByRole('main', { includeHidden: true });
  const follow = async (rows: string[]) => {
    await expect(kite.button(rows[0] ?? '')).toBeVisible();
    const open = await pages.count();
    for (const row of rows) {
      await kite.button(row).click();
      await expect(pages).toHaveCount(open + 1);
      await kite.back();
      await expect(pages).toHaveCount(open);
    }
  };
  const follows = async (row: string, address: string) => {
    const outside = page.context().waitForEvent('page');
    await kite.button(row).click();
    await expect((await outside).getByText(address)).toBeVisible();
    await (await outside).close();
  };

  await page.getByRole('navigation').getByRole('button', { name: 'Mine' }).click();
  await follow(['About Kite Hangar', 'Privacy Policy and User Agreement', 'More']);
  await follows('After sales repair report', '/p/109706#/mall/index');

  await kite.button('More').click();
  await follow(['Accessories Guide', 'Keyboard and Mouse guide', 'Cooler guide', 'Headset guide']);
  await follow(['News', 'Help and feedback', 'Setting', 'About Kite Hangar']);
  await follows('Privacy Policy', 'lang=en_US');
  await kite.button('Check for updates').click();
  await expect(kite.text('This is the latest version')).toBeVisible();

  await kite.button('Setting').click();
  await follow(['About Kite Hangar']);
  await kite.button('About Kite Hangar').click();
  await follows('ICP 00000000', 'filing');
  const open = await pages.count();
  await kite.button(/^Version/).click({ clickCount: 5 });
  await expect(pages).toHaveCount(open + 1);
});

test('the page about the app gives out what the support asks for', async ({ kite, page }) => {
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  const copied = () => page.evaluate(() => navigator.clipboard.readText());
  await kite.enter();
  const id = (await kite.bench('Build')).getByLabel('Device id');
  await (await kite.bench('Overlays')).getByRole('switch', { name: 'Mail app' }).uncheck();
  await page.getByRole('navigation').getByRole('button', { name: 'Mine' }).click();
  await kite.button('About Kite Hangar').click();

  await kite.button(/^Contract Us/).click();
  await expect(kite.text('Mail copied to clipboard')).toBeVisible();
  expect(await copied()).toBe('support@kitehangar.example');
  await kite.button('Kite Hangar').click({ delay: 800 });
  await expect(kite.text('IMEI copied')).toBeVisible();
  expect(await copied()).toBe('5f0c2e9a71d84b36');
  await expect(kite.text('IMEI copied')).toBeHidden();
  await id.fill('');
  await kite.button('Kite Hangar').click({ delay: 800 });
  await expect.poll(copied).toBe('');
  await kite.pass(500);
  expect(await kite.text('IMEI copied').count()).toBe(0);
  await kite.button('Kite Hangar').dblclick();
  await expect.poll(copied).toBe('');
});

test('whoever signs in finds their account, and the way out', async ({ kite, page }) => {
  await kite.enter();
  const account = kite.button('Kite Account');
  const signIn = (await kite.bench('App')).getByRole('button', { name: 'Sign in' });
  const network = (await kite.bench('Phone')).getByLabel('Network');
  await page.getByRole('navigation').getByRole('button', { name: 'Mine' }).click();
  await expect(kite.button('About Kite Hangar')).toBeVisible();
  await expect(account).toBeHidden();

  await signIn.click();
  await account.click();
  await expect(page.getByRole('heading', { name: 'Robin' })).toBeVisible();
  await network.selectOption('None');
  await kite.button('Sign out').click();
  await expect(kite.text(/try again/)).toBeVisible();
  await network.selectOption('Wi-Fi');
  await kite.button('Sign out').click();
  await expect(kite.button('About Kite Hangar')).toBeVisible();
  await expect(account).toBeHidden();

  await page.evaluate(() => {
    const preferences = JSON.parse(localStorage.getItem('app/preferences') ?? '');
    const damaged = JSON.stringify({ ...preferences, vk_user_info: '{"Token": "half' });
    localStorage.setItem('app/preferences', damaged);
  });
  await kite.restart();
  await page.getByRole('navigation').getByRole('button', { name: 'Mine' }).click();
  await expect(kite.button('About Kite Hangar')).toBeVisible();
  await expect(account).toBeHidden();
});
