import { expect, test } from './kite';

test('the gamepad is switched to the mode for the phone, calibrated, looks for updates, and tells when it goes', async ({
  kite,
  page,
}) => {
  await kite.enter();
  await kite.button('Add').click();
  const pad = await kite.bench('HQ19');
  const mode = pad.getByRole('combobox', { name: 'Mode' });
  await mode.selectOption('Known phones');
  await kite.button('RavoViv 3 L').click();
  await kite.button('Connect Now').click();
  await expect(kite.text('Switch mode')).toBeVisible();
  await expect(mode).toHaveValue('2');
  await kite.button('OK').click();
  await expect(pad).toContainText('connected');

  // Whether its sheet is still open depends on who was quicker: the gamepad or the player.
  await kite.restart();
  await kite.bench('HQ19');
  await kite.open('gamepadDetail');
  const home = page.getByRole('main').filter({ hasText: 'Battery' });
  await expect(home).toContainText('HQ19210101V1');
  const calibrate = home.getByRole('button', { name: 'Calibration' });
  const finished = kite.text('GamePad calibration finished');
  for (const _ of ['first', 'second']) {
    await calibrate.click();
    await expect(finished).toBeVisible();
    await expect(finished).toBeHidden();
  }
  await pad.getByRole('switch', { name: 'Ignore calibration' }).check();
  await calibrate.click();
  await expect(kite.text('Click LT')).toBeVisible();
  await kite.comes(kite.text(/^GamePad calibration timeout/));

  const version = home.getByRole('button', { name: /^Version/ });
  await version.click();
  await expect(kite.text('This is the latest version')).toBeVisible();
  await pad.getByRole('combobox', { name: 'Update to HQ19240110V1' }).selectOption('On offer');
  await version.click();
  await kite.button('Remind later').click();

  const near = pad.getByRole('switch', { name: 'On and near' });
  await near.uncheck();
  await expect(home).not.toContainText('HQ19210101V1');
  await expect(home.getByRole('button', { name: 'Connect' })).toBeVisible();
  await version.click();
  await expect(kite.text('GamePad Disconnect')).toBeVisible();
  await near.check();
  await expect(home).toContainText('HQ19210101V1');
});
