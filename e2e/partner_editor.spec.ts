import type { Locator } from '@playwright/test';
import { centreOf, expect, type Kite, test } from './kite';

/** What the bench says of a part of the pad's settings. */
const shown = (pad: Locator, name: string) => pad.getByRole('status', { name, exact: true });

/** Opens a new configuration, and answers the pad's bench. */
async function openEditor(kite: Kite) {
  await kite.enter();
  const pad = await kite.bench('VarnelKite GP72');
  await kite.openPad('Varnel Kite GP72', 'Device config settings');
  await kite.button('Add').click();
  return pad;
}

/** Opens a new configuration at its sticks, and answers the pad's bench. */
async function openSticks(kite: Kite) {
  const pad = await openEditor(kite);
  await kite.button('Sticks').click();
  return pad;
}

test('sticks answer as they are set at once, and as before when that is not saved', async ({
  kite,
  page,
}) => {
  const sticks = shown(await openSticks(kite), 'Sticks');
  const before = await sticks.textContent();
  const grid = page.getByRole('img', { name: 'Left Stick Response curve' }).locator('..');
  const middle = await kite.placeOf(grid);
  const { width = 0, height = 0 } = (await grid.boundingBox()) ?? {};
  const placeOf = (across: number, up: number) => ({
    x: middle.x + (width * (across - 50)) / 100,
    y: middle.y + (height * (50 - up)) / 100,
  });
  await kite.drag(placeOf(40, 90), placeOf(20.5, 50));
  await expect(page.getByText('(20,50) - (70,70)')).toBeVisible();
  await expect(sticks).toHaveText(/^left from 12% over \(20,50\) and \(70,70\)/);
  await kite.drag(placeOf(90, 10), placeOf(110, 110));
  await expect(page.getByText('(20,50) - (100,100)')).toBeVisible();
  await expect(sticks).toHaveText(/^left from 12% over \(20,50\) and \(99,99\)/);

  await kite.button('Right Stick').click();
  await kite.button('Performance').click();
  await kite.button('Performance +').click();
  await kite.button('Right Stick Deadzone −').click();
  await kite.button('Y-axis').click();
  await expect(sticks).toHaveText(/right from 11% over \(30,30\) and \(70,82\), turned 32; kept/);

  await kite.back();
  await expect(sticks).toHaveText(before ?? '');
});

test('motion, triggers and vibration answer as they are set at once', async ({ kite, page }) => {
  const pad = await openEditor(kite);
  await kite.button('Sensor Sensitivity −').click();
  await kite.button('Sensor Horizontal-vertical ratio +').click();
  await expect(page.getByText('1.1', { exact: true })).toBeVisible();
  await kite.button('Vertical').click();
  await page.getByRole('radio', { name: 'Y-axis' }).check();
  await kite.button('LB').click();
  await expect(shown(pad, 'Motion')).toHaveText(
    /^mode 3 with LB, direction 17, sensitivity 59, ratio 11, curve 42 from 0;/,
  );

  await kite.button('Triggers').click();
  await page.getByRole('slider', { name: 'Left Trigger Deadzone 2' }).fill('80');
  await page.getByRole('slider', { name: 'Right Trigger Deadzone 1' }).fill('25');
  await kite.button('Right Trigger').click();
  await expect(shown(pad, 'Triggers')).toHaveText(
    /^left from 5% to 80%, right from 25% to 90%, fast 2;/,
  );

  await kite.button('Vibrate').click();
  await kite.button('Vibration level −').click();
  await expect(shown(pad, 'Vibration')).toHaveText('50; kept: 51');
});

test('turbo that is set at the pad meanwhile shows in the editor, and stays', async ({ kite }) => {
  const pad = await openSticks(kite);
  const keys = shown(pad, 'Keys');
  const turnAtPad = () => pad.getByRole('button', { name: 'Turbo of A on or off' }).click();
  const turbo = kite.button('A: Turbo');
  await turnAtPad();
  await kite.button('X-axis').click();
  await expect(shown(pad, 'Sticks')).toHaveText(/turned 1;/);
  await expect(keys).toHaveText(/^turbo A;/);

  await kite.button('Keymaps').click();
  await expect(turbo).toHaveAttribute('aria-pressed', 'true');
  await turbo.click();
  await expect(keys).toHaveText('as they came');
  await turnAtPad();
  await expect(turbo).toHaveAttribute('aria-pressed', 'true');

  // Also at once, when the pad then is as it was before the editor opened.
  await kite.back();
  await expect(keys).toHaveText('as they came');
  await turnAtPad();
  await expect(keys).toHaveText(/^turbo A/);
  await kite.button('Add').click();
  await kite.button('Keymaps').click();
  await expect(keys).toHaveText(/^as they came/);
  await turnAtPad();
  await expect(turbo).toHaveAttribute('aria-pressed', 'true');
});

test('a configuration remembers what its curves were made of', async ({ kite, page }) => {
  await openSticks(kite);
  await kite.button('Instant').click();
  await kite.button('Instant +').click();
  await kite.button('Save').click();
  const name = page.getByRole('textbox', { name: 'Profile Name' });
  await name.fill('Race');
  // The card is wide enough for its buttons.
  expect((await centreOf(name)).x).toBeCloseTo((await centreOf(page.getByRole('dialog'))).x, 0);
  await kite.button('OK').click();

  await kite.button('Race: More').click();
  await kite.button('Edit').click();
  await kite.button('Sticks').click();
  await expect(kite.button('Instant')).toHaveAttribute('aria-pressed', 'true');
  await expect(page.getByText('(30,30) - (30,42)')).toBeVisible();
  await kite.button('Right Stick').click();
  await expect(kite.button('Customize')).toHaveAttribute('aria-pressed', 'true');
});

test('what a slow pad tells once more is no news to an editor that has just opened', async ({
  kite,
}) => {
  await kite.enter();
  const pad = await kite.bench('VarnelKite GP72');
  const turnAtPad = () => pad.getByRole('button', { name: 'Turbo of A on or off' }).click();
  const failure = pad.getByRole('switch', { name: 'Fail writes' });
  await kite.openPad('Varnel Kite GP72', 'Device config settings');
  await kite.back();
  await turnAtPad();

  // Of two questions, the first may still be answered.
  await kite.hold();
  await kite.pass(1000);
  await failure.check();
  await kite.button('Device config settings').click();
  await kite.pass(200);
  await failure.uncheck();
  await kite.pass(2000);
  await kite.button('Add').click();
  await kite.pass(1000);
  await kite.button('Keymaps').click();
  const turbo = kite.button('A: Turbo');
  // By this, the pad tells what it told before the editor gave it another configuration.
  await turnAtPad();
  await kite.pass(500);
  await expect(turbo).toHaveAttribute('aria-pressed', 'false');

  await kite.pass(5000);
  await turbo.click();
  await turbo.click();
  await kite.pass(500);
  await turnAtPad();
  await kite.pass(500);
  await expect(turbo).toHaveAttribute('aria-pressed', 'true');
});
