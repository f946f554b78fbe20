import { expect, test } from './kite';

const KEYBOARD = 'One-handed mechanical gaming keyboard';

test('a newcomer with a gamepad is led through the permissions to a game with its keys', async ({
  kite,
  page,
}) => {
  await kite.enter();
  await kite.connect('RavoViv 3 L');
  await kite.readGuide();
  const home = page.getByRole('main').filter({ hasText: 'Version:HQ19210101V1' });
  await expect(home).toContainText('Mapping service is off');

  const pick = async (name: string) => {
    await kite.button('Add Games').click();
    await kite.button(name).click();
  };
  await pick('Lantern Race');
  await kite.button('Open Floating window permissions').click();
  await page.getByRole('switch', { name: 'Draw over other apps' }).check();
  await kite.button('Back to the app').click();
  await kite.button('Activate Varnel Kite GamePad USB Adapter').click();
  await kite.button('Open').click();
  await page.getByRole('switch', { name: 'USB debugging' }).check();
  await kite.button('Back to the app').click();
  await kite.button('Next').click();
  await expect(kite.text('Activated successfully')).toBeVisible();
  await kite.button('Finish').click();
  await expect(home).toContainText('The mapping service is on');

  await pick('Lantern Race');
  await kite.button('Setting').click();
  await page.getByRole('switch', { name: 'Open apps from the background' }).check();
  await kite.button('Back to the app').click();
  await pick('Lantern Race');
  const overlay = page.getByRole('region', { name: 'Gamepad' });
  await expect(overlay.getByRole('button', { name: 'LT' })).toBeVisible();
  await kite.button('Back to the app').click();

  await kite.restart();
  await kite.button('RavoViv 3 L').click();
  await kite.button('Start Lantern Race').click();
  await expect(overlay.getByRole('button', { name: 'LT' })).toBeVisible();
});

test('games are found by name, added by hand, played with the keyboard, kept, and deleted', async ({
  kite,
  page,
}) => {
  await kite.enter({ settings: { overlayPermission: true, backgroundStart: true } });
  await kite.connect(KEYBOARD);
  await kite.readGuide();
  const services = await kite.bench('Services');
  const condition = services.getByLabel('Game search');

  await kite.button('More keyboard games').click();
  const field = page.getByRole('searchbox', { name: 'Search game' });
  await expect(field).toBeFocused();
  await field.fill('lan');
  await kite.button('Add Lantern Race').click();
  await expect(kite.button('Added Lantern Race')).toBeVisible();
  await condition.selectOption('Takes 5 s');
  await field.fill('harbour');
  await expect(kite.text('Network is not connected')).toBeVisible();
  await condition.selectOption('Works');
  await kite.button('Retry').click();
  await expect(kite.button('Add Harbour Lights')).toBeVisible();
  await condition.selectOption('Refuses the app');
  await field.fill('paper');
  await expect(page.getByRole('alert')).toHaveText('Retry');
  await condition.selectOption('Works');
  await field.fill(`D'Arc "`);
  await expect(kite.text(`Not Found'D'Arc "'`)).toBeVisible();

  await kite.button('Add manually').click();
  await page.getByRole('textbox', { name: 'Add manually' }).fill(`D'Arc "王者%"`);
  await kite.button('Save and Add').click();
  await kite.button('Return to homepage').click();
  await kite.restart();
  await kite.button(KEYBOARD).click();
  const games = page.getByRole('main').getByRole('listitem');
  await expect(games).toHaveText([/D'Arc "王者%/, /Lantern Race/]);

  await kite.button('Start Lantern Race').click();
  const overlay = page.getByRole('region', { name: 'Keyboard' });
  await expect(overlay.getByRole('button', { name: 'rocker' })).toBeVisible();
  await kite.button('Back to the app').click();

  await games.first().getByRole('button', { name: 'Delete' }).press('Enter');
  await page.getByRole('dialog').getByRole('button', { name: 'Delete' }).click();
  await expect(games).toHaveText([/Lantern Race/]);
});
