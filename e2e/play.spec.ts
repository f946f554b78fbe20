import { centreOf, expect, test } from './kite';

/** The round keys of which something is covered by others. */
const overlaps = (keys: Element[]) => {
  const circles = keys.map((key) => {
    const { x, y, width } = key.getBoundingClientRect();
    return { name: key.ariaLabel, x: x + width / 2, y: y + width / 2, radius: width / 2 };
  });
  return circles
    .filter((one) =>
      circles.some(
        (other) =>
          other !== one &&
          Math.hypot(one.x - other.x, one.y - other.y) < one.radius + other.radius - 1,
      ),
    )
    .map(({ name }) => name);
};

const accessories = [
  { overlay: 'Gamepad', product: 'RavoViv 3 L', accessory: 'HQ19', key: 'LB' },
  {
    overlay: 'Keyboard',
    product: 'One-handed mechanical gaming keyboard',
    accessory: 'VarnelKite_k20',
    key: 'E',
  },
];

for (const { overlay, product, accessory, key } of accessories)
  test(`the keys of the ${accessory} reach the game where the overlay lays them`, async ({
    kite,
    page,
  }) => {
    await kite.startFirstGame(product);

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
    await expect(drawn).toBeVisible();
    expect(
      await window.locator('button', { has: page.locator('img') }).evaluateAll(overlaps),
    ).toEqual([]);
    await expectTouchOnKey();
    await kite.button('Back to the app').click();
    const game = page.getByRole('main').getByRole('listitem');
    await expect(game).toContainText('Not configured');
    await kite.button('Start Lantern Race').click();

    await window.getByRole('button', { name: 'Move keys' }).click();
    await kite.move(drawn, { x: -60, y: 80 });
    await window.getByRole('button', { name: 'Save' }).click();
    await expectTouchOnKey();
    await kite.button('Back to the app').click();
    await expect(game).not.toContainText('Not configured');
  });
