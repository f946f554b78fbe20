import { expect, test } from './kite';

test('a band of the equaliser follows the finger and takes the nearest step', async ({
  kite,
  page,
}) => {
  await kite.enter();
  await kite.open('headsetEqPage');
  const band = page.getByRole('slider').nth(2);
  await band.hover(); // waits until the page has come in
  const { x, y, width, height } = (await band.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
  const knob = band.locator('span');
  const knobAt = async () => (((await knob.boundingBox())?.y ?? 0) - y) / height;
  const atTop = await knobAt().then((middle) => middle - 0.5);

  await page.mouse.move(x + width / 2, y + height / 2);
  await page.mouse.down();
  await page.mouse.move(x + 3 * width, y + height * 0.27, { steps: 4 });
  await expect.poll(knobAt).toBeCloseTo(atTop + 0.27, 2);
  await page.mouse.up();
  await expect(band).toHaveAttribute('aria-valuenow', '6');
  await expect.poll(knobAt).toBeCloseTo(atTop + 6 / 24, 2);

  await band.press('ArrowDown');
  await expect(band).toHaveAttribute('aria-valuenow', '5');
  await page.mouse.click(x + width / 2, y + height + 5);
  await expect(band).toHaveAttribute('aria-valuenow', '-12');
});

test('the headset is found, takes its settings, keeps them, and tells when it goes', async ({
  kite,
  page,
}) => {
  await kite.enter();
  const headset = await kite.bench('Varnel Kite BT Earphones');
  const home = page.getByRole('main').filter({ hasText: 'Firmware version' });
  const lights = page.getByRole('main').filter({ hasText: 'Headset lighting effect' });
  const mode = headset.getByRole('combobox', { name: 'Mode' });
  const music = home.getByRole('button', { name: 'Music mode' });
  const game = home.getByRole('button', { name: 'Game mode' });
  await kite.connect('Bluetooth gaming headset');
  await expect(home).toContainText('EK360100V5');

  await game.click();
  await expect(mode).toHaveValue('1');
  await headset.getByRole('switch', { name: 'Refuse the next change' }).check();
  await music.click();
  await expect(game).toHaveAttribute('aria-pressed', 'true');
  await expect(mode).toHaveValue('1');

  await home.getByRole('button', { name: 'Lighting settings' }).click();
  const choose = async (row: string, value: string) => {
    await lights.getByRole('button', { name: row }).click();
    await page.getByRole('dialog').getByRole('button', { name: value }).click();
  };
  await lights.getByRole('button', { name: 'Pink' }).click();
  await expect(headset).toContainText('Lightred + blue');
  await choose('Light effect speed', 'Fast');
  await expect(headset).toContainText('Speed of the lightfast');
  await choose('Headset mode', 'Music mode');
  await expect(headset).toContainText('Lightred');
  await expect(mode).toHaveValue('3');
  await expect(lights).not.toContainText('disconnected');
  await lights.getByRole('button', { name: 'Headset lighting effect' }).click();
  await expect(headset).toContainText('Lightoff');
  await kite.back();

  await home.getByRole('button', { name: 'More' }).click();
  await kite.button('LHDC Function').click();
  await kite.button('ON').click();
  await expect(mode).toHaveValue('11');

  await kite.restart();
  await kite.button(/^Bluetooth gaming headset/).click();
  await expect(music).toHaveAttribute('aria-pressed', 'true');
  await home.getByRole('button', { name: 'Lighting settings' }).click();
  const light = lights.getByRole('button', { name: 'Headset lighting effect' });
  await expect(light).toHaveAttribute('aria-pressed', 'false');
  await light.click();
  await expect(lights.getByRole('button', { name: 'Light effect speed' })).toContainText('Fast');

  await headset.getByRole('switch', { name: 'On and near' }).uncheck();
  await expect(lights).toContainText('The headset is disconnected');
  await kite.back();
  await expect(home).toContainText('The headset is disconnected');
  await home.getByRole('button', { name: 'Firmware version' }).click();
  await expect(kite.text('Gaming Headset Disconnect')).toBeVisible();
  await home.getByRole('button', { name: 'Lighting settings' }).click();
  await expect(lights.getByRole('button', { name: 'Light effect speed' })).toBeVisible();
  await kite.back();
  await headset.getByRole('switch', { name: 'On and near' }).check();
  await home.getByRole('button', { name: 'Disconnect' }).click();
  await home.getByRole('button', { name: 'Connect', exact: true }).click();
  await kite.button('Connect Now').click();
  await kite.button('Finish').click();
  await expect(home.last().getByRole('button', { name: 'Disconnect' })).toBeVisible();
});

test('an update of the headset succeeds, fails and succeeds again', async ({ kite, page }) => {
  await kite.enter();
  const headset = await kite.bench('Varnel Kite BT Earphones');
  await kite.connect('Bluetooth gaming headset');
  await headset.getByRole('combobox', { name: /^Update/ }).selectOption('On offer');
  const firmware = page.getByRole('button', { name: /^Firmware version/ });
  const battery = page.getByRole('main').last().getByRole('img', { name: /%$/ });
  const update = async (course: string, end: string, version: string) => {
    await headset.getByLabel('Transfers').selectOption(course);
    await kite.button('Update').click();
    await kite.comes(kite.text(end));
    await expect(page.getByRole('dialog')).toHaveCount(0);
    await expect(firmware).toContainText(version);
  };
  await firmware.click();
  await update('Succeed', 'Updated', 'EK360100V6');

  const set = async (row: string, value: string) => {
    await headset.getByLabel(row).fill(value);
    await headset.getByLabel(row).blur();
    await headset.getByRole('button', { name: /^Reconnect/ }).click();
  };
  await set('Firmware', '1.0.5'); // which brings a reminder
  await update('Fail half-way', 'Upgrade failed', 'EK360100V5');
  await set('Headset battery', '5');
  await expect(battery).toHaveAccessibleName('5%');
  await firmware.click();
  await expect(kite.text(/^Please charge/)).toBeVisible();
  await expect(kite.button('Update')).toHaveCount(0);
  await set('Headset battery', '80');
  await expect(battery).toHaveAccessibleName('80%');
  await firmware.click();
  await update('Succeed', 'Updated', 'EK360100V6');
});
