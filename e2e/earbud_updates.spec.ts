import { expect, test } from './kite';

const pairs = [
  {
    name: 'Varnel Kite Tonelet',
    isPaired: true,
    failed: 'Failed to install the firmware. Please reinstall',
    version: 'EK38220608V0',
  },
  { name: 'Varnel Kite Tonelet Plus', failed: /^Upgrade failed/, version: '1.0.13' },
];
for (const { name, isPaired, failed, version } of pairs)
  test(`an update of ${name} fails, and then succeeds though its sheet is closed meanwhile`, async ({
    kite,
    page,
  }) => {
    await kite.enter();
    const earbuds = await kite.bench(name);
    await earbuds.getByRole('combobox', { name: /^Update/ }).selectOption('On offer');
    const firmware = page.getByRole('button', { name: /^Firmware version/ });
    const sheet = page.getByRole('dialog');
    const course = earbuds.getByLabel('Transfers');
    const services = await kite.bench('Services');
    const files = services.getByRole('combobox', { name: 'Files', exact: true });
    await course.selectOption('Fail half-way');
    if (isPaired) {
      await kite.button(name).click();
      await expect(firmware).toBeVisible();
      await kite.pass(4000); // The services are asked when the page has been open for a moment.
      await firmware.click();
    } else await kite.connect(name); // which brings a reminder
    await files.selectOption('Status 500');
    await kite.button('Update').click();
    await kite.comes(sheet.getByText(failed));
    await kite.pass(10_000);
    await expect(sheet.getByText(failed)).toBeVisible();
    await kite.back();
    await expect(sheet).toHaveCount(0);

    await files.selectOption('Works');
    await firmware.click();
    await kite.button('Update').click();
    await kite.comes(sheet.getByText(failed));
    await expect(sheet).toHaveCount(0);
    await expect(firmware).not.toContainText(version);

    await course.selectOption('Succeed');
    await firmware.click();
    await kite.button('Update').click();
    await expect(sheet.getByText(/^Installation in progress/)).toBeVisible();
    await kite.back();
    await expect(sheet).toHaveCount(0);
    await firmware.click();
    await kite.comes(sheet.getByText(/^Updated/));
    await expect(sheet).toHaveCount(0);
    await expect(firmware).toContainText(version);
    await firmware.click();
    await expect(page.getByRole('button', { name: 'Update', exact: true })).toHaveCount(0);
    await kite.pass(500);
    await expect(sheet).toHaveCount(0);
  });

test('a tap on the firmware leads to a new one, also when the one reminder was for others', async ({
  kite,
  page,
}) => {
  await kite.enter();
  const updateOf = async (name: string) =>
    (await kite.bench(name)).getByRole('combobox', { name: 'Update to 1013', exact: true });
  await (await updateOf('Varnel Kite Tonelet Max')).selectOption('On offer');
  await kite.connect('Varnel Kite Tonelet Max');
  await kite.button('Remind later').click();
  await kite.back();

  await kite.connect('Varnel Kite Tonelet Plus');
  const firmware = page.getByRole('button', { name: /^Firmware version/ });
  await expect(firmware).toContainText('1.0.12');
  await firmware.click();
  await expect(kite.text('This is the latest version')).toBeVisible();
  await (await updateOf('Varnel Kite Tonelet Plus')).selectOption('On offer');
  await firmware.click();
  await expect(kite.button('Update')).toBeVisible();
});
