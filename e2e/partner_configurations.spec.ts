import { expect, type Kite, test } from './kite';

const LIST = 'Device config settings';

/** What is set on each tab of the editor. */
const settings: [tab: string, setting: string][] = [
  ['Motion', 'Vertical'],
  ['Sticks', 'X-axis'],
  ['Triggers', 'Left Trigger'],
  ['Keymaps', 'A: Turbo'],
];

/** Saves a new configuration. */
async function make(kite: Kite, name: string) {
  await kite.button('Add').click();
  for (const [tab, setting] of settings) {
    await kite.button(tab).click();
    await kite.button(setting).click();
  }
  await kite.button('Save').click();
  await kite.page.getByRole('textbox', { name: 'Profile Name' }).fill(name);
  await kite.button('OK').click();
}

const turn = async (kite: Kite, name: string) => {
  await kite.button(name).click();
  await kite.button('OK').click();
};

for (const [model, name] of [
  ['GP71', 'Varnel Kite Gamepad GP71'],
  ['GP72', 'VarnelKite GP72'],
] as const)
  test(`a configuration for the ${model} is saved, outlives its rest, and reaches another phone`, async ({
    kite,
    page,
    context,
  }) => {
    await context.grantPermissions(['clipboard-read', 'clipboard-write']);
    await kite.enter();
    const pad = await kite.bench(name);
    const list = page.getByRole('main').filter({ hasText: 'Custom Configuration' });
    await kite.openPad(`Varnel Kite ${model}`, LIST);
    await expect(list).toContainText('Current configUntitled');
    await make(kite, 'Race');
    await expect(list).toContainText('Current configRace');

    await pad.getByRole('button', { name: 'Drop' }).click();
    await expect(list).toHaveCount(0);
    await kite.button(LIST).click();
    await expect(list).toContainText('Current configRace');
    await kite.button('Race').click();
    await kite.button('Cancel').click();
    await expect(kite.button('Race')).toHaveAttribute('aria-pressed', 'true');
    await turn(kite, 'Race');
    await expect(list).toContainText('Current configUntitled');

    await kite.button('Race: More').click();
    await kite.button('Share').click();
    await kite.button('Copy').click();
    const code = await page.evaluate(() => navigator.clipboard.readText());
    const deviceId = (await kite.bench('Build')).getByLabel('Device id');
    await deviceId.fill('another phone');
    await deviceId.press('Enter');
    await kite.restart();
    await kite.button(new RegExp(model)).click();
    await kite.button(LIST).click();
    await expect(list).toContainText('No data');
    await kite.button('Import config').click();
    await page.getByRole('textbox', { name: 'Enter configuration code' }).fill(code);
    await kite.button('OK').click();
    await expect(kite.button('Race')).toHaveAttribute('aria-pressed', 'false');
    await turn(kite, 'Race');
    await expect(list).toContainText('Current configRace');
  });

test('a server that refuses and a pad that goes leave nothing half done', async ({
  kite,
  page,
}) => {
  await kite.enter({ services: { profiles: 'refuses' } });
  const pad = await kite.bench('VarnelKite GP72');
  const server = (await kite.bench('Services')).getByLabel('Partner profiles');
  const list = page.getByRole('main').filter({ hasText: 'Custom Configuration' });
  await kite.openPad('Varnel Kite GP72', LIST);
  await expect(list).toContainText('Check the network Settings');
  await server.selectOption('works');
  await kite.button('Retry').click();
  await expect(list).toContainText('No data');

  // Who doesn't wait for a slow pad meets no editor later.
  const silence = pad.getByRole('switch', { name: 'Stay silent' });
  await silence.check();
  await kite.placeOf(kite.button('Add'));
  await kite.atOnce(async () => {
    await kite.button('Add').click();
    await kite.back();
    await kite.back();
    await silence.uncheck();
  });
  await expect(list).toHaveCount(0);
  await kite.pass(5000);
  await expect(kite.button('Keymaps')).toHaveCount(0);
  await kite.button(LIST).click();
  await expect(list).toContainText('No data');

  await server.selectOption('refuses');
  await make(kite, 'Race');
  await expect(kite.text('Request timed out!')).toBeVisible();
  await server.selectOption('slow');
  await expect(kite.button('A: Turbo')).toHaveAttribute('aria-pressed', 'true');
  await kite.button('Save').click();
  await expect(page.getByRole('textbox', { name: 'Profile Name' })).toHaveValue('Race');
  await kite.button('OK').click();
  // Nobody leaves what is being stored.
  await kite.back();
  await kite.back();
  await kite.comes(list.getByText('Race', { exact: true }).first());
  await server.selectOption('works');
  await expect(list).toContainText('Current configRace');

  // A pad that drops comes back to what is being edited.
  await kite.button('Add').click();
  await kite.button('Keymaps').click();
  await kite.button('B: Turbo').click();
  const keys = pad.getByRole('status', { name: 'Keys', exact: true });
  await expect(keys).toHaveText('turbo B; kept: turbo A');
  const near = pad.getByRole('switch', { name: 'On and near' });
  await kite.atOnce(async () => {
    await near.uncheck();
    await kite.pass(3000);
    await expect(keys).toHaveText('turbo A');
    await near.check();
  });
  await kite.comes(keys.filter({ hasText: 'turbo B; kept: turbo A' }));
  await kite.back();
  await expect(keys).toHaveText('turbo A');
  await expect(list).toContainText('Current configRace');
});
