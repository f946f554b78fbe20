import { expect, type Kite, test } from './kite';

/** Connects a pad, opens its macros, and answers its bench. */
async function openMacros(kite: Kite, product: string) {
  await kite.button('Add').click();
  await kite.button(product).click();
  await kite.button('Connect Now').click();
  await kite.button('Complete').click();
  await kite.button('Macro settings').click();
}

/** Taps what opens a dialog, makes a choice there if one is given, and fills its field. */
async function enter(kite: Kite, button: string | RegExp, text: string, choice?: string) {
  await kite.button(button).click();
  if (choice) await kite.button(choice).click();
  await kite.page.getByRole('dialog').getByRole('textbox').pressSequentially(text);
  await kite.button('OK').click();
}

/** Chooses the keys of a step, which has others so far. */
async function hold(kite: Kite, before: string, ...keys: string[]) {
  await kite.button(before).click();
  for (const key of keys) await kite.button(key).click();
  await kite.button('OK').click();
}

const choose = async (kite: Kite, macro: string, choice: string) => {
  await kite.button(`${macro}: More`).click();
  await kite.button(choice).click();
};
const [EDIT, SHARE] = ['Edit', 'Share'];

test('a macro runs from its key while it is in use, moves to another key, and is shared by a code', async ({
  kite,
  page,
}) => {
  await kite.enter();
  const pad = await kite.bench('VarnelKite GP72');
  const [m1, m3] = [pad.getByLabel('Macro of M1'), pad.getByLabel('Macro of M3')];
  await openMacros(kite, 'Varnel Kite GP72');

  await kite.button('Add').click();
  await hold(kite, 'NIL', 'LB', 'A');
  await enter(kite, '200ms', '40');
  await kite.button('Add').click();
  await hold(kite, 'NIL', 'Up', 'L→');
  await kite.button('Long press').click();
  await kite.button('Tap to cycle').click();
  await enter(kite, '100 ms', '800');
  const steps = 'A + LB 40 ms, rest 96 ms, Up + sticks 00007f00 200 ms, rest 96 ms';
  const macro = `${steps} (mode 3, every 800 ms)`;
  await expect(m1).toHaveText(macro); // to be tried out
  await enter(kite, 'Save', 'Combo');
  const inUse = kite.button('Combo');
  await expect(inUse).toHaveAttribute('aria-pressed', 'false');
  await expect(m1).toHaveText('nothing');
  await kite.placeOf(inUse);
  await kite.atOnce(async () => {
    await inUse.click();
    await expect(kite.text('Writing...')).toBeVisible();
  });
  await expect(m1).toHaveText(macro);

  await choose(kite, 'Combo', EDIT);
  await hold(kite, 'LB+A', 'LB', 'B');
  await expect(m1).toHaveText(macro.replace('LB', 'B'));
  // It is taken off also from a pad that has dropped just then.
  await kite.atOnce(async () => {
    await pad.getByRole('button', { name: 'Drop' }).click();
    await kite.back();
  });
  await kite.comes(m1.filter({ hasText: macro }));
  await choose(kite, 'Combo', EDIT);
  await kite.button('Delete').first().click();
  await kite.button('Save').click();
  const shorter = 'Up + sticks 00007f00 200 ms, rest 96 ms (mode 3, every 800 ms)';
  await expect(m1).toHaveText(shorter);

  await inUse.click();
  await expect(m1).toHaveText('nothing');
  await kite.button('M1').click();
  await kite.button('M3').click();
  await inUse.click();
  await expect(m3).toHaveText(shorter);

  await choose(kite, 'Combo', SHARE);
  const code = await page.getByRole('dialog').getByText(/^\d+$/).innerText();
  await kite.button('Copy').click();
  await enter(kite, 'Import config', code);
  await expect(inUse).toHaveCount(2);
  await kite.restart();
  await kite.button(/^Varnel Kite GP72/).click();
  await kite.button('Macro settings').click();
  await expect(inUse.first()).toHaveAttribute('aria-pressed', 'true');
  await expect(inUse.last()).toHaveAttribute('aria-pressed', 'false');
  await kite.bench('VarnelKite GP72');
  await expect(m3).toHaveText(shorter);
});

test('each step of a macro takes its own time, and its key runs it as was chosen', async ({
  kite,
  page,
}) => {
  await kite.enter();
  const m1 = (await kite.bench('VarnelKite GP72')).getByLabel('Macro of M1');
  await openMacros(kite, 'Varnel Kite GP72');
  await kite.button('Add').click();
  await enter(kite, '200ms', '40');
  await kite.button('Add').click();
  await enter(kite, '100ms', '48');
  await expect(m1).toHaveText(/^rest 40 ms, rest 48 ms, rest 200 ms, rest 96 ms \(mode 0,/);
  await enter(kite, '200ms', '80', 'Modify all');
  await expect(m1).toHaveText(/^rest 80 ms, rest 48 ms, rest 80 ms, rest 96 ms \(mode 0,/);

  await kite.button('Long press').click();
  await kite.button('Tap').click();
  await expect(m1).toHaveText(/\(mode 1,/);
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await kite.button('Tap').click();
  await kite.button('Long press to cycle').click();
  await enter(kite, '100 ms', '800');
  await expect(m1).toHaveText(/\(mode 2, every 800 ms\)/);
});

test('a pad has the macros that the list shows, though the server refuses a change, until it goes', async ({
  kite,
  page,
}) => {
  await kite.enter();
  const pad = await kite.bench('Varnel Kite Gamepad GP71');
  await pad.getByLabel('Protocol').selectOption('48');
  const m1 = pad.getByLabel('Macro of M1');
  const server = (await kite.bench('Services')).getByLabel('Partner profiles');
  await openMacros(kite, 'Varnel Kite GP71');

  await kite.button('Add').click();
  await hold(kite, 'NIL', 'X');
  await enter(kite, 'Save', 'Roll');
  await kite.button('Roll').click();
  await expect(kite.text('No data')).toBeVisible(); // but for the one in use
  await expect(m1).toHaveText(/^X 200 ms/);

  await server.selectOption('refuses');
  await choose(kite, 'Roll', EDIT);
  await hold(kite, 'X', 'X', 'Y');
  await expect(m1).toHaveText(/^Y 200 ms/);
  await kite.button('Save').click();
  await expect(kite.text('Request timed out!')).toBeVisible();
  // It is still there, and runs.
  await expect(kite.button('Y')).toHaveCount(1);
  await expect(m1).toHaveText(/^Y 200 ms/);
  await kite.back();
  await expect(m1).toHaveText(/^X 200 ms/);

  await choose(kite, 'Roll', EDIT);
  await kite.button('X').click();
  await pad.getByRole('switch', { name: 'On and near' }).uncheck();
  await kite.pass(20_000);
  await expect(kite.text('Connection error')).toBeVisible();
  await expect(page.getByRole('heading', { name: /Macro/ })).toHaveCount(0);
  await expect(page.getByRole('dialog')).toHaveCount(0);
});
