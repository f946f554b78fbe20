import { expect, test } from './kite';

const families = [
  {
    name: 'Varnel Kite Tonelet Pro',
    noise: { label: 'Noise Reduction', start: '18', taken: '32' },
  },
  {
    name: 'Varnel Kite Tonelet SE',
    noise: { label: 'Normal', start: 'Normal', taken: 'Transparent' },
  },
];

for (const { name, noise } of families)
  test(`${name}: found, connected, changed, refused, kept and pulled away`, async ({
    kite,
    page,
  }) => {
    await kite.enter();
    await kite.connect(name);
    await kite.back();
    await kite.back();
    const earbuds = await kite.bench(name);
    const held = earbuds.getByRole('combobox', { name: /^(Mode|Noise)$/ }).last();
    await expect(held).toHaveValue(noise.start);
    const card = page.getByRole('article').filter({ hasText: name });
    const mode = (label: string) => card.getByRole('button', { name: label });
    const isRead = (label: string) =>
      expect(mode(label)).toHaveAttribute('aria-pressed', 'true', { timeout: 15_000 });
    await isRead(noise.label);
    await mode('Transparent').click();
    await expect(held).toHaveValue(noise.taken);

    await earbuds.getByRole('switch', { name: 'Refuse the next change' }).check();
    await mode('Normal').click();
    await expect(earbuds.getByRole('switch', { name: /^Refuse/ })).not.toBeChecked();
    await expect(mode('Transparent')).toHaveAttribute('aria-pressed', 'true');

    await page.reload();
    await isRead('Transparent');
    await earbuds.getByRole('switch', { name: 'On and near' }).uncheck();
    await expect(card).toBeHidden();
  });

test('each ear tip is judged, unless its earbuds go away', async ({ kite, page }) => {
  await kite.enter();
  await kite.connect('Varnel Kite Tonelet Pro');
  const earbuds = await kite.bench('Varnel Kite Tonelet Pro');
  await kite.button('twsNrEarphoneDetection').click();
  await kite.button('Start Detection').click();
  await expect(kite.button('Detecting')).toBeDisabled();
  await expect(kite.text('Well Fitted')).toBeVisible();
  await expect(kite.text('Adjust or Replace Earplugs')).toBeVisible();

  await kite.button('Re-detect').click();
  await earbuds.getByRole('switch', { name: 'On and near' }).uncheck();
  await expect(page.getByText('The earphones are disconnected').last()).toBeVisible();
  await expect(kite.button('Start Detection')).toBeDisabled();
});
