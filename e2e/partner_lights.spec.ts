import { expect, test } from './kite';

test('a light of seven colours shows on both sides, and comes back after others were tried out', async ({
  kite,
  page,
}) => {
  await kite.enter();
  const pad = await kite.bench('Varnel Kite Gamepad GP71');
  const side = (name: string) => pad.locator('label').filter({ hasText: name }).locator('output');
  await kite.openPad('Varnel Kite GP71', 'Light effect settings');
  await kite.button('Add').click();
  for (let colors = 1; colors < 7; colors++) await kite.button('Left +').click();
  await expect(kite.button(/^Left \d/)).toHaveCount(7);
  const wheel = page.getByRole('slider', { name: 'Color selection' });
  const { width } = (await wheel.boundingBox()) as DOMRect;
  await wheel.click({ position: { x: width / 2, y: 15 } }); // where it is a yellowish green
  await expect(side('Left light')).toHaveText(/ #[78]\wff[0-3]\w, /);
  await kite.button('Lighting of the same color').click();
  await kite.button(/^Lighting effect type/).click();
  await kite.button('Flicker').click();
  await kite.button('Save').click();
  await page.getByRole('textbox', { name: 'Profile Name' }).fill('Sunset');
  await kite.button('OK').click();
  await kite.button('Sunset').click();
  const seven = /^#0000ff (#ff0000 ){5}#[78]\wff[0-3]\w, effect 5, speed \d+, brightness 255$/;
  await expect(side('Left light')).toHaveText(seven);
  await expect(side('Right light')).toHaveText(seven);

  await kite.button('Sunset: More').click();
  await kite.button('Edit').click();
  await kite.button('Light −').click();
  await expect(side('Left light')).toHaveText(/; kept: /);
  const failure = pad.getByRole('switch', { name: 'Fail writes' });
  await failure.check();
  await kite.button('Light −').click();
  await failure.uncheck();
  await kite.button(/^Light 5/).click();
  const five = /^(#[0-9a-f]{6} ?){5}, .*; kept: /;
  await expect(side('Left light')).toHaveText(five);
  const near = pad.getByRole('switch', { name: 'On and near' });
  await kite.atOnce(async () => {
    await near.uncheck();
    await kite.pass(3000);
    await expect(side('Left light')).toHaveText(seven);
    await near.check();
  });
  await kite.comes(side('Left light').filter({ hasText: five }));
  await kite.back();
  await expect(side('Left light')).toHaveText(seven);
  await kite.button('Hot Pink').click();
  await expect(side('Left light')).not.toHaveText(seven);
  await kite.restart();
  await kite.button(/GP71/).click();
  await kite.button('Light effect settings').click();
  await expect(kite.button('Hot Pink')).toHaveAttribute('aria-pressed', 'true');
  await expect(kite.button('Sunset')).toHaveAttribute('aria-pressed', 'false');
});

test('a light’s slider tells its value at the thumb as long as that is held', async ({
  kite,
  page,
}) => {
  await kite.enter();
  await kite.openPad('Varnel Kite GP71', 'Light effect settings');
  await kite.button('Add').click();
  const slider = page.getByRole('slider', { name: 'Light effect brightness' });
  const { x, y } = await kite.placeOf(slider);
  const { width } = (await slider.boundingBox()) as DOMRect;
  const end = x + width / 2 - 10;
  await page.mouse.move(end, y);
  await page.mouse.down();
  await page.mouse.move(x, y);
  await expect(kite.text(/^15[23]$/)).toBeVisible();
  await page.mouse.move(end, y);
  // Beside both sliders stands what the pad has.
  await expect(kite.text('255')).toHaveCount(3);
  await page.mouse.up();
  await expect(kite.text('255')).toHaveCount(2);
});
