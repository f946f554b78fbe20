import { expect, test } from './kite';

test('a page is played in landscape on an upright phone, and so is the sheet over it', async ({
  kite,
  page,
}) => {
  await kite.enter({ services: { offers: { android_version_info: 'offered' } } });
  await kite.button('Remind later').click();
  const services = await kite.bench('Services');
  await services
    .getByRole('combobox', { name: 'Update checks', exact: true })
    .selectOption('Takes 5 s');
  await kite.button('Mine').click();

  // The answer comes while the other page is open.
  await kite.hold();
  await kite.button(/^Check for updates/).click();
  await kite.open('devicePreview');
  await page.setViewportSize({ width: 390, height: 844 });
  await page.clock.resume();
  const update = kite.button('Update');
  await update.click({ trial: true }); // waits until the sheet rests
  const title = await page.getByText(/^New Version/).boundingBox();
  expect(title?.height).toBeGreaterThan(title?.width ?? Infinity);

  // To pull it down is to pull it to the phone's right side.
  const { x = 0 } = (await update.boundingBox()) ?? {};
  await page.mouse.move(x, 100);
  await page.mouse.down();
  await page.mouse.move(x + 160, 100, { steps: 5 });
  await page.mouse.up();
  await expect(page.getByRole('dialog')).toHaveCount(0);

  await kite.back();
  await expect(page.getByRole('navigation')).toBeVisible();
});

test('the phone stays turned from one page in landscape to the next', async ({ kite, page }) => {
  await kite.enter();
  await kite.open('devicePreview');
  const phone = page.locator('.phone');
  await expect(phone).toHaveAttribute('data-turned', 'landscape');
  const turns = await phone.evaluateHandle((phone: HTMLElement) => {
    const turns: unknown[] = [];
    const note = () => turns.push(phone.dataset.turned);
    new MutationObserver(note).observe(phone, { attributeFilter: ['data-turned'] });
    return turns;
  });
  await kite.button('Configure').click();
  await expect(kite.button('Finish')).toBeVisible();
  expect(await turns.jsonValue()).toEqual([]);
});

test('a macro is made in half of the screen, and named over the phone’s keyboard', async ({
  kite,
  page,
}) => {
  await kite.enter();
  await kite.open('deviceMacroConfigure');
  await page.setViewportSize({ width: 390, height: 420 });
  await kite.button('LT').click();
  const save = kite.button('Save');
  await expect(save).toBeInViewport({ ratio: 0.9 });
  await kite.button('+').click();
  await save.click();
  await page.setViewportSize({ width: 844, height: 190 });
  await expect(save).toBeInViewport({ ratio: 0.9 });
  await page.getByRole('textbox').fill('Combo');
  await page.getByRole('textbox').press('Enter');
  await expect(kite.button('+')).toHaveCount(0);
});
