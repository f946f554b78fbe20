import { expect, test } from './kite';

test('a pad that refuses once is connected from the same sheet, tells how it is, and is let go', async ({
  kite,
  page,
}) => {
  await kite.enter();
  const pad = await kite.bench('VarnelKite GP72');
  const refusal = pad.getByRole('switch', { name: 'Refuse the connection' });
  await refusal.check();
  await kite.button('Add').click();
  await kite.button('Varnel Kite GP72').click();
  await kite.button('Connect Now').click();
  await expect(kite.text('Connection error')).toBeVisible();
  await refusal.uncheck();
  await kite.button('Connect Now').click();
  await expect(kite.button('Complete')).toBeVisible();
  const near = pad.getByRole('switch', { name: 'On and near' });
  await near.uncheck();
  await expect(kite.text('Scanning...')).toBeVisible();
  await near.check();
  await expect(kite.button('Connect Now')).toBeVisible();
  await expect(kite.text('Connection error')).toHaveCount(0);
  await kite.button('Connect Now').click();
  await kite.button('Complete').click();

  const home = page.getByRole('main').filter({ hasText: 'Macro settings' });
  await expect(home).toContainText('Battery87%');
  await expect(home).toContainText('GP72_2.1.4');
  await near.uncheck();
  await kite.button('Disconnect').click();
  await near.check();
  await expect(page.getByRole('main').last()).not.toContainText('Connection error');
  await kite.button('OK').click();
  const card = kite.button(/^Varnel Kite GP72/);
  await expect(card).toHaveCount(0);
  await kite.pass(5000);
  await expect(card).toHaveCount(0); // It doesn't come back by itself.
});

test('the report rate is the one that the pad holds, and a pad that goes takes the page along', async ({
  kite,
  page,
}) => {
  await kite.enter({ services: { profiles: 'refuses' } });
  const pad = await kite.bench('Varnel Kite Gamepad GP71');
  const near = pad.getByRole('switch', { name: 'On and near' });
  await kite.button('Add').click();
  await kite.button('Varnel Kite GP71').click();
  await kite.button('Connect Now').click();
  await expect(kite.text('Request timed out!')).toBeVisible();
  await kite.button('Complete').click();

  await kite.button('Return rate').click();
  const rate = kite.button(/^Return rate intensity/);
  await expect(rate).toContainText('1000hz');
  await rate.click();
  await kite.button('250hz').click();
  await expect(rate).toContainText('250hz');
  await expect(pad).toContainText('250 Hz');
  await pad.getByRole('switch', { name: 'Fail writes' }).check();
  await rate.click();
  await kite.button('500hz').click();
  await expect(kite.text('Error')).toBeVisible();
  await expect(rate).toContainText('250hz');

  await near.uncheck();
  await expect(rate).toHaveCount(0);
  await expect(page.getByRole('main').last()).toContainText('Connection error');
  await expect(kite.button('Return rate')).toBeDisabled();
  await pad.getByRole('combobox', { name: 'Input mode' }).selectOption('Switch');
  await near.check();
  await expect(kite.top).toContainText('Xinput only');
  await kite.button('Instructions').click();
  await expect(page.getByText('Hold the home key until')).toBeVisible();
});

test('whoever is asked about one pad answers nothing for another that has come', async ({
  kite,
  page,
}) => {
  await kite.enter();
  const near = async (pad: string) =>
    (await kite.bench(pad)).getByRole('switch', { name: 'On and near' });
  const connect = async (pad: string) => {
    await kite.button('Add').click();
    await kite.button(pad).click();
    await kite.button('Connect Now').click();
    await kite.button('Complete').click();
    await expect(kite.button('Disconnect')).toBeVisible();
  };
  const first = await near('Varnel Kite Gamepad GP71');
  await connect('Varnel Kite GP71');
  await first.uncheck();
  await kite.back();
  await connect('Varnel Kite GP72');
  await kite.button('Disconnect').click();
  await expect(kite.button('OK')).toBeVisible();
  await (await near('VarnelKite GP72')).uncheck();
  await first.check();
  await kite.comes(page.getByRole('main').last().getByText('GP71_1.0.8'));
  await expect(kite.button('OK')).toHaveCount(0);
  await expect(kite.button('Disconnect')).toBeVisible();
});

test('the phone and the pad are told before a pad has come, and after it has gone', async ({
  kite,
}) => {
  await kite.enter();
  const pad = await kite.bench('Varnel Kite Gamepad GP71');
  await kite.open('/device_info');
  await kite.pass(1000);
  await expect(kite.top).toContainText('Phone Model:Bench One');
  await kite.back();
  await kite.openPad('Varnel Kite GP71', 'Information');
  await pad.getByRole('switch', { name: 'On and near' }).uncheck();
  await kite.pass(1000);
  await expect(kite.top).toContainText('Firmware Version:GP71_1.0.8');
  await expect(kite.top).toContainText('Phone Model:');
});
