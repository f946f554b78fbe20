import { expect, test } from './kite';

test('a player finds a question, and says whether its answer helps', async ({ kite, page }) => {
  await kite.enter();
  const services = await kite.bench('Services');
  const files = services.getByRole('combobox', { name: 'Files', exact: true });
  await files.selectOption('Damages data');
  await kite.open('helpAndFeedbackPage');
  await expect(kite.button('Retry')).toBeVisible();
  await files.selectOption('Works');
  await kite.button('Retry').click();

  const question = kite.button('The cooler is weak');
  await expect(question).toHaveCount(1);
  await page.getByText('Power, cooling and light').click();
  await expect(question).toHaveCount(2);
  await question.last().click();
  await expect(kite.text(/at least 20 W/)).toBeVisible();
  await kite.button('Helpful').click();
  await expect(kite.text('Thank you for your feedback')).toBeVisible();
  await expect(kite.button('Not Helpful')).toHaveCount(0);

  await kite.back();
  await kite.button('Water drops on the phone').click();
  await kite.button('Not Helpful').click();
  await page.context().grantPermissions(['clipboard-write']);
  await kite.button('support@kitehangar.example').click();
  await expect(kite.text('Mail copied to clipboard')).toBeVisible();
});
