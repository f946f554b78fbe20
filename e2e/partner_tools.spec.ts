import { centreOf, expect, type Kite, test } from './kite';

/** Connects the GP72, opens a row of its home page, and answers the pad's bench. */
async function openTool(kite: Kite, row: string) {
  await kite.enter();
  const pad = await kite.bench('VarnelKite GP72');
  await kite.openPad('Varnel Kite GP72', row);
  return pad;
}

test('keys, triggers and sticks move on the test page as on the pad', async ({ kite, page }) => {
  const pad = await openTool(kite, 'Button Test');
  const shown = page.getByRole('main').filter({ hasText: 'M4' });
  const held = shown.locator('[data-pressed=true]');
  const press = (name: string) => pad.getByRole('button', { name, exact: true }).click();
  const push = (name: string, to: number) => pad.getByRole('slider', { name }).fill(String(to));

  for (const key of ['A', 'M4', 'Up', 'Start', 'Cup']) await press(key);
  await expect(held).toHaveCount(5);
  await expect(held.getByRole('img')).toHaveCount(3);
  await press('A');
  await press('Up');
  await press('Cup');
  await expect(held).toHaveText(['', 'M4']);

  await push('Right trigger', 200);
  await expect(held).toHaveText(['RT200', '', 'M4']);

  const stick = shown.getByText('L', { exact: true });
  const rest = await centreOf(stick);
  await push('Left stick, up', 32767);
  await expect.poll(async () => (await centreOf(stick)).y).toBeLessThan(rest.y - 40);
  expect((await centreOf(stick)).x).toBeCloseTo(rest.x, 0);

  await pad.getByRole('switch', { name: 'On and near' }).uncheck();
  await expect(shown).toBeHidden();
});

const calibrations = [
  { name: 'Stick calibration', finish: 'End calibration' },
  { name: 'Motion calibration', finish: 'Start calibration' },
];
for (const { name, finish } of calibrations)
  test(`the ${name.toLowerCase()} succeeds, fails, and can be left`, async ({ kite, page }) => {
    const pad = await openTool(kite, 'Calibration');
    const outcome = pad.getByRole('combobox', { name: 'A calibration' });
    const menu = page
      .getByRole('main')
      .filter({ hasText: /Stick calibration.*Motion calibration/ });
    const entry = menu.locator('section').filter({ hasText: name });
    const calibrate = async (ends: string) => {
      await outcome.selectOption(ends);
      await entry.getByRole('button').click();
      await kite.button(finish).click();
    };

    await calibrate('succeeds');
    await kite.comes(kite.text('Calibration successful'));
    await kite.button('Complete').click();
    await calibrate('fails');
    await kite.comes(kite.text('Calibration failed'));
    await kite.button('Exit').click();

    await calibrate('never ends');
    const question = kite.text('Cancel calibration?');
    await kite.back();
    await kite.button('Cancel').click();
    await expect(question).toBeHidden();
    await kite.back();
    await kite.button('OK').click();
    await expect(pad.getByText('running')).toBeHidden();

    await calibrate('never ends');
    await pad.getByRole('switch', { name: 'On and near' }).uncheck();
    await expect(page.getByRole('heading', { name })).toHaveCount(0);
  });
