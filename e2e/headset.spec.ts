import { expect, test } from './kite';

test('a band of the equaliser follows the finger and takes the nearest step', async ({
  kite,
  page,
}) => {
  await kite.enter();
  await kite.button('headsetEqPage').click();
  const band = page.getByRole('slider').nth(2);
  const { x, y, width, height } = (await band.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
  const knob = band.locator('span');
  const knobAt = async () => (((await knob.boundingBox())?.y ?? 0) - y) / height;
  const atTop = await knobAt().then((middle) => middle - 0.5);

  await page.mouse.move(x + width / 2, y + height / 2);
  await page.mouse.down();
  await page.mouse.move(x + 3 * width, y + height * 0.27, { steps: 4 });
  expect(await knobAt()).toBeCloseTo(atTop + 0.27, 2);
  await page.mouse.up();
  await expect(band).toHaveAttribute('aria-valuenow', '6');
  expect(await knobAt()).toBeCloseTo(atTop + 6 / 24, 2);

  await band.press('ArrowDown');
  await expect(band).toHaveAttribute('aria-valuenow', '5');
  await page.mouse.click(x + width / 2, y + height + 5);
  await expect(band).toHaveAttribute('aria-valuenow', '-12');
});
