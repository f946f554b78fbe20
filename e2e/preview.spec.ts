import type { Locator, Page } from '@playwright/test';
import { centreOf, expect, type Kite, near, type Place, shareOf, test } from './kite';

/** A screenshot of one colour, under a name that the app uses itself. */
async function screenshot(page: Page, color: string) {
  const data = await page.evaluate((color) => {
    const canvas = document.createElement('canvas');
    const context = canvas.getContext('2d') as CanvasRenderingContext2D;
    context.fillStyle = color;
    context.fillRect(0, 0, 300, 150);
    return canvas.toDataURL().split(',')[1] ?? '';
  }, color);
  return {
    name: 'gamebg.png',
    mimeType: 'image/png',
    buffer: Buffer.from(data, 'base64'),
  };
}

async function addPicture(kite: Kite, color: string) {
  const { page } = kite;
  await kite.button('Mapping').click();
  const chooser = page.waitForEvent('filechooser');
  await kite.button('Add').last().click();
  await (await chooser).setFiles(await screenshot(page, color));
  await expect(page.getByRole('dialog')).toHaveCount(0);
}

/** The colour of the user's picture under the keys. Fails while another one takes its place. */
const colorOf = (picture: Locator) =>
  picture.evaluate(async (image: HTMLImageElement) => {
    await image.decode();
    const context = document.createElement('canvas').getContext('2d') as CanvasRenderingContext2D;
    context.drawImage(image, 0, 0);
    const [red = 0, , blue = 0] = context.getImageData(9, 9, 1, 1).data;
    return red > blue ? 'red' : 'blue';
  });

const expectColor = (picture: Locator, color: string) =>
  expect(async () => expect(await colorOf(picture)).toBe(color)).toPass();

for (const { product, accessory, overlay, key } of [
  { product: 'RavoViv 3 L', accessory: 'HQ19', overlay: 'Gamepad', key: 'LB' },
  {
    product: 'One-handed mechanical gaming keyboard',
    accessory: 'VarnelKite_k20',
    overlay: 'Keyboard',
    key: 'E',
  },
])
  test(`the ${accessory} plays the keys where they were laid last, in the app or over the game`, async ({
    kite,
    page,
  }) => {
    await kite.startFirstGame(product);
    const bench = await kite.bench(accessory);
    const window = page.getByRole('region', { name: overlay, exact: true });
    const drawn = window.getByRole('button', { name: key, exact: true });
    const touch = page.getByRole('list', { name: 'Touches' }).locator('span', { hasText: key });
    const expectTouchAt = (place: Place) =>
      expect(async () => {
        await bench.getByRole('button', { name: key, exact: true }).click();
        await expect(touch).toBeVisible({ timeout: 500 });
        for (const shown of [await centreOf(touch), await centreOf(drawn)])
          expect(near(shown, place)).toBe(true);
      }).toPass();
    const openPreview = () => page.getByRole('button', { name: /^Lantern Race/ }).click();
    const start = async () => {
      await kite.button('Start Lantern Race').click();
      await expect(drawn).toBeVisible();
    };

    const saveAndStart = async () => {
      await kite.button('Finish').click();
      await expect(kite.button('Finish')).toHaveCount(0);
      await kite.back();
      await start();
    };

    const moveOverGame = async (by: Place) => {
      await window.getByRole('button', { name: 'Move keys' }).click();
      const place = await kite.move(drawn, by);
      await window.getByRole('button', { name: 'Save' }).click();
      await expectTouchAt(place);
      await kite.button('Back to the app').click();
      return place;
    };

    await expect(drawn).toBeVisible();
    await kite.button('Back to the app').click();

    await openPreview();
    await kite.button('Configure').click();
    await addPicture(kite, 'red');
    await addPicture(kite, 'blue');
    const picture = page.locator('main img[src^="blob:"]').last();
    await expectColor(picture, 'blue');
    const laid = kite.top.getByRole('button', { name: key, exact: true });
    const inApp = await kite.move(laid, { x: -40, y: 90 });
    await saveAndStart();
    await expectTouchAt(inApp);

    const overGame = await moveOverGame({ x: 0, y: -150 });
    await kite.restart();
    await kite.button(product).click();
    await kite.bench(accessory);
    await start();
    await expectTouchAt(overGame);
    await kite.button('Back to the app').click();

    await openPreview();
    await expectColor(picture, 'blue');
    await kite.button('Configure').click();
    await expect.poll(async () => near(await centreOf(laid), overGame)).toBe(true);
    // A phone leads back into the game from wherever the app is.
    await page.getByLabel('Start Lantern Race').dispatchEvent('click');
    const meanwhile = await moveOverGame({ x: -20, y: 20 });
    await expect.poll(async () => near(await centreOf(laid), meanwhile)).toBe(true);
    await saveAndStart();
    await expectTouchAt(meanwhile);
    await kite.button('Back to the app').click();

    await openPreview();
    await kite.button('Configure').click();
    await kite.button('Mapping').click();
    await kite.button('Mapping 2').click();
    await expectColor(picture, 'red');
    const first = await centreOf(laid);
    await kite.button('Finish').click();
    await kite.restart();
    await kite.button(product).click();
    await kite.bench(accessory);
    await start();
    await expectTouchAt(first);
  });

test('the preview shows the keys as they were laid, and a layout goes once another one is in use', async ({
  kite,
}) => {
  await kite.enter();
  await kite.open('devicePreview');
  await kite.button('Configure').click();
  await expect(kite.button('Finish')).toBeVisible();
  const key = kite.top.getByRole('button', { name: 'LB', exact: true });
  await kite.move(key, { x: -180, y: 60 });
  const laid = await shareOf(key, key.locator('..'));
  await kite.button('Finish').click();
  await expect(kite.button('Finish')).toHaveCount(0);
  await expect.poll(() => shareOf(key, key.locator('..'))).toBeCloseTo(laid, 2);

  await kite.button('Configure').click();
  await addPicture(kite, 'red');
  await kite.button('Mapping').click();
  const layouts = kite.button(/^Mapping \d/);
  await expect(layouts).toHaveCount(2);
  await kite.button('Manage').click();
  await kite.button(/^Delete \d/).click();
  await kite.button('Delete').click();
  await expect(layouts).toHaveCount(1);
  await expect(layouts).toHaveAttribute('aria-pressed', 'true');
});
