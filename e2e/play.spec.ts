import type { Locator } from '@playwright/test';
import { expect, test } from './kite';

const accessories = [
  { overlay: 'Gamepad', product: 'RavoViv 3 L', accessory: 'HQ19', key: 'LB' },
  {
    overlay: 'Keyboard',
    product: 'One-handed mechanical gaming keyboard',
    accessory: 'VarnelKite_k20',
    key: 'E',
  },
];

async function centreOf(place: Locator) {
  const { x, y, width, height } = (await place.boundingBox()) ?? {
    x: 0,
    y: 0,
    width: 0,
    height: 0,
  };
  return { x: x + width / 2, y: y + height / 2 };
}

for (const { overlay, product, accessory, key } of accessories)
  test(`the keys of the ${accessory} reach the game where the overlay lays them`, async ({
    kite,
    page,
  }) => {
    test.slow();
    await page.addInitScript(() => {
      const allowed = { overlayPermission: true, backgroundStart: true };
      const activated = { usbDebugging: true, switchAppService: true };
      localStorage.setItem('phone/settings', JSON.stringify({ ...allowed, ...activated }));
    });
    await kite.enter();
    await kite.connect(product);
    for (const name of ['Next', 'Next', 'Finish']) await kite.button(name).click();
    await kite.button('Add Games').click();
    await kite.button('Lantern Race').click();

    const window = page.getByRole('region', { name: overlay, exact: true });
    const drawn = window.getByRole('button', { name: key, exact: true });
    const bench = await kite.bench(accessory);
    const touched = page.getByRole('list', { name: 'Touches' }).locator('span', { hasText: key });
    const expectTouchOnKey = () =>
      expect(async () => {
        await bench.getByRole('button', { name: key, exact: true }).click();
        await expect(touched).toBeVisible({ timeout: 500 });
        const [touch, place] = [await centreOf(touched), await centreOf(drawn)];
        expect(Math.hypot(touch.x - place.x, touch.y - place.y)).toBeLessThan(3);
      }).toPass();
    await expect(drawn).toBeVisible({ timeout: 10_000 });
    await expectTouchOnKey();

    await window.getByRole('button', { name: 'Move keys' }).click();
    const { x, y } = await centreOf(drawn);
    await page.mouse.move(x, y);
    await page.mouse.down();
    await page.mouse.move(x - 60, y + 80, { steps: 3 });
    await page.mouse.up();
    await window.getByRole('button', { name: 'Save' }).click();
    await expectTouchOnKey();
  });
