import { expect, test } from './kite';

test('a page of the web reaches nothing of the app, and opens outside where it must', async ({
  kite,
  page,
}) => {
  await kite.enter();
  const network = (await kite.bench('Phone')).getByLabel('Network');
  await network.selectOption('None');
  await kite.open('webviewPage');
  await expect(kite.button('Retry')).toBeVisible();
  await network.selectOption('Wi-Fi');
  await kite.button('Retry').click();
  const frame = page.frameLocator('iframe');
  await expect(frame.getByText('Its scripts run, and reach nothing of the app.')).toBeVisible();

  const outside = page.context().waitForEvent('page');
  await kite.button('Open in the browser').click();
  await expect((await outside).getByRole('heading', { name: 'A page of the web' })).toBeVisible();
});

test('the agreements can be read, and their links open outside', async ({
  kite,
  page,
  context,
}) => {
  await kite.enter();
  await page.getByRole('navigation').getByRole('button', { name: 'Mine' }).click();
  await kite.button('Privacy Policy and User Agreement').click();
  await kite.button('User Agreement').click();
  const outside = context.waitForEvent('page');
  const document = page.frameLocator('iframe');
  await document.getByRole('link', { name: 'Questions about this document' }).click();
  await expect((await outside).getByText(/documents.*questions$/)).toBeVisible();
  await expect(document.getByRole('heading', { name: 'Your rights' })).toBeVisible();
});

test('a developer calls the services one by one', async ({ kite }) => {
  await kite.enter();
  await kite.open('netTestPage');
  await kite.button('APP检查更新接口').click();
  await expect(kite.text('当前版本最新')).toBeVisible();
  await (await kite.bench('Overlays')).getByLabel('USB debugging').check();
  await kite.button('ADB权限状态：关闭').click();
  await expect(kite.button('ADB权限状态：开启')).toBeVisible();
  const search = (await kite.bench('Services')).getByRole('combobox', { name: 'Game search' });
  await search.selectOption('Out of reach');
  await kite.button('搜索游戏信息').click();
  await expect(kite.text('Network trouble')).toBeVisible();
});
