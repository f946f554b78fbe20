import type { Locator } from '@playwright/test';
import { expect, type Kite, test } from './kite';

/** What the bench says of a part of the pad's settings. */
const shown = (pad: Locator, name: string) => pad.getByRole('status', { name, exact: true });

/** Opens the sticks of a new configuration, and answers the pad's bench. */
async function openSticks(kite: Kite) {
  await kite.enter();
  const pad = await kite.bench('VarnelKite GP72');
  await kite.openPad('Varnel Kite GP72', 'Device config settings');
  await kite.button('Add').click();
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
});

test('a configuration remembers what its curves were made of', async ({ kite, page }) => {
  await openSticks(kite);
  await kite.button('Instant').click();
  await kite.button('Instant +').click();
  await kite.button('Save').click();
  await page.getByRole('textbox', { name: 'Profile Name' }).fill('Race');
  await kite.button('OK').click();

  await kite.button('Race: More').click();
  await kite.button('Edit').click();
  await kite.button('Sticks').click();
  await expect(kite.button('Instant')).toHaveAttribute('aria-pressed', 'true');
  await expect(page.getByText('(30,30) - (30,42)')).toBeVisible();
  await kite.button('Right Stick').click();
  await expect(kite.button('Customize')).toHaveAttribute('aria-pressed', 'true');
});
