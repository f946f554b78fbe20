import { expect, test } from './kite';

test('the cooler takes a fan mode and a time to switch itself off, and comes back with both', async ({
  kite,
  page,
}) => {
  await kite.enter();
  const cooler = await kite.bench('Varnel Kite Chillvane 3Pro');
  await kite.connect('Chill Vane 3Pro');

  const home = page.getByRole('main').filter({ hasText: 'Firmware version' });
  await home.getByRole('button', { name: 'Manual' }).click();
  await expect(cooler.getByText('step 3 (mode 80, level 76)')).toBeVisible();
  await home.getByRole('slider', { name: 'Manual' }).press('ArrowRight');
  await expect(cooler.getByText('step 4 (mode 75, level 42)')).toBeVisible();

  await kite.button('Timed off').click();
  await kite.button('Customize').click();
  const wheel = (unit: string) => page.getByRole('radiogroup', { name: unit });
  await expect(wheel('m').getByRole('radio')).toHaveCount(2); // half an hour at least
  await wheel('h').getByRole('radio', { name: '0 h', exact: true }).hover();
  await page.mouse.down();
  const { y = 0, x = 0 } = (await wheel('h').boundingBox()) ?? {};
  await page.mouse.move(x, y - 15); // leaves the wheel at once
  await page.mouse.up();
  await expect(wheel('h').getByRole('radio', { name: '2 h', exact: true })).toBeChecked();
  await expect(wheel('m').getByRole('radio')).toHaveCount(4);
  const last = wheel('m').getByRole('radio').last();
  await last.click();
  await expect(last).toBeChecked();
  await kite.button('Confirm').click();
  await expect(home.getByRole('timer')).toHaveText(/^16[45]m \d+s$/);

  const near = cooler.getByRole('switch', { name: 'On and near' });
  await near.uncheck();
  await expect(home.getByText('The cooler is disconnected')).toBeVisible();
  await expect(home.getByText(/Lighting settings|Timed off|--|℃|CL\d/)).toHaveCount(0);
  await near.check();
  await expect(home.getByRole('timer')).toHaveText(/^16[45]m \d+s$/);
  await expect(home.getByRole('slider')).toHaveValue('4');
});

test('a plate that gets too cold is told of until it is warmer, once a visit', async ({
  kite,
  page,
}) => {
  await kite.enter();
  const cooler = await kite.bench('Varnel Kite Gripfrost 3Pro');
  await kite.connect('Gripfrost 3Pro');

  const temperature = cooler.getByRole('slider', { name: 'Temperature' });
  const warning = kite.text('Low temperature protection activated');
  await temperature.fill('-10');
  await kite.comes(warning);
  await temperature.fill('20');
  await expect(warning).toBeHidden();
  await temperature.fill('-10');
  await kite.comes(page.getByText('-10℃'));
  await expect(warning).toBeHidden();
});

test('the pages of a cooler close, with all that they ask, when another has come in its place', async ({
  kite,
  page,
}) => {
  await kite.enter();
  const near = async (name: string) =>
    (await kite.bench(name)).getByRole('switch', { name: 'On and near' });
  const [older, newer] = [
    await near('Varnel Kite Chillvane 2Pro'),
    await near('Varnel Kite Chillvane 3Pro'),
  ];
  await kite.connect('Chill Vane 3Pro');
  await newer.uncheck();
  await kite.back();
  await kite.connect(/^Chill Vane\s2Pro$/);
  await newer.check();

  await kite.button('Timed off').click();
  await kite.button('Customize').click();
  await older.uncheck();
  await expect(kite.button('Manual')).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);

  await older.check();
  await kite.button('Lighting settings').click();
  await kite.button(/^Lighting mode/).click();
  await newer.uncheck();
  await expect(kite.button('Freeze')).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);
});
