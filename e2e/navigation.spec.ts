import { test as base } from '@playwright/test';
import { centreOf, expect, fingersOn, Kite, near, test } from './kite';

const onPhone = test.extend({ viewport: { width: 390, height: 844 }, hasTouch: true });

onPhone(
  'a finger pulls a sheet down and pages back, and two quick taps count as one',
  async ({ kite, page }) => {
    const { touch, pull, swipe } = await fingersOn(page);
    const heading = (name: string) => page.getByRole('heading', { name, level: 1 });

    await kite.enter({ services: { offers: { android_version_info: 'offered' } } });
    await kite.button('Update').tap({ trial: true }); // waits until the sheet rests
    await swipe({ x: 190, y: 640 }, { x: 0, y: 180 });
    await expect(page.getByRole('dialog')).toHaveCount(0);

    await kite.button('Varnel Kite Tonelet').tap();
    await kite.button(/^Touch Event/).tap();
    await expect(heading('Touch Event')).toBeVisible();
    await kite.button('Back').tap({ trial: true });
    await kite.atOnce(async () => {
      await page.touchscreen.tap(28, 28);
      await page.touchscreen.tap(28, 28);
    });
    await expect(heading('Touch Event')).toHaveCount(0);
    await expect(heading('Bluetooth gaming headset')).toBeVisible();
    // What a page covers stands still, and is seen again as soon as that is drawn aside.
    const tabs = page.locator('.phone nav');
    await expect(tabs).toBeHidden();
    await pull({ x: 5, y: 500 }, { x: 250, y: 0 });
    await expect(tabs).toBeVisible();
    await touch('touchEnd');
    await expect(heading('Bluetooth gaming headset')).toHaveCount(0);
    await expect(kite.button('Game mode')).toBeVisible();
  },
);

test('the browser’s back button goes back in the app and leaves once that is closed', async ({
  kite,
  page,
}) => {
  await kite.enter();
  await kite.button('Varnel Kite Tonelet').click();
  await kite.button(/^Touch Event/).click();
  const headings = page.getByRole('heading', { level: 1 });
  await expect(headings.filter({ hasText: 'Touch Event' })).toBeVisible();
  await page.goBack();
  await page.goBack();
  await expect(headings).toHaveCount(0);
  await page.goBack();
  await page.goBack();
  await expect(kite.text('Kite Hangar is closed')).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL('about:blank');
});

test('the focus comes back to where it was, though what lay between is gone', async ({ kite }) => {
  await kite.enter();
  await kite.connect('Chill Vane 3Pro');
  await kite.back();
  await expect(kite.button('Add')).toBeFocused();
});

// The browser reports the missing file as an error, which other roads don't allow.
base('a page whose code does not come can be tried again', async ({ page }) => {
  const kite = new Kite(page);
  await kite.enter();
  const code = /(mine_page|tws_earphone_home).*\.(js|tsx)/;
  await page.route(code, (route) => route.abort());
  // The app looks for a newer build, too, which would start it anew.
  await page.route('/', (route) => route.abort());
  await kite.button('Mine').click();
  await expect(page.getByRole('alert')).toContainText('try again');
  await kite.button('Equipment').click();
  await kite.button('Varnel Kite Tonelet').click();
  await expect(page.getByRole('alert')).toContainText('try again');
  await page.context().setOffline(true);
  await kite.button('Retry').click();
  await expect(page.getByRole('alert')).toContainText('try again');
  await page.context().setOffline(false);
  await page.unroute(code);
  await kite.button('Retry').click();
  await expect(kite.button(/^Touch Event/)).toBeVisible();
});

base.describe('after a newer build', () => {
  base.skip(!!process.env.KITE_URL, 'only a built app comes in pieces that can be gone');

  base('pages and products whose code has gone with the older one come back', async ({ page }) => {
    const kite = new Kite(page);
    await kite.enter();
    const code = /(mine_page|connect_earbuds).*\.js/;
    await page.route(code, (route) => route.fulfill({ status: 404 }));
    await kite.button('Add').click();
    await kite.button('Varnel Kite Tonelet').click();
    await expect(kite.text('Connection error')).toBeVisible();
    const isNew = page.waitForEvent('domcontentloaded');
    await kite.button('Varnel Kite Tonelet').click();
    await isNew;
    await kite.button('Mine').click();
    await expect(kite.button('Retry')).toBeVisible();
    page.once('domcontentloaded', () => page.unroute(code));
    await kite.button('Retry').click();
    await expect(kite.button('Game mode')).toBeVisible();
    await kite.button('Mine').click();
    await expect(kite.button('About Kite Hangar')).toBeVisible();
  });

  base('a gamepad that comes for the first time can be used', async ({ page }) => {
    const kite = new Kite(page);
    await kite.enter();
    const code = /gamepad_link.*\.js/;
    await page.route(code, (route) => route.fulfill({ status: 404 }));
    const isNew = page.waitForEvent('domcontentloaded');
    await kite.button('Add').click();
    await kite.button('RavoViv 3 L').click();
    await kite.button('Connect Now').click();
    await isNew;
    await page.unroute(code);
    // It tells its battery only to the code that was gone.
    await expect(page.getByRole('img', { name: '80%' })).toBeVisible();
  });

  base('keys that are moved over a game are played', async ({ page }) => {
    const kite = new Kite(page);
    await kite.prepareToPlay('RavoViv 3 L');
    await page.route(/overlay_handlers.*\.js/, (route) => route.fulfill({ status: 404 }));
    await kite.addFirstGame();
    const overlay = page.getByRole('region', { name: 'Gamepad', exact: true });
    await overlay.getByRole('button', { name: 'Move keys' }).click();
    const key = overlay.getByRole('button', { name: 'LB', exact: true });
    const place = await kite.move(key, { x: -60, y: 80 });
    await overlay.getByRole('button', { name: 'Save' }).click();
    const bench = await kite.bench('HQ19');
    const touch = page.getByRole('list', { name: 'Touches' }).locator('span', { hasText: 'LB' });
    await expect(async () => {
      await bench.getByRole('button', { name: 'LB', exact: true }).click();
      expect(near(await centreOf(touch), place)).toBe(true);
    }).toPass();
  });
});
