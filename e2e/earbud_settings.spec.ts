import { expect, test } from './kite';

test('the earbuds take a volume, in-ear detection and a new voice, and keep them', async ({
  kite,
  page,
}) => {
  await kite.enter();
  const earbuds = await kite.bench('Varnel Kite Tonelet');
  const openSettings = async () => {
    await kite.button('Varnel Kite Tonelet').click();
    await kite.button('More').click();
    await kite.button('Advance').click();
  };
  const volume = page.getByRole('slider', { name: 'Prompt Sound Volume' });
  const detection = kite.button('In-ear Status Detection');
  await openSettings();
  await volume.press('End');
  await volume.hover();
  await page.mouse.down();
  await expect(earbuds).toContainText('Prompt volume16');
  await page.mouse.up();
  await expect(earbuds).toContainText(/Prompt volume[89]/);
  await volume.press('End');
  await expect(earbuds).toContainText('Prompt volume16');
  await earbuds.getByRole('switch', { name: 'Refuse the next change' }).check();
  await volume.press('Home');
  await expect(volume).toHaveValue('16');
  await detection.click();
  await expect(earbuds).toContainText('In-ear detectionoff');
  await kite.back();

  await kite.button('Prompt Sound Chinese').click();
  const bunny = kite.button('Use Bunny 萌萌兔');
  const sheet = page.getByRole('dialog');
  await expect(bunny).toBeVisible();
  await kite.atOnce(async () => {
    await bunny.click();
    await expect(sheet).toContainText('Downloading...');
    await kite.back();
  });
  await kite.comes(sheet.getByText('Updated'));
  await expect(sheet).toHaveCount(0);
  await expect(kite.button('In Use Bunny 萌萌兔')).toBeVisible();
  await expect(earbuds).toContainText('Voice pack2');

  await kite.restart();
  await openSettings();
  await expect(volume).toHaveValue('16');
  await expect(detection).toHaveAttribute('aria-pressed', 'false');
});

test('the lessons of the tutorial keep their place in another language, and follow tabs and swipes', async ({
  kite,
  page,
}) => {
  await kite.enter();
  await kite.button('Varnel Kite Tonelet').click();
  await kite.button('Operation Tutorial').click();
  await kite.button(/^Touch Gestures/).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Triple Tap' }).click();
  const language = (await kite.bench('Phone')).getByLabel('Language');
  await language.selectOption('Chinese, simplified');
  await expect(kite.button('Charging Case')).toBeHidden();
  await language.selectOption('English');
  await expect(kite.button(/^Touch Gestures/)).toContainText('Triple Tap');

  await kite.button('Charging Case').click();
  const lesson = page.getByRole('region', { name: 'Charging Case' });
  await expect(lesson).toBeInViewport({ ratio: 0.95 });
  await lesson.hover();
  await page.mouse.wheel(-300, 0);
  await expect(kite.button('Headset mode')).toHaveAttribute('aria-current', 'true');
});
