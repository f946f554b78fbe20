import { expect, type Kite, test } from './kite';

/** Opens the keys of a new configuration. */
async function openKeys(kite: Kite, pad: string) {
  await kite.openPad(pad, 'Device config settings');
  await kite.button('Add').click();
  await kite.button('Keymaps').click();
}

/** Taps these in the question that a row brings. */
async function choose(kite: Kite, row: RegExp, ...names: string[]) {
  await kite.button(row).click();
  for (const name of names)
    await kite.page.getByRole('dialog').getByRole('button', { name, exact: true }).click();
}

test('a key stands for others, for a combination of a keyboard, or again for itself', async ({
  kite,
}) => {
  await kite.enter();
  const keys = (await kite.bench('VarnelKite GP72')).getByRole('status', {
    name: 'Keys',
    exact: true,
  });
  await openKeys(kite, 'Varnel Kite GP72');
  await choose(kite, /^A Mapping/, 'Up', 'B', 'OK');
  await expect(kite.button('A Mapping Up + B')).toBeVisible();
  await expect(keys).toHaveText(/^A = Up \+ B;/);
  await choose(kite, /^M1 Mapping/, 'Keyboard', 'Ctrl', 'C', 'OK');
  await kite.button('Up: Turbo').click();

  await expect(keys).toHaveText(/^A = Up \+ B, M1 = keyboard 010600, turbo Up;/);

  await choose(kite, /^M1 Mapping/, 'C', 'V', 'Cancel');
  await expect(kite.button('M1 Mapping Ctrl + C')).toBeVisible();
  await kite.button('Down: Turbo').click();
  await expect(keys).toHaveText(/^A = Up \+ B, M1 = keyboard 010600, turbo Up, turbo Down;/);

  await kite.button('Reset').click();
  await expect(kite.button('M1 Mapping M1')).toBeVisible();
  await expect(keys).toHaveText(/^turbo Up, turbo Down;/);
});

test('a key of the older pad stands for one other or again for itself, and Select has no turbo', async ({
  kite,
}) => {
  await kite.enter();
  const keys = (await kite.bench('Varnel Kite Gamepad GP71')).getByRole('status', {
    name: 'Keys',
    exact: true,
  });
  await openKeys(kite, 'Varnel Kite GP71');
  await kite.button('A: Turbo').click();
  await choose(kite, /^A Mapping/, 'Select');
  await expect(kite.button('A: Turbo')).toHaveCount(0);
  await expect(keys).toHaveText(/^A = Select, turbo A;/);
  await choose(kite, /^A Mapping/, 'A');
  await expect(kite.button('A: Turbo')).toHaveAttribute('aria-pressed', 'true');
  await expect(keys).toHaveText(/^turbo A;/);
  await choose(kite, /^M1 Mapping/, 'B');
  await expect(keys).toHaveText(/^M1 = B, turbo A;/);
  await kite.button('Reset').click();
  await expect(keys).toHaveText(/^turbo A;/);
});
