import { expect, test } from './kite';

test('an update of the app reaches the phone’s installer whole and signed, or not at all', async ({
  kite,
  page,
}) => {
  await kite.enter({ services: { offers: { android_version_info: 'offered' } } });
  await kite.button('Remind later').click();
  const services = await kite.bench('Services');
  const choose = (row: string, option: string) =>
    services.getByRole('combobox', { name: row, exact: true }).selectOption(option);
  const network = (await kite.bench('Phone')).getByLabel('Network');
  const signers = (await kite.bench('Overlays')).getByLabel('Known signers');
  const sheet = page.getByRole('dialog');
  const update = async () => {
    await kite.button(/^Check for updates/).click();
    await kite.button('Update').click();
  };
  const failWith = async (words: string) => {
    await kite.comes(sheet.getByText(words));
    await kite.pass(2500);
    await expect(sheet).toHaveCount(0);
  };

  await page.getByRole('navigation').getByRole('button', { name: 'Mine' }).click();
  for (const [service, fault] of [
    ['Files', 'Breaks off'],
    ['Update checks', 'Files named ".."'],
    ['Update checks', 'Missing fields'],
  ] as const) {
    await choose(service, fault);
    await update();
    await failWith('Download failed');
    await choose(service, 'Works');
  }
  await kite.button(/^Check for updates/).click();
  await expect(kite.button('Update')).toBeVisible();
  await network.selectOption('None');
  await kite.button('Update').click();
  await failWith('Download failed');
  await network.selectOption('Wi-Fi');

  await signers.fill('Somebody else');
  await update();
  await failWith('Installation failed');
  await signers.fill('Varnel Kite');

  await update();
  await kite.button('Cancel').click();
  await expect(sheet).toHaveCount(0);
  await update();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Update' }).click();
  await kite.button('Start again').click();
  await kite.button('Mine').click();
  await expect(kite.text('Version 1.1.0')).toBeVisible();
  await kite.button(/^Check for updates/).click();
  await expect(kite.text('This is the latest version')).toBeVisible();
});
