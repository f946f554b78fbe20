import type { Page } from '@playwright/test';
import { expect, test } from './kite';

/** The home page on top, whose buttons may also stand on a card below it. */
const homeOf = (page: Page) => page.getByRole('main').filter({ hasText: 'Firmware version' });

test('the VU40 earbuds reduce noise as their home page and their card say', async ({
  kite,
  page,
}) => {
  await kite.enter();
  await kite.connect('Varnel Kite Tonelet Pro');
  const earbuds = await kite.bench('Varnel Kite Tonelet Pro');
  const mode = earbuds.getByRole('combobox', { name: 'Mode' });
  const noise = (name: string) => homeOf(page).getByRole('button', { name, exact: true });
  await kite.button('Deep Noise Reduction').click();
  await kite.button('Mild Noise Reduction').last().click();
  await expect(mode).toHaveValue('20');
  await kite.button('Games').click();
  await expect(mode).toHaveValue('23');
  await noise('Transparent').click();
  await expect(mode).toHaveValue('33');

  await earbuds.getByRole('switch', { name: 'Refuse the next change' }).check();
  await noise('Noise Reduction').click();
  const tip = kite.text('Place both Tonelet pro in your ear to use noise cancellation');
  await expect(tip).toBeVisible();
  await expect(noise('Transparent')).toHaveAttribute('aria-pressed', 'true');
  await expect(tip).toBeHidden();
  await kite.back();

  const card = page.getByRole('article').filter({ hasText: 'Varnel Kite Tonelet Pro' });
  await card.getByRole('button', { name: 'Normal' }).click();
  await expect(mode).toHaveValue('1');
  await kite.restart();
  await card.getByRole('button', { name: 'Varnel Kite Tonelet Pro' }).click();
  await expect(kite.button('Games')).toHaveAttribute('aria-pressed', 'true');
  await earbuds.getByRole('switch', { name: 'On and near' }).uncheck();
  await expect(kite.text('The earphones are disconnected')).toBeVisible();
  await expect(kite.button('Games')).toBeDisabled();
});

test('the EK41 earbuds take their light at once, and noise modes with a pause', async ({
  kite,
  page,
}) => {
  await kite.enter();
  await kite.connect('Varnel Kite Tonelet SE');
  const earbuds = await kite.bench('Varnel Kite Tonelet SE');
  const noise = earbuds.getByRole('combobox', { name: 'Noise' });
  const home = homeOf(page);
  await home.getByRole('button', { name: 'Light Effect' }).click();
  await expect(earbuds).toContainText('Lightoff');
  await expect(home.getByRole('button', { name: 'Normal' })).toHaveAttribute(
    'aria-pressed',
    'true',
  );
  await kite.pass(1500);
  await kite.atOnce(async () => {
    await home.getByRole('button', { name: 'Transparent' }).click();
    await home.getByRole('button', { name: 'Noise Reduction' }).click();
  });
  await expect(noise).toHaveValue('Transparent');
  await kite.pass(1500);
  await home.getByRole('button', { name: 'Noise Reduction' }).click();
  await expect(noise).toHaveValue('Noise reduction');
});

const lowEnergyEarbuds = [
  { name: 'Varnel Kite Tonelet Plus', level: 'Wind Noise Reduction', code: 3, modes: ['2', '3'] },
  { name: 'Varnel Kite Tonelet Max', level: 'Mild noise reduction', code: 2, modes: ['1', '2'] },
];
for (const { name, level, code, modes } of lowEnergyEarbuds)
  test(`${name} keeps what its home page sets, and "Connect" brings it back`, async ({
    kite,
    page,
  }) => {
    await kite.enter();
    await kite.connect(name);
    const earbuds = await kite.bench(name);
    const noise = earbuds.getByRole('combobox', { name: 'Noise' });
    const home = homeOf(page);
    const chip = home.locator('button', { has: page.locator('img[src*="icon_event_switch"]') });
    await expect(home.getByRole('button', { name: 'Normal' })).toHaveAttribute(
      'aria-pressed',
      'true',
    );
    await kite.pass(1500);
    await home.getByRole('button', { name: 'Noise Reduction' }).click();
    await expect(noise).toHaveValue(modes[0] as string);
    await chip.click();
    await page.getByRole('dialog').getByRole('button', { name: level }).click();
    await expect(earbuds).toContainText(`Noise level${code}`);
    await kite.pass(1500);
    await home.getByRole('button', { name: 'Transparent' }).click();
    await expect(noise).toHaveValue(modes[1] as string);
    await expect(chip).toBeHidden();
    await kite.button('Games').click();
    await expect(earbuds.getByRole('combobox', { name: 'Mode' })).toHaveValue('1');

    const near = earbuds.getByRole('switch', { name: 'On and near' });
    await near.uncheck();
    await expect(kite.text('The earphones are disconnected')).toBeVisible();
    await kite.button('Connect').click();
    await near.check();
    await expect(kite.button('Games')).toHaveAttribute('aria-pressed', 'true');
    await expect(home.getByRole('button', { name: 'Transparent' })).toHaveAttribute(
      'aria-pressed',
      'true',
    );

    await kite.restart();
    await kite.button(new RegExp(`^${name}`)).click();
    await expect(kite.button('Games')).toHaveAttribute('aria-pressed', 'true');
  });
