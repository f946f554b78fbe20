import { expect, type Kite, test } from './kite';

async function choose(kite: Kite, row: string, option: string) {
  const section = await kite.bench('Services');
  await section.getByRole('combobox', { name: row, exact: true }).selectOption(option);
}

/** What a service can do wrong at once; a silent one is given up after 45 seconds. */
const faults = ['Breaks off', 'Damages data', 'Wrong types', 'Refuses the app', 'Out of reach'];

test('an update of the app is offered at its start and when a user asks', async ({
  kite,
  page,
}) => {
  await kite.enter();
  await choose(kite, 'Update of the app', 'On offer');
  await choose(kite, 'Update checks, older', 'Out of reach');
  await kite.restart();
  const sheet = page.getByRole('dialog');
  await expect(sheet).toContainText('New Version 1.1.0');
  await kite.button('Remind later').click();

  await page.getByRole('navigation').getByRole('button', { name: 'Mine' }).click();
  const check = kite.button(/^Check for updates/);
  for (const fault of faults) {
    await choose(kite, 'Update checks', fault);
    await check.click();
    await expect(kite.text(/try again/)).toBeVisible();
    await expect(kite.text(/try again/)).toBeHidden();
  }
  await expect(kite.text('This is the latest version')).toHaveCount(0);
  await choose(kite, 'Update checks', 'Takes 5 s');
  await check.click();
  await expect(sheet).toBeVisible();
  await kite.button('Remind later').click();
  await expect(sheet).toHaveCount(0);

  await choose(kite, 'Update checks', 'Works');
  await choose(kite, 'Update of the app', 'Up to date');
  await check.click();
  await expect(kite.text('This is the latest version')).toBeVisible();

  await choose(kite, 'Update of the app', 'On offer, forced');
  await check.click();
  await kite.back();
  await kite.button('Refuse').click();
  await expect(kite.text('Kite Hangar is closed')).toBeVisible();
});

test('a silent service is given up when the spinner goes', async ({ kite, page }) => {
  await kite.enter();
  await page.getByRole('navigation').getByRole('button', { name: 'Mine' }).click();
  await choose(kite, 'Update checks', 'Falls silent');
  const spinner = page.getByRole('dialog');
  await kite.atOnce(async () => {
    await kite.button(/^Check for updates/).click();
    await expect(spinner).toBeVisible();
    await kite.pass(39_000);
    await expect(spinner).toBeVisible();
    await kite.pass(1500);
    await expect(spinner).toHaveCount(0);
    await expect(kite.text(/try again/)).toBeVisible();
  });
});

test('the earbuds learn of their firmware and voices once the services can tell', async ({
  kite,
  page,
}) => {
  await kite.enter();
  const product = kite.button('Varnel Kite Tonelet');
  const firmware = kite.button(/^Firmware version/);
  const voices = page.getByRole('button', { name: /^(In )?Use / });
  for (const fault of [...faults, 'Falls silent', 'Works']) {
    await choose(kite, 'Update checks', fault);
    await choose(kite, 'Voice packs', fault);
    await product.click();
    await kite.pass(2500);
    await kite.button(/^Prompt Sound/).click();
    await kite.pass(46_000);
    await expect(voices).toHaveCount(fault === 'Works' ? 3 : 0);
    await expect(kite.button('Retry')).toHaveCount(fault === 'Works' ? 0 : 1);
    await kite.back();
    await firmware.click();
    if (fault === 'Works') await expect(page.getByRole('dialog')).toContainText('Better');
    else await kite.comes(kite.text(/try again/));
    await kite.back();
  }
});

test('a voice pack that does not come whole is not installed', async ({ kite, page }) => {
  await kite.enter();
  const sheet = page.getByRole('dialog');
  for (const [service, fault] of [
    ['Voice packs', 'Files named ".."'],
    ['Files', 'Damages data'],
    ['Files', 'Falls silent'],
  ] as const) {
    await choose(kite, service, fault);
    await kite.button('Varnel Kite Tonelet').click();
    await kite.button(/^Prompt Sound/).click();
    await kite.button(/^Use /).first().click();
    if (fault === 'Falls silent') {
      await expect(sheet).toContainText('50 %');
    }
    await kite.comes(kite.text('Failed to download the firmware package'));
    await expect(sheet).toHaveCount(0);
    await choose(kite, service, 'Works');
    await kite.restart();
  }
});
